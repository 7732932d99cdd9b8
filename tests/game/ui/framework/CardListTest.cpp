/*
 * Puts a list of cards into a small window and follows it through showing, closing and opening
 * again. The view fills its cards from names and tells which ones it shows; its controller shows
 * two lists in a row and starts a delayed pause. The fixture writes the templates, the window's
 * settings and a scene, and only then starts a journey on that scene. Tell collects words, and
 * Story returns them joined by spaces and starts afresh.
 */
#include "game/ui/framework/CardList.h"

#include "game/core/pause/TimeManager.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/framework/WindowType.h"
#include "tests/ContentFolder.h"
#include "tests/Story.h"
#include "tests/journeys/Journey.h"

namespace
{
    class OfferCard : public View
    {
    public:
        ViewSignal<> Bought{this};
        std::string offer;
        BOOST_DESCRIBE_CLASS(OfferCard, (View), (), (), ())
    };
    REGISTER_COMPONENT(OfferCard)

    class Offers;
    class OffersView : public ViewUi<Offers>
    {
    public:
        void Show(std::vector<std::string> offers)
        {
            cards.Show(GetTransform(), "OfferCard", std::move(offers),
                [this](OfferCard& card, const std::string& offer)
                {
                    // Stands for a card that can't be filled. The list logs the message, leaves
                    // this card out and goes on, so "apple", "", "pear" is shown as "apple pear".
                    if (offer.empty())
                        throw std::runtime_error("an offer without a name");
                    card.offer = offer;
                    // The name is captured by value, since the signal is raised long after this
                    // call. Cards are used again, so an earlier subscription must be gone by now,
                    // or one press would be told several times.
                    card.Bought.Add(this, [offer] { Tell(offer); });
                });
        }
        std::string Shown() const
        {
            // A card that is in the list but not active shows up as "apple-hidden", so a
            // comparison with plain names also proves that the cards are visible.
            for (const OfferCard* card : cards.Cards())
                Tell(card->offer + (card->GetObject().IsActive() ? "" : "-hidden"));
            return Story();
        }
        CardList<OfferCard> cards{*this};
        BOOST_DESCRIBE_CLASS(OffersView, (ScenarioView), (), (), ())
    };
    REGISTER_COMPONENT(OffersView)

    class Offers : public Extends<Controller<OffersView>>
    {
    public:
        Offers(OffersView& view, IWindowHandler& windowHandler, TimeManager& timeManager)
            : Extends(view, windowHandler)
            , _timeManager(timeManager)
        {
        }
        void Open(const std::any&) override
        {
            ConcreteView.Show({"out of date"}); // still being built when the next line comes
            ConcreteView.Show({"apple", "", "pear"});
            // Run by the opening and not on its own, so closing the window also ends the wait.
            Opening.Run(PauseLater());
        }

    private:
        Task<> PauseLater()
        {
            co_await RealSeconds(0.5);
            // The pause belongs to the opening as well, and nothing here has to lift it.
            Opening.Pause(_timeManager);
        }
        TimeManager& _timeManager;
    };

    struct CardListTest : testing::Test
    {
        CardListTest()
        {
            // The files must all be there before the journey starts, since it loads the scene from
            // them.
            content.TakeGame();
            content.Write("templates/OfferCard.json", R"({"name": "OfferCard", "components": [{"OfferCard": {}}]})");
            content.Write("templates/windows/WindowCanvas.json", R"({"components": [{"Canvas": {}}]})");
            content.Write("templates/windows/Offers.json",
                R"({"components": [{"RectTransform": {}, "OffersView": {"type": "Missions", "attributes": ["Modal"]}}]})");
            content.Write(
                "settings/windows/Offers.json", R"({"windowConfigs": [{"Type": "Missions", "Name": "Offers"}]})");
            content.Write("scenes/OffersScene.json", R"({"objects": [{"components": [{"UiScenarioInstallerWrapper":
                {"defaultCanvas": "WindowCanvas", "windowPoolConfigs": ["Offers"]}}]}]})");
            journey.emplace("OffersScene");
            journey->Step(2);
            // Drops what was told during the start, so that each test begins with an empty story.
            Story();
        }
        OffersView& Open()
        {
            Handler().OpenWindow(WindowType::Missions);
            journey->Step(5);
            return journey->Find<OffersView>();
        }
        IWindowHandler& Handler() { return journey->game.GetContainer().Resolve<IWindowHandler>(); }
        bool IsPaused() { return journey->game.GetContainer().Resolve<TimeManager>().IsPause(); }

        ContentFolder content;
        // Optional, so that it can start after the files are written; declared after the folder,
        // so that it ends before it.
        std::optional<Journey> journey;
    };

    TEST_F(CardListTest, ShownAgainItBeginsAnewAndClosingGivesAllBack)
    {
        OffersView* view = &Open();
        EXPECT_EQ(view->Shown(), "apple pear");
        // One problem and no more: the outdated list leaves no trace, neither here nor among the
        // cards.
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>{"an offer without a name"});
        // Several rounds with the same view, because subscriptions that pile up show only when
        // cards are used again: the second round would tell "plum plum".
        for (int opening = 0; opening < 3; ++opening)
        {
            view->Show({"pear", "plum", "apple"});
            // Checked without a step in between, so the new list has to be in place when Show
            // returns.
            EXPECT_EQ(view->Shown(), "pear plum apple");
            view->cards.Cards()[1]->Bought.Raise();
            EXPECT_EQ(Story(), "plum") << "once, however often the card was used before";
            Handler().CloseWindow(WindowType::Missions);
            EXPECT_EQ(view->Shown(), "");
            // The frames that follow give the cards time to appear, if the closed window still
            // took them.
            view->Show({"late"});
            journey->Step(5);
            EXPECT_EQ(view->Shown(), "") << "a closed window takes no cards";
            EXPECT_EQ(&Open(), view);
        }
        Log::TakeProblems();
    }

    TEST_F(CardListTest, WaitsAndPausesEndWithTheOpening)
    {
        Open();
        Handler().CloseWindow(WindowType::Missions);
        // As many frames as are enough for the pause further down, so a wait that had outlived its
        // window would show.
        journey->Step(60);
        EXPECT_FALSE(IsPaused()) << "closed before it paused";
        Open();
        journey->Step(60);
        EXPECT_TRUE(IsPaused());
        Handler().CloseWindow(WindowType::Missions);
        // No step before this check: the pause has to end within the closing itself.
        EXPECT_FALSE(IsPaused());
        Log::TakeProblems();
    }
}
