/*
 * Opens the windows of the settings lists, language by language, at three screen sizes and fails
 * where words are too small, torn, cut off or covered. Opened builds a window past the window
 * handler with the data OpenDataOf picks for it; after each resize a Critic measures what is seen
 * on its canvas. Complaints gather in the Critic and turn into test failures only when it is
 * destroyed, so one finding doesn't hide the next. Language and screen size are shared by the
 * whole process: the tests change them freely, and Gallery puts them back at its end. A second
 * test takes the pages of the cheat panel through the same checks.
 */
#include "engine/render/Screen.h"
#include "engine/texts/Localisation.h"
#include "engine/ui/Controls.h"
#include "engine/ui/ElementFinder.h"
#include "engine/ui/Text.h"
#include "game/core/pause/TimeManager.h"
#include "game/devtools/cheats/CheatPanel.h"
#include "game/devtools/cheats/TabView.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/menu/RewardPanel.h"
#include "game/quests/journal/QuestRewardPopupData.h"
#include "game/shop/IStoreProvider.h"
#include "game/shop/offers/OffersConfig.h"
#include "game/skins/SimpleRewardPanel.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowBuilder.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/shell/ErrorPopupData.h"
#include "game/ui/shell/GenericCoinsPopupOpenData.h"
#include "game/ui/shell/LoadingWindow.h"
#include "tests/WindowsAsListed.h"
#include "tests/journeys/Journey.h"

#include <fstream>
#include <set>

namespace
{
    // What a window is opened with, where it shows nothing without. Empty: it would start something, so it only shows.
    std::optional<std::any> OpenDataOf(WindowType type)
    {
        switch (type)
        {
            case WindowType::ErrorPopup:
                // The text is looked up anew on each call, after the test has switched the
                // language.
                return ErrorPopupData{Localisation::Get("POP_TEXT_NO_INTERNET_GAME")};
            case WindowType::LoadingWindow:
            case WindowType::SpaceArcadeLoadingWindow:
                return LoadingWindowOpenData{.IsFakeLoading = true};
            case WindowType::RewardPanel:
                return RewardPanelOpenData{Assets::Load<Sprite>("GoldenApple"), 100, {}};
            case WindowType::QuestRewardWindow:
                return QuestRewardPopupData{
                    {{PayoutId::GoldenApple, "", 250, ""}, {PayoutId::BackPackItem, "IceTrap", 2, ""},
                        {PayoutId::Skin, "SKIN_NEIGHBOUR_SAMURAI", 1, ""}},
                    {}};
            case WindowType::SimplePopupText:
                // An any keeps the exact type it is given, so a bare literal would be stored as a
                // const char* and not be found as a string.
                return std::string("Copied to clipboard!");
            case WindowType::SimpleRewardPanel:
                return SimpleRewardPanelData{.Rewards
                    = {{Assets::Load<Sprite>("GoldenApple"), 100, {}}, {Assets::Load<Sprite>("SkinBox"), 1, {}}}};
            case WindowType::PopupText:
                return Localisation::Get("POP_TEXT_SENT_TO_CHEST");
            case WindowType::CitySkinBundleBill:
            case WindowType::OpeningSkinBoxPanel:
            case WindowType::Preloader:
            case WindowType::PromocodeReward:
            case WindowType::SkinOhNoPanel:
                return {}; // they close without what they tell of
            case WindowType::BaseOfferPopup:
                return OfferWindowOpenData{"offer_box"};
            case WindowType::DoubleOfferPopup:
                return OfferWindowOpenData{"offer_traps"};
            case WindowType::GenericCoinsPopup:
                return GenericCoinsPopupOpenData{
                    .HasBlueButton = true, .BodyKey = "POP_TEXT_MINIGAME_REPLAY", .Coins = 25};
            default:
                // This optional does hold something, an any without content: Opened still calls
                // Open. The empty optional above makes it skip Open altogether.
                return std::any();
        }
    }

    struct ScreenSize
    {
        int width, height;
    };
    // The smallest window, the narrowest screen that windows are made for, and a phone's.
    constexpr ScreenSize screenSizes[] = {{960, 540}, {1024, 768}, {1560, 720}};
    // Edges may stick out by 2 pixels before anybody complains, and words 12 pixels high are just
    // large enough.
    constexpr float tolerance = 2, smallestWords = 12; // pixels

