#pragma once

#include "game/shop/IStoreProvider.h"
#include "game/skins/drum/SkinsCatalogList.h"
#include "game/ui/framework/CardList.h"
#include "game/ui/framework/Controller.h"

class BuyButton;
class PointerButton;
class RawImage;
class SkinsCatalog;
class SkinsCatalogVisualizer;
class SkinsController;
struct IApplesHolder;

namespace SkinsCatalogEvents
{
    enum class BtnType
    {
        SelectLeftSkin = 0,
        SelectMiddleSkin = 1,
        SelectRightSkin = 2,
        BuyLeftSkin = 3,
        BuyMiddleSkin = 4,
        BuyRightSkin = 5,
        LockedSkin = 6,
        ShiftUp = 7,
        ShiftDown = 8,
        Close = 9,
        Apple = 10
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

// Below one of the three figures: its name and the button that fits it.
class SkinUiElements : public Component
{
public:
    void Show(const Skin& skin, const IStoreProvider::Product& product); // null: not for sale
    Ref<Button> selectButton, lockedButton;
    Ref<BuyButton> buyButton; // says what is charged

private:
    Ref<Text> skinName;
    Ref<SceneObject> selectedButton;
    BOOST_DESCRIBE_CLASS(SkinUiElements, (), (selectButton, lockedButton, buyButton), (), (skinName, selectedButton))
};

class SkinsCatalogView : public ViewUi<SkinsCatalog, SkinsCatalogEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    Task<> OnPop() override;
    Task<> SetToScroll(std::vector<std::shared_ptr<Skin>> skins);
    std::vector<SkinScrollItem*> Rows() const { return _rows.Cards(); }
    SkinsCatalogList& List() const { return *scrollRect; }
    SkinsCatalogVisualizer& Visualizer() const { return *_visualizer; }
    void UpdateSkinsUi(const std::array<std::shared_ptr<Skin>, 3>& skins, const IStoreProvider& store); // from the left
    void SetAppleCount(int count);

private:
    void Wire(SkinUiElements& elements, SkinsCatalogEvents::BtnType select, SkinsCatalogEvents::BtnType buy);

    Ref<SkinUiElements> leftSkinUi, middleSkinUi, rightSkinUi;
    Ref<Text> skinDescription, _applesCount;
    Ref<PointerButton> rotateLeftBtn, rotateRightBtn;
    Ref<Button> backBtn, shiftUpBtn, shiftDownBtn, applesBtn;
    Ref<SkinsCatalogList> scrollRect;
    Ref<SwipePanelDetector> swipePanelPlace;
    Ref<RawImage> visualizerPlace;
    CardList<SkinScrollItem> _rows{*this};
    Ref<SkinsCatalogVisualizer> _visualizer;
    BOOST_DESCRIBE_CLASS(SkinsCatalogView, (ScenarioView), (), (),
        (leftSkinUi, middleSkinUi, rightSkinUi, skinDescription, _applesCount, rotateLeftBtn, rotateRightBtn, backBtn,
            shiftUpBtn, shiftDownBtn, applesBtn, scrollRect, swipePanelPlace, visualizerPlace))
};

// The hunter's skins as a drum of figures beside an endless list of their names. Configuration shows players the grid,
// SkinsCatalogV2, in its place. Its buttons at the top lie over those of the bar above it.
class SkinsCatalog : public Extends<Controller<SkinsCatalogView>, SkinsCatalogEvents::IBtnClick>
{
public:
    SkinsCatalog(SkinsCatalogView& view, IWindowHandler& windowHandler, SkinsController& skinsController,
        IStoreProvider& storeProvider, IApplesHolder& applesHolder);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<SkinsCatalogEvents::IBtnClick>, SkinsCatalogEvents::BtnType button) override;

private:
    Task<> Build();
    std::shared_ptr<Skin> SkinAt(int offset) const; // rows below the current one; null without rows
    void UpdateSkinsView();
    void UpdateSkinsRenderers(int direction, bool noAnim);
    void Equip(int offset);
    Task<> BuySkin(std::shared_ptr<Skin> skin);
    void ShowBalance();

    SkinsController& _skinsController;
    IStoreProvider& _storeProvider;
    IApplesHolder& _applesHolder;
};
