/*
 * Builds a page with a horizontal list, adds one more child and asks for the page's place among
 * the others, all without a frame in between.
 */
#include "game/ui/framework/ContentPage.h"
#include "game/ui/framework/ShopPageDot.h"
#include "tests/ContentFolder.h"
#include "tests/engine/ui/UiScene.h"

namespace
{
    TEST(ContentPage, IsAsWideAsWhatWasJustPutOnIt)
    {
        const ContentFolder content;
        content.TakeGame();
        content.Write("templates/Page.json", R"({"id": "page", "components": [{"RectTransform": {"size": [0, 100]},
            "ListLayout": {"isHorizontal": true, "spacing": 0, "fitsContent": true}, "ContentPage": {"rectTransform": "page"}}],
            "children": [{"components": [{"RectTransform": {"size": [200, 100]}}]}]})");
        UiScene ui;
        SceneObject& object = ui.AddTemplate("Page");
        // The list holds 200 from the template and 100 from here. The page itself still has the
        // width 0 it was given.
        ui.Add(object, "late", {}, {100, 100});
        auto& page = *object.Find<ContentPage>();
        page.CalculateWidth(100);
        EXPECT_EQ(page.ScrollOffsetMin, 100);
        // It begins at 100 and is 300 wide, so it ends at 400.
        EXPECT_EQ(page.ScrollOffsetMax, 400);
        page.Highlight(Color()); // it has neither a dot nor a button
    }
}
