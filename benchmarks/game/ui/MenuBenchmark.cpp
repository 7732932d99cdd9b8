#include "benchmarks/game/GameRun.h"
#include "engine/render/Graphics.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "game/data/records/ApplesHolder.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/inventory/ItemType.h"
#include "game/shop/IStoreProvider.h"
#include "game/shop/ShopItemsConfigHolder.h"
#include "game/skins/SkinsController.h"
#include "game/skins/city/CitySkinDataHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/OutlineToggler.h"

#include <benchmark/benchmark.h>

#include <ctime>
#include <malloc.h>

namespace
{
    struct Run : GameRun
    {
        explicit Run(const std::string& scene, int frames = 0)
            : GameRun(scene, frames)
        {
            game.GetContainer().Resolve<GlobalDataHolder>().Data().privacyPolicyAccepted = true;
        }
        IWindowHandler& Windows() { return game.GetContainer().Resolve<IWindowHandler>(); }
        bool Until(const std::function<bool()>& holds)
        {
            for (int i = 0; i < 3000; ++i)
                if (holds())
                    return true;
                else
                    game.Step();
            return false;
        }
        bool WaitForMenu()
        {
            return Until(
                [this] {
                    return Windows().IsOpen(WindowType::MainMenuCenterBar) && !Windows().IsOpen(WindowType::Preloader);
                });
        }
        void Draw()
        {
            game.Step();
            Graphics::Get()->TakePicture();
        }
        void Measure(benchmark::State& state)
        {
            mallopt(M_MMAP_THRESHOLD, 64 << 20), mallopt(M_TRIM_THRESHOLD, 256 << 20); // pictures get the same memory
            for (int i = 0; i < 20; ++i) // the first ones paint, load and bake what they show
                Draw();
            const std::clock_t start = std::clock();
            for (auto _ : state)
                Draw();
            const double milliseconds = double(std::clock() - start) * 1000 / CLOCKS_PER_SEC;
            state.counters["cores"] = milliseconds / double(state.iterations()); // of all of them together
            state.counters["calls"] = Graphics::Get()->GetFigures().drawCalls;
        }
    };

    // From the program's start to the menu's first frame, with nobody to ask.
    void StartUntilMenu(benchmark::State& state)
    {
        for (auto _ : state)
        {
            Run run("StartScene");
            if (!run.WaitForMenu())
                return state.SkipWithError("the menu isn't there");
        }
    }
    BENCHMARK(StartUntilMenu)->Iterations(3)->Unit(benchmark::kMillisecond)->UseRealTime();

    void DrawScene(benchmark::State& state, const std::string& scene)
    {
        Run run(scene, 300);
        run.Measure(state);
    }
    BENCHMARK_CAPTURE(DrawScene, Menu, "DuziZireVaro")->Unit(benchmark::kMillisecond)->UseRealTime();
    BENCHMARK_CAPTURE(DrawScene, Street, "Level1")->Unit(benchmark::kMillisecond)->UseRealTime();

    // One that was open before, until it shows what it has.
    void OpenMenuWindow(benchmark::State& state, WindowType type)
    {
        Run run("StartScene");
        if (!run.WaitForMenu())
            return state.SkipWithError("the menu isn't there");
        IWindowHandler& windows = run.Windows();
        for (int i = 0; i < 2; ++i)
        {
            windows.OpenWindow(type);
            run.Until([&] { return windows.IsOpen(type); });
            windows.CloseWindow(type);
            run.Step();
        }
        for (auto _ : state)
        {
            windows.OpenWindow(type);
            Canvas::UpdateAll();
            state.PauseTiming();
            run.Until([&] { return windows.IsOpen(type); });
            windows.CloseWindow(type);
            run.Step();
            state.ResumeTiming();
        }
    }
    BENCHMARK_CAPTURE(OpenMenuWindow, Difficulty, WindowType::Difficulty)->Unit(benchmark::kMicrosecond);
    BENCHMARK_CAPTURE(OpenMenuWindow, DailyBonus, WindowType::DailyBonusPopup)->Unit(benchmark::kMicrosecond);
    BENCHMARK_CAPTURE(OpenMenuWindow, Television, WindowType::QuillonTV)->Unit(benchmark::kMicrosecond);
    BENCHMARK_CAPTURE(OpenMenuWindow, Wheel, WindowType::WheelOfFortune)->Unit(benchmark::kMicrosecond);