    // A negative amount shrinks: {10, 10, 50, 20} by -2 becomes {12, 12, 46, 16}.
    Rect Grow(const Rect& r, float by) { return {r.x - by, r.y - by, r.width + 2 * by, r.height + 2 * by}; }
    // Shared edges count as inside, so a rectangle lies in itself.
    bool LiesIn(const Rect& a, const Rect& b)
    {
        return a.x >= b.x && a.y >= b.y && a.x + a.width <= b.x + b.width && a.y + a.height <= b.y + b.height;
    }
    // Rectangles that only touch don't meet: with one from 0 to 10 and the next from 10 to 20, the
    // test 10 < 10 fails.
    bool Meet(const Rect& a, const Rect& b)
    {
        return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
    }

    // Apart from each other, they give a size of 0 and not a negative one: 0 to 10 and 15 to 20
    // give x = 15 and a width of max(0, 10 - 15) = 0.
    Rect Common(const Rect& a, const Rect& b)
    {
        const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
        return {x, y, std::max(0.0f, std::min(a.x + a.width, b.x + b.width) - x),
            std::max(0.0f, std::min(a.y + a.height, b.y + b.height) - y)};
    }

    // Something that may cover or be covered: words, or a control without words of its own. The
    // element is borrowed from the window, so a list of these must not outlive it.
    struct Shown
    {
        const RectTransform* element;
        std::string name;
        Rect area; // pixels
        bool isText;
    };

    // The upright box round the four transformed corners. A square of 10 turned by 45 degrees
    // gives a box of about 14 by 14, so a turned element counts as larger than it looks.
    Rect ToScreen(const RectTransform& element, const Rect& area)
    {
        // The bounds start inside out, so that the first corner replaces both of them.
        Vector3 low{1e9f, 1e9f, 0}, high{-1e9f, -1e9f, 0};
        for (const float x : {area.x, area.x + area.width})
            for (const float y : {area.y, area.y + area.height})
            {
                const Vector3 corner = element.GetTransform().TransformPoint({x, y, 0}); // it may be turned
                low = {std::min(low.x, corner.x), std::min(low.y, corner.y), 0};
                high = {std::max(high.x, corner.x), std::max(high.y, corner.y), 0};
            }
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }

    // The element's own mask counts as well as that of any parent, as the walk starts at the
    // element itself.
    bool IsClipped(const RectTransform& element)
    {
        for (const SceneObject* each = &element.GetObject(); each != nullptr; each = each->GetParent())
            if (each->Find<RectMask>() != nullptr)
                return true;
        return false;
    }

    // A slider is a row of parts in an unseen frame.
    bool IsSeen(const RectTransform& element)
    {
        // The visible part is asked of the element's own frame, which for a slider would say
        // nothing; there, one visible picture among its children is enough.
        if (element.GetObject().Find<Slider>() == nullptr)
            return ElementFinder::GetVisiblePart(element).has_value();
        const auto seenParts = element.GetObject().FindAllInChildren<Image>();
        return std::any_of(seenParts.begin(), seenParts.end(),
            [](const Image* part) { return ElementFinder::GetVisiblePart(part->GetRectTransform()).has_value(); });
    }

    // What a player would call broken, each once.
    class Critic
    {
    public:
        // Each pair is compared once, and the first of the pair is the one found earlier in the
        // window. Compare needs this order to tell what is behind.
        void Look(const Canvas& window, const std::string& name)
        {
            _window = name;
            std::vector<Shown> shown;
            for (RectTransform* element : window.GetObject().FindAllInChildren<RectTransform>())
                if (IsSeen(*element))
                    Add(*element, shown);
            for (std::size_t i = 0; i < shown.size(); ++i)
                for (std::size_t k = i + 1; k < shown.size(); ++k)
                    Compare(shown[i], shown[k]);
        }
        // Public because the test also complains here about windows that never got as far as Look.
        void Complain(const std::string& what) { _complaints.insert(what); }
        ~Critic()
        {
            for (const std::string& each : _complaints)
                ADD_FAILURE() << each;
        }

