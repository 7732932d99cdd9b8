/*
 * Starts the game's container without loading a scene and moves it on frame by frame, so that a
 * test can earn, buy and look into the holders. Two runs, one after the other on the same save
 * folder, show what was kept.
 */
#pragma once

#include "engine/scene/SceneManager.h"
#include "game/ZanthorProjectInstaller.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/shop/IStoreProvider.h"
#include "tests/game/data/SaveFolder.h"

// A run of the game without any scene: it can buy.
struct StoreRun
{
    FrameLoop loop;
    Container container;
    // Holds a reference to the container, so it must be declared after it.
    SceneManager scenes{container};

    StoreRun()
    {
        container.Bind<SceneManager>().Instance(scenes);
        container.Install<ZanthorProjectInstaller>();
        container.CreateEager();
        scenes.Start();
        container.Initialize();
        // Both get ready over several frames; the wait ends after 1000 of them, 20 s of game time.
        for (int i = 0; i < 1000 && !(Get<IStoreProvider>().IsInit() && Get<IInventoryProvider>().IsInit()); ++i)
            Step();
    }
    ~StoreRun()
    {
        scenes.CloseAll();
        container.End();
    }
    void Step(int frames = 1)
    {
        for (int i = 0; i < frames; ++i)
        {
            loop.Step(0.02);
            container.Tick();
        }
    }
    template <class T>
    T& Get()
    {
        return container.Resolve<T>();
    }
    int Apples() { return Get<IApplesHolder>().GetGoldenApplesCount(); }
    void Earn(int apples)
    {
        Get<IApplesHolder>().AddGoldenApples(apples, Analytics::ItemType::Play, Analytics::ItemId::Cheat);
    }
    bool Buy(const std::string& product)
    {
        Buyer buyer;
        const Task<> purchase = buyer.Buy(Get<IStoreProvider>(), product);
        // A purchase that isn't done after 2000 frames, 40 s, counts as not bought.
        for (int i = 0; i < 2000 && !purchase.IsDone(); ++i)
            Step();
        Step();
        return buyer.isBought;
    }

private:
    struct Buyer : Object
    {
        bool isBought = false;
        // The product is taken by value: the coroutine keeps its own copy while it is suspended.
        Task<> Buy(IStoreProvider& store, std::string product) { isBought = co_await store.BuyProduct(product); }
    };
};