    void OpenShop(benchmark::State& state)
    {
        Run run("TestScene", 200);
        ShopItemsConfig config;
        Assets::ReadRecord("resources/RemoteConfigs/ShopItemsConfig.json", config);
        ShopPageData& page = config.pages.back();
        const std::vector<ShopItemConfig> items = config.items;
        page.items.clear();
        for (int i = 0; int(page.items.size()) < int(state.range(0)); ++i)
        {
            ShopItemConfig item = items[std::size_t(i) % items.size()];
            item.storeId = "shop_battery";
            item.id = "tile" + std::to_string(i);
            page.items.push_back(item.id);
            config.items.push_back(std::move(item));
        }
        config.pages = {page};
        run.Get<ShopItemsConfigHolder>().SetConfig1(config);
        IWindowHandler& windows = run.Windows();
        const auto open = [&]
        {
            windows.OpenWindow(WindowType::Shop);
            Canvas::UpdateAll();
        };
        const auto close = [&]
        {
            run.Until([&] { return windows.IsOpen(WindowType::Shop); });
            run.Step(30);
            windows.CloseWindow(WindowType::Shop);
            run.Step();
        };
        open(), close();
        for (auto _ : state)
        {
            open();
            state.PauseTiming();
            close();
            state.ResumeTiming();
        }
    }
    BENCHMARK(OpenShop)->Arg(40)->Arg(80)->Unit(benchmark::kMillisecond);

    // Pays, credits and writes it all down.
    void BuyBatteries(benchmark::State& state)
    {
        struct Buyer : Object
        {
            Task<> Buy(IStoreProvider& store) { co_await store.BuyProduct("shop_battery"); }
        } buyer;
        Run run("TestScene", 200);
        for (auto _ : state)
        {
            state.PauseTiming();
            run.Get<IApplesHolder>().AddGoldenApples(30, Analytics::ItemType::Play, Analytics::ItemId::Cheat);
            run.Step();
            state.ResumeTiming();
            buyer.Buy(run.Get<IStoreProvider>());
        }
    }
    BENCHMARK(BuyBatteries)->Iterations(300)->Unit(benchmark::kMicrosecond)->UseRealTime();

    // The frame in which the hunter wears something else.
    void DressHunter(benchmark::State& state)
    {
        Run run("Level1", 300);
        auto& skins = run.Get<SkinsController>();
        const auto all = skins.GetAllSkinsList(false);
        for (const auto& skin : all)
            skins.UnlockSkin(skin->Id(), "bench"), skins.EquipSkin(*skin), run.Step();
        std::size_t next = 0;
        for (auto _ : state)
        {
            skins.EquipSkin(*all[next++ % all.size()]);
            state.PauseTiming();
            run.Step();
            state.ResumeTiming();
        }
    }
    BENCHMARK(DressHunter)->Iterations(100)->Unit(benchmark::kMicrosecond)->UseRealTime();

    // The street in its default pieces (0) and in the richest ones (1).
    void DrawCity(benchmark::State& state)
    {
        Run run("Level1", 200);
        if (state.range(0) != 0)
            run.Get<CitySkinFacade>().PutOn(BundleId::Circus);
        run.Step(100);
        run.Measure(state);
    }
    BENCHMARK(DrawCity)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->UseRealTime();

    // Fifty things with a line around them (0), or a hundred without (1).
    void DrawOutlined(benchmark::State& state)
    {
        Run run("TestScene", 100);
        const bool isTwice = state.range(0) != 0;
        Scene& scene = run.GetScene();
        for (int i = 0; i < (isTwice ? 100 : 50); ++i)
        {
            SceneObject& thing = Assets::Load<Template>("Crate")->Instantiate(scene);
            thing.SetPosition({float(i % 50 % 10) - 5, 0.5f + float(i / 50), float(i % 50 / 10) * 1.2f});
            if (!isTwice)
                thing.Add<OutlineToggler>().OutlineOn();
        }
        run.Step(100);
        run.Measure(state);
    }
    BENCHMARK(DrawOutlined)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->UseRealTime();
}