    private:
        // Checks a single element and notes it for Compare. Words are noted as text, a control
        // without words as a control, and an element that is neither leaves no trace.
        void Add(const RectTransform& element, std::vector<Shown>& shown)
        {
            const SceneObject& object = element.GetObject();
            const Rect screen{0, 0, float(Screen::GetWidth()), float(Screen::GetHeight())};
            const Rect own = ToScreen(element, element.GetRect());
            const auto* text = object.Find<Text>();
            const bool hasWords = text != nullptr && !text->GetPlainText().empty();
            if (hasWords)
            {
                const std::string words = "\"" + text->GetPlainText() + "\"";
                const Rect area = ToScreen(element, text->GetWordsArea());
                if (area.height < smallestWords)
                    Report(words + " is too small to read");
                if (text->IsTorn())
                    Report(words + " is torn in two");
                // Words are measured against the frame of their own element, and against the
                // screen only below. A long translation can fail the first and pass the second.
                if (!LiesIn(area, Grow(own, tolerance)))
                    Report(words + " doesn't fit \"" + object.name + "\"");
                // What lies under a mask may reach beyond the screen, since the mask cuts it off
                // anyway.
                if (!LiesIn(area, Grow(screen, tolerance)) && !IsClipped(element))
                    Report(words + " leaves the screen");
                // Masked words can be covered only where they are seen: with words from y = 100 to
                // 120 and a visible part from 110 down to 200, 110 to 120 is kept. Words without a
                // mask are kept whole.
                const auto seen = IsClipped(element) ? ElementFinder::GetVisiblePart(element) : area;
                shown.push_back({&element, words, Common(area, seen.value_or(Rect())), true});
            }
            if (object.Find<Selectable>() == nullptr)
                return;
            // Controls are measured by their frame, even where their words have passed.
            if (!LiesIn(own, Grow(screen, tolerance)) && !IsClipped(element))
                Report("the control \"" + object.name + "\" leaves the screen");
            if (!hasWords) // a caption on its own button is in nobody's way
                shown.push_back({&element, "\"" + object.name + "\"", own, false});
        }
        void Compare(const Shown& a, const Shown& b)
        {
            const auto isOn = [](const Shown& part, const Shown& control) // a caption
            { return !control.isText && part.element->GetObject().IsChildOf(control.element->GetObject()); };
            // Asked both ways round, since either of the two may be the button and the other its
            // caption.
            const bool isInside = isOn(a, b) || isOn(b, a);
            // Only the earlier one can be the shade. A control found later that spans the words is
            // reported.
            const bool isBehind = !a.isText && LiesIn(b.area, a.area); // a shade that closes the window
            // Two controls may overlap without complaint; at least one side must be words. The
            // first is shrunk by 2 pixels: if it ends at 100, a neighbour starting at 98 passes
            // and one starting at 97 is reported.
            if ((a.isText || b.isText) && !isInside && !isBehind && Meet(Grow(a.area, -tolerance), b.area))
                Report(a.name + " and " + b.name + " cover each other");
        }
        // Window, language and size are part of the text, so the set merges only repeats of the
        // same finding under the same conditions.
        void Report(const std::string& what)
        {
            Complain(_window + ", " + Localisation::GetLanguage() + ", " + std::to_string(Screen::GetWidth()) + " x "
                + std::to_string(Screen::GetHeight()) + ": " + what);
        }

        std::string _window;
        std::set<std::string> _complaints;
    };

    // The lists of content/settings/windows, each with the smallest scene that has it.
    std::vector<std::pair<std::string, std::string>> FindWindowLists()
    {
        // A list belongs to a scene if the scene's file has the list's name in quotes; the quotes
        // keep a name from matching as a piece of a longer one. A list found in no scene keeps an
        // empty name, which the test refuses.
        std::vector<std::pair<std::string, std::string>> lists;
        for (const auto& list : std::filesystem::directory_iterator(Assets::GetRoot() / "settings/windows"))
        {
            if (list.path().stem() == "DeveloperWindows") // in no player's scene; see below
                continue;
            std::string best;
            // The largest value there is, so the first scene that matches is taken whatever its
            // size.
            std::size_t smallest = std::string::npos;
            for (const auto& scene : std::filesystem::directory_iterator(Assets::GetRoot() / "scenes"))
            {
                std::stringstream text;
                text << std::ifstream(scene.path()).rdbuf();
                if (text.str().size() < smallest
                    && text.str().find('"' + list.path().stem().string() + '"') != std::string::npos)
                {
                    smallest = text.str().size();
                    best = scene.path().stem();
                }
            }
            lists.emplace_back(list.path().stem(), best);
        }
        // A directory is read in no promised order, but the shards of a run have to agree on the
        // order of the tests.
        std::sort(lists.begin(), lists.end());
        return lists;
    }

