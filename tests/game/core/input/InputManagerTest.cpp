/*
 * Checks that the input manager calls its subscribers once per subscription, even when a handler
 * changes the subscriptions during the call. A Hand counts what reaches it, while the journey
 * presses keys and steps the frames in which they are delivered. The counters are read and set
 * back to zero together, so each check sees only its own presses.
 */
#include "engine/input/Input.h"
#include "game/core/input/InputManagerBase.h"
#include "tests/journeys/Journey.h"

namespace
{
    struct Hand : Object
    {
        InputManagerBase& input;
        int presses = 0, moves = 0;
        float last = 0;
        explicit Hand(InputManagerBase& input)
            : input(input)
        {
        }
        void OnPress() { ++presses; }
        void OnMove(float value) { ++moves, last = value; }
        void Change() // while it is called
        {
            // Swaps its own subscription for OnPress on K and adds one on L. The new K handler
            // must wait for the next press, so this press counts once.
            OnPress();
            input.UnSubscribeBtnDown(KeyCode("K"), this, &Hand::Change);
            input.SubscribeBtnDown(KeyCode("L"), this, &Hand::OnPress);
            input.SubscribeBtnDown(KeyCode("K"), this, &Hand::OnPress);
        }
    };

    TEST(InputManager, CallsEverySubscriptionAlsoWhileTheyChange)
    {
        Journey journey("TestScene");
        auto& input = journey.game.GetContainer().Resolve<InputManagerBase>();
        Hand hand(input);
        input.SubscribeBtnUp(KeyCode("J"), &hand, &Hand::OnPress);
        input.SubscribeBtnUp(KeyCode("J"), &hand, &Hand::OnPress);
        journey.Key("J");
        journey.Step();
        EXPECT_EQ(std::exchange(hand.presses, 0), 2);
        // Takes away just one of two equal subscriptions.
        input.UnSubscribeBtnUp(KeyCode("J"), &hand, &Hand::OnPress);
        journey.Key("J");
        journey.Step();
        EXPECT_EQ(std::exchange(hand.presses, 0), 1);

        input.SubscribeBtnDown(KeyCode("K"), &hand, &Hand::Change);
        journey.Key("K");
        journey.Step();
        EXPECT_EQ(std::exchange(hand.presses, 0), 1);
        journey.Key("K");
        journey.Key("L");
        journey.Step();
        EXPECT_EQ(std::exchange(hand.presses, 0), 2);

        input.SubscribeAxis(InputManagerAxis::Horizontal, &hand, &Hand::OnMove);
        // An axis at rest reports nothing; a value other than zero does.
        journey.Step();
        EXPECT_EQ(hand.moves, 0);
        Input::SetAxis("Horizontal", -0.5f);
        journey.Step(2);
        EXPECT_GE(hand.moves, 1);
        EXPECT_EQ(hand.last, -0.5f);
        // The axis value is static and would otherwise stay at -0.5.
        Input::Reset();
    }
}
