#pragma once

#include "engine/animation/Tween.h"
#include "game/skins/selector/PriceButton.h"
#include "game/skins/selector/SelectSkinSwipeHelper.h"
#include "game/skins/selector/SkinCatalogItemSkinViewV2.h"
#include "game/ui/framework/CardList.h"

class NoInternetDisablerFactory;
struct IInternetStatus;
struct IWindowHandler;

// What both catalogues share, on their window's own object: the grid of skins, the name below the preview, and the
// buttons that fit the skin in focus. The focus stays with its skin, whatever comes and goes.
class SkinSelector : public Component
{
public:
    void Begin(ScenarioView& window); // with each opening
    void SetSelectSkinDtaList(SelectSkinList list);
    void SetSkinRarityFilter(SkinRarityFilter filter);
    void ShowMarks(); // and name and buttons, when the marks of skins have changed
    void OpenFilter(IWindowHandler& windowHandler);
    SelectSkinList& SelectSkinDataList() { return _selectSkinDataList; }
    SelectSkinPointer FocusedSelectSkinData() const;
    void FocusNext(int offset); // among the shown ones

    Signal<> OnFocusChange; // by the player
    Signal<> OnPreviewHidden; // the moment to show the skin in focus there

    Ref<Button> changeButton, eventButton, filterButton;
    Ref<PriceButton> buyButton;
    Ref<SelectSkinSwipeHelper> selectSkinSwipeHelper;

private:
    void Refresh(); // the cells, too
    void Press(SelectSkinPointer data);
    void UpdateButtons();
    Task<> ChangePreview();
    Tween SlidePreview(float to);

    Ref<RectTransform> itemContainer, previewImage, maskPreview;
    Ref<Text> previewSkinNameText, filterText;
    Ref<SceneObject> previewNewLabel;
    Service<NoInternetDisablerFactory> _noInternetDisablerFactory{this};
    Service<IInternetStatus> _internetStatus{this};
    std::unique_ptr<CardList<SkinCatalogItemSkinViewV2>> _cells;
    SelectSkinList _selectSkinDataList, _selectSkinDataListToDisplay;
    SkinRarityFilter _skinRarityFilter = SkinRarityFilter::All;
    std::string _previewed; // id
    int _previewChanges = 0;
    bool _isAnimating = false;

    BOOST_DESCRIBE_CLASS(SkinSelector, (), (changeButton, eventButton, filterButton, buyButton, selectSkinSwipeHelper),
        (), (itemContainer, previewImage, maskPreview, previewSkinNameText, filterText, previewNewLabel))
};