    // PICTURES=1 ./test Gallery leaves one of each window in build/journeys.
    void TakePictures(Journey& journey, const std::string& name)
    {
        const std::string code = Localisation::GetLanguageCode();
        // Without the variable this returns before the screen size is touched.
        if (std::getenv("PICTURES") == nullptr || (code != "en" && code != "de" && code != "ar"))
            return;
        // The last size stays set. The tests choose a size of their own before each look.
        for (const ScreenSize size : {ScreenSize{1024, 768}, {1280, 720}, {2340, 1080}, {3840, 2160}})
        {
            Screen::SetSize(size.width, size.height);
            Canvas::UpdateAll();
            journey.TakePicture("Gallery/" + name + "-" + code + "-" + std::to_string(size.width));
        }
    }

    constexpr int parts = 4; // of the languages: the shards of a run take them in turns

    using WindowGallery = testing::TestWithParam<std::tuple<std::pair<std::string, std::string>, int>>;

    struct Gallery : Journey
    {
        explicit Gallery(const std::string& scene, bool isWithTools = false)
            : Journey(scene, 1, {}, isWithTools)
        {
            Step(5);
            Until("the store has opened", [&] { return game.GetContainer().Resolve<IStoreProvider>().IsInit(); });
            game.GetContainer().Resolve<TimeManager>().PauseGame(&game); // nobody comes and catches the player
            if (auto* hud = GetScene().GetContainer().Find<HudHandler>())
                hud->AlienTabletActiveSet(true); // the player has everything
        }
        ~Gallery() override
        {
            Localisation::SetLanguage("English");
            Screen::SetSize(1280, 720);
        }
    };

    // Past the window handler: nothing is queued, refused or paused here.
    struct Opened
    {
        Opened(Journey& journey, const WindowConfig& config)
        {
            Container& services = journey.GetScene().GetContainer();
            // A window that the scene has already opened is looked at as it is, and the destructor
            // leaves it open.
            if (!services.Resolve<IWindowHandler>().IsOpen(config.Type))
            {
                const auto opening = services.Resolve<WindowBuilder>().Create(config.Type, 1000);
                journey.Until(config.Name + " is built", [&] { return opening.IsDone(); });
                controller = opening.GetOutcome()->Take();
                if (const auto data = OpenDataOf(config.Type))
                    controller->Open(*data);
            }
            for (int i = 0; i < 3; ++i)
                journey.game.Step(0.25); // it has arrived
            if (auto* hud = services.Find<HudHandler>())
                hud->SetHudActive(true); // though a film may be on
            // Searched for only after the steps above, so a window that closed itself meanwhile
            // leaves the view null.
            for (ScenarioView* each : journey.GetScene().FindAll<ScenarioView>())
                if (each->Type() == config.Type)
                    view = each;
        }
        ~Opened()
        {
            if (!controller)
                return;
            // The opening is ended before the window is closed, so that nothing begun by Open runs
            // on after it.
            controller->View().Opening.End(); // countdowns, too
            controller->Close();
        }
        Ref<IWindowController> controller; // none: it was open
        // Borrowed from the scene, and null if the window has gone; check it before use.
        ScenarioView* view = nullptr;
    };

