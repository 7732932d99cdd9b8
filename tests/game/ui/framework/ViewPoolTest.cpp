/*
 * Takes views out of a pool and gives them back, to see which one comes next and what is left of
 * its earlier use. The views carry a small record read from JSON, and the helper Pop steps the
 * journey until the asynchronous pop has delivered.
 */
#include "game/ui/framework/ViewPool.h"

#include "game/core/flow/SceneController.h"
#include "tests/ContentFolder.h"
#include "tests/journeys/Journey.h"

namespace
{
    struct Load
    {
        // The default no test passes in, so it shows that a record was reset.
        int index = -1;
        BOOST_DESCRIBE_CLASS(Load, (), (index), (), ())
    };
    class LoadView : public ViewOf<Load>
    {
    };
    REGISTER_COMPONENT(LoadView)

    Task<> PopInto(LoadView** view, ViewPool& pool, std::string data, Vector3 position)
    {
        *view = co_await pool.PopAsync<LoadView>("LoadView", position, {}, nullptr, data);
    }

    struct ViewPoolTest : testing::Test
    {
        ViewPoolTest()
        {
            content.Write("templates/LoadView.json", R"({"name": "LoadView", "components": [{"LoadView": {}}]})");
        }
        Journey journey{"TestScene"};
        ContentFolder content;
        Container& container = journey.game.GetContainer();
        // Declared last, since it takes its services from the journey's container; it is also
        // destroyed first.
        ViewPool pool{container.Resolve<AssetCatalogProvider>(), container.Resolve<SceneController>()};

        LoadView& Pop(const std::string& data = {}, Vector3 position = {})
        {
            LoadView* view = nullptr;
            // The task is kept until the view is there, as PopInto writes to the local pointer
            // through its address.
            const Task<> popping = PopInto(&view, pool, data, position);
            journey.Until("it is there", [&] { return view != nullptr; });
            return *view;
        }
    };

    TEST_F(ViewPoolTest, ReusesTheLongestWaiting)
    {
        LoadView& first = Pop(R"({"index": 7})");
        LoadView& second = Pop();
        EXPECT_EQ(first.Name(), "LoadView");
        EXPECT_EQ(first.additionalData.index, 7);
        int heard = 0;
        first.ViewEvent.Add(&journey.GetScene(), [&](const std::string&, const std::any&) { ++heard; });
        // Gives the view back to the pool, which also has to drop its listeners: the late event
        // below is heard by nobody.
        first.Push.Raise();
        first.OnViewEvent("late");
        EXPECT_EQ(heard, 0);
        EXPECT_FALSE(first.GetObject().IsActive());
        // If it were queued twice, two callers would get the same view.
        pool.Push(first); // a second time changes nothing
        pool.Push(second);
        // The first view has waited longer than the second. Its text is no JSON, so the record
        // goes back to -1 and doesn't keep the 7.
        EXPECT_EQ(&Pop("no record", {1, 2, 3}), &first);
        EXPECT_EQ(first.additionalData.index, -1);
        EXPECT_EQ(first.GetTransform().GetPosition(), Vector3(1, 2, 3));
        // Destroyed while it waits in the pool, so the pool has to notice this at the next pop.
        second.GetObject().Destroy();
        EXPECT_NE(&Pop(), &second) << "the dead are no longer handed out";
    }
}
