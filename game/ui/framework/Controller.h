#pragma once

#include "game/core/assets/AssetCatalogProvider.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewUi.h"

// Base of every window's logic. A concrete one takes further services after these two and overrides what it needs of
// Open, OnClose, Block and Unblock. What ends with the window goes through its Opening: a pause, subscriptions, waits.
template <class TView>
class Controller : public Implements<IWindowController, IAssetRequestor>
{
public:
    using ViewType = TView;
    Controller(TView& view, IWindowHandler& windowHandler)
        : ConcreteView(view)
        , WindowHandler(windowHandler)
        , Opening(view.Opening)
    {
    }

    WindowType Type() const override { return ConcreteView.Type(); }
    IWindowView& View() const override { return ConcreteView; }
    void Open(const std::any&) override {}
    void OnClose() override {}
    void Block() override {}
    void Unblock() override {}
    void Close() final
    {
        ConcreteView.Push();
        Closed.Raise(*this);
    }
    void Dispose() override { Disposed.Raise(*this); }

protected:
    TView& ConcreteView;
    IWindowHandler& WindowHandler;
    WindowOpening& Opening;
};