    TEST_P(WindowGallery, EverythingFitsInEveryLanguage)
    {
        const auto& [list, part] = GetParam();
        // An assertion that ends the test here, before a journey is started into a scene without a
        // name.
        ASSERT_NE(list.second, "") << "no scene has the windows of " << list.first;
        const WindowsAsListed configuration;
        Gallery journey(list.second);
        Critic critic;
        const std::shared_ptr<WindowPoolConfig> windows = Assets::Load<WindowPoolConfig>(list.first);
        const auto& languages = Localisation::GetLanguages();
        // Part 1 of 4 takes the languages 1, 5, 9 and so on, so the four parts together take each
        // language once.
        for (std::size_t language = std::size_t(part); language < languages.size(); language += parts)
        {
            // Set before the window is built, since it and its data may fetch their texts only
            // once.
            Localisation::SetLanguage(languages[language].first);
            for (const WindowConfig& config : windows->WindowConfigs())
            {
                // Lives for one round of the loop: its end closes the window before the next one
                // is built.
                const Opened window(journey, config);
                if (window.view == nullptr)
                    critic.Complain(config.Name + " closes at once: it may need an entry in OpenDataOf");
                else if (window.view->GetCanvas().GetMode()
                    != CanvasMode::World) // that is a thing, as large as it is near
                    for (const ScreenSize size : screenSizes)
                    {
                        Screen::SetSize(size.width, size.height);
                        // Has to follow the new size and precede the look, or the Critic would
                        // measure the layout of the size before.
                        Canvas::UpdateAll();
                        critic.Look(window.view->GetCanvas(), config.Name);
                    }
                TakePictures(journey, config.Name);
            }
        }
    }

    TEST(WindowGalleryOfDevelopers, EveryPageFits)
    {
        Gallery journey("DuziZireVaro", true);
        constexpr std::size_t tabs = 11;
        journey.Until(
            "the panel has its tabs", [&] { return journey.GetScene().FindAll<TabButtonView>(true).size() == tabs; },
            900);
        Container& services = journey.GetScene().GetContainer();
        auto& inventory = services.Resolve<IInventoryProvider>();
        // With an empty pantry the checks for "x10" and for the emptying at the end would have
        // nothing to show.
        for (int i = 0; i < 30; ++i)
            inventory.PlaceInInventory(inventory.CreateItem(ItemType::Battery), InventoryType::Pantry);
        auto& panel = journey.Find<CheatPanelView>();
        panel.ShowWindow();
        const auto pantry = services.Resolve<ViewPool>().PopAsync<TabView>(
            "CheatPantryTabView", &panel.TabsRoot().GetTransform()); // no tab leads there
        journey.Until("the pantry is built", [&] { return pantry.IsDone(); });
        pantry.GetOutcome()->Take()->GetTransform().SetLocalPosition({});
        Critic critic;
        // Collected after the pantry page has been put in by hand, hence one page more than there
        // are tabs.
        const std::vector<TabView*> pages = journey.GetScene().FindAll<TabView>(true);
        EXPECT_EQ(pages.size(), tabs + 1);
        for (TabView* page : pages)
        {
            // Leaves exactly one page shown, since hidden neighbours must not count as covering
            // it.
            for (TabView* each : pages)
                each == page ? each->Show() : each->Hide();
            journey.game.Step(0.25);
            for (const ScreenSize size : screenSizes)
            {
                Screen::SetSize(size.width, size.height);
                Canvas::UpdateAll();
                critic.Look(panel.GetCanvas(), page->Name());
            }
            TakePictures(journey, page->Name());
            // The pantry page alone goes on from here, to try its button as well as its looks.
            if (page->Name() != "CheatPantryTabView")
                continue;
            EXPECT_TRUE(journey.Sees("x10"));
            journey.Press("Empty the pantry");
            journey.Step(3);
            EXPECT_FALSE(journey.Sees("x10"));
            EXPECT_EQ(inventory.GetInventoryItemsCount(ItemType::Battery), 0);
        }
    }

    // Range leaves out its end, so each list gets the parts 0 to 3. A list called Shop would give
    // Shop0 to Shop3; googletest wants letters, digits and underscores here, so the names of the
    // list files must keep to these.
    INSTANTIATE_TEST_SUITE_P(Of, WindowGallery,
        testing::Combine(testing::ValuesIn(FindWindowLists()), testing::Range(0, parts)),
        [](const auto& test) { return std::get<0>(test.param).first + std::to_string(std::get<1>(test.param)); });
}
