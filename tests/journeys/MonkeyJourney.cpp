/*
 * Presses keys, places and buttons at random from the start scene on, and passes if no exception
 * gets into the log. The Listener is made before the journey, so it hears the loading too. The
 * loop ends at the first exception or when the game quits, which keeps the list close to its
 * cause.
 */
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "tests/journeys/MainRoad.h"

namespace
{
    struct Listener : Object
    {
        std::vector<std::string> exceptions;
        Listener() { Log::Written().Add(this, &Listener::Hear); }
        void Hear(const Log::Message& message)
        {
            if (message.level == Log::Level::Exception)
                exceptions.push_back(message.text);
        }
    };

    // Somebody who can't read presses everywhere, leaves and comes back.
    TEST(Monkey, BreaksNothing)
    {
        Listener listener;
        Journey journey("StartScene");
        for (int i = 0; i < 150 && !journey.game.IsQuitting() && listener.exceptions.empty(); ++i)
        {
            const Vector2 place{Random::Range(10.0f, 1270.0f), Random::Range(10.0f, 710.0f)};
            const std::vector<std::string> known = {"Play", "New game", "Start anew", "Continue", "Tap to continue",
                "Settings", "Leave level", "Close", "Ghost", "Play as a ghost", "Back"};
            const std::string& wish = known[std::size_t(Random::Range(0, int(known.size())))];
            // Two draws of eight tap blindly and three, 5 to 7, try a known button, which is
            // pressed only if it can be seen. Otherwise just the steps below pass.
            switch (Random::Range(0, 8))
            {
                case 0:
                    journey.Key(Input::backKey);
                    break;
                case 1:
                    journey.Key("W", Random::Range(1, 30));
                    break;
                case 2:
                    journey.game.SetPaused(true);
                    journey.game.Step();
                    journey.game.SetPaused(false);
                    break;
                case 3:
                case 4:
                    journey.Tap(place);
                    break;
                default:
                    if (journey.Sees(wish))
                        try
                        {
                            // Only ScriptFailure is swallowed here; another exception thrown by
                            // Press still fails the test.
                            journey.Press(wish);
                        }
                        catch (const ScriptFailure&) // something lies above it
                        {
                        }
            }
            journey.Step(Random::Range(1, 60));
        }
        EXPECT_EQ(listener.exceptions, std::vector<std::string>());
    }
}
