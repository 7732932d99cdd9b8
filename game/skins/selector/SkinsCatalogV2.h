/*
 * Declares the skin catalogue window as a view and a controller that meet through button events:
 * the view publishes an IBtnClick with a BtnType, and the controller takes it in OnEvent. The view
 * owns the picture side, so the controller reaches the grid through Selector and the preview
 * through ShowSkin. The services are held by reference and must outlive the controller.
 */
#pragma once

#include "game/data/configuration/ConfigHolderBase.h"
#include "game/skins/DifficultyNeighbour.h"
#include "game/skins/selector/SkinSelector.h"
#include "game/ui/framework/Controller.h"

class HouseSkinSavesHolder;
class SkinsCatalogV2;

namespace SkinsCatalogV2Events
{
    // One event type serves all the buttons and this value tells them apart, so the controller
    // needs a single OnEvent overload.
    enum class BtnType
    {
        Back = 0,
        Change = 1,
        Buy = 2,
        Filter = 3,
        HouseSkin = 4,
        SkinIcon = 5
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class SkinsCatalogViewV2 : public ViewUi<SkinsCatalogV2, SkinsCatalogV2Events::IBtnClick>
{
public:
    Task<> Initialize() override;
    Task<> OnPop() override;
    // Dereferences without a check, so _selector has to be assigned before this or OnPreviewHidden
    // is used.
    SkinSelector& Selector() const { return *_selector; }
    void ShowSkin(std::shared_ptr<Skin> skin); // null: nobody
    void ShowNotice(const std::string& text);
    Signal<>& OnPreviewHidden() { return _selector->OnPreviewHidden; }

private:
    void Turn(float part);

    Ref<SkinSelector> _selector;
    Ref<RawImage> _previewPicture;
    Ref<Text> _notice;
    Ref<DifficultyNeighbour> _difficultyNeighbour;
    float _previewRotation = 0, _currentPreviewRotation = 0; // degrees
    BOOST_DESCRIBE_CLASS(SkinsCatalogViewV2, (ScenarioView), (), (), (_selector, _previewPicture, _notice))
};

// The hunter's skins in a grid, with a live preview that can be turned. Configuration opens it wherever SkinsCatalog is
// asked for.
class SkinsCatalogV2 : public Extends<Controller<SkinsCatalogViewV2>, SkinsCatalogV2Events::IBtnClick>
{
public:
    // The view and the window handler go on to the Controller base, which keeps them as
    // ConcreteView and WindowHandler; that is why they have no field here.
    SkinsCatalogV2(SkinsControllerData& skinsControllerData, SkinsDataHolder& skinsDataHolder,
        SkinsCollections& skinsCollections, SkinsController& skinsController, IStoreProvider& storeProvider,
        SkinsCatalogViewV2& view, HouseSkinSavesHolder& houseSkinSavesHolder, IWindowHandler& windowHandler,
        IInternetStatus& internetStatus);
    // Runs at each showing, not once: controller and view are kept in between, so what the last
    // showing left in them is still there.
    void Open(const std::any& openData) override;
    void OnClose() override;
    void OnEvent(EventTag<SkinsCatalogV2Events::IBtnClick>, SkinsCatalogV2Events::BtnType button) override;

private:
    void SetSkins();
    void CheckPixelMode();
    void MarkSeen();
    void Change();
    Task<> Buy();

    SkinsControllerData& _skinsControllerData;
    SkinsDataHolder& _skinsDataHolder;
    SkinsCollections& _skinsCollections;
    SkinsController& _skinsController;
    IStoreProvider& _storeProvider;
    HouseSkinSavesHolder& _houseSkinSavesHolder;
    IInternetStatus& _internetStatus;
};
