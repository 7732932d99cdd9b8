/*
 * Shows the categories of one quarter as slots with the look each wears, and opens the choice of
 * looks for the slot that is pressed. A name plate opens the window with its quarter. The slots
 * are drawn from the holder's data at opening and again whenever something in that quarter
 * changes, so the window keeps no copy of the looks.
 */
#include "game/skins/city/CitySkinQuarterEquip.h"

#include "engine/texts/Localisation.h"
#include "game/core/flow/SceneController.h"
#include "game/core/pause/TimeManager.h"
#include "game/skins/city/CitySkinDataHolder.h"
#include "game/skins/city/IdParser.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(CitySkinQuarterEquipView)
REGISTER_COMPONENT(CitySkinNamePlate)

Task<> CitySkinQuarterEquipView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(closeBtn, [this] { Event1(); });
}

CitySkinQuarterEquipController::CitySkinQuarterEquipController(CitySkinQuarterEquipView& view,
    ::IWindowHandler& windowHandler, CitySkinDataHolder& citySkinDataHolder, CitySkinFacade& citySkinFacade,
    TimeManager& timeManager, ISceneController& sceneController)
    : Extends(view, windowHandler)
    , _citySkinDataHolder(citySkinDataHolder)
    , _citySkinFacade(citySkinFacade)
    , _timeManager(timeManager)
    , _sceneController(sceneController)
{
}

void CitySkinQuarterEquipController::Open(const std::any& openData)
{
    const auto* quarter = std::any_cast<QuarterId>(&openData);
    // Ridazizu stands in when the data is empty or of another type.
    _quarterId = quarter == nullptr ? QuarterId::Ridazizu : *quarter;
    // Time is paused only outside the main menu.
    if (!_sceneController.IsMainMenu())
        Opening.Pause(_timeManager);
    ConcreteView.SetHeaderText(Localisation::Get(IdParser::QuarterEquipTerm(_quarterId)));
    Opening.Listen(_citySkinDataHolder.SkinChangedEvent,
        [this](BundleId, QuarterId changed, CategoryId)
        {
            // Changes in other quarters don't touch these slots. The new bundle needn't be taken
            // from the event, since the holder stores it before raising.
            if (changed == _quarterId)
                ShowSlots();
        });
    ShowSlots();
}

void CitySkinQuarterEquipController::ShowSlots()
{
    // Get throws when the town has no such quarter, so an opening with None ends in an exception.
    _slotViews.Show(ConcreteView.SlotsRoot(), "CitySkinSlot", _citySkinDataHolder.Data().Get(_quarterId).categories,
        [this](CitySkinCard& slot, const Category& category)
        {
            const CategoryId id = category.categoryId;
            // GetShown is asked rather than category.bundleId, so a stored None gets the picture
            // of the bundle it stands for.
            slot.SetSprite(IdParser::SpriteName(_quarterId, id, _citySkinFacade.GetShown(_quarterId, id)));
            slot.SetHeaderText(Localisation::Get(IdParser::CategoryTerm(id)));
            slot.Pressed.Add(this,
                [this, id] {
                    // The receiver has to cast to this very pair type, with the quarter first.
                    WindowHandler.OpenWindow(
                        WindowType::CitySkinSelectElement, std::pair<QuarterId, CategoryId>(_quarterId, id));
                });
        });
}

void CitySkinNamePlate::OnStart() { interactableFlow->OnInteracted.Add(this, &CitySkinNamePlate::OnInteracted); }

void CitySkinNamePlate::OnInteracted()
{
    // A window that is still opening counts too, so a second touch in that time doesn't open it
    // twice.
    if (!_windowHandler->IsOpenOrOpening(WindowType::CitySkinQuarterEquip))
        _windowHandler->OpenWindow(WindowType::CitySkinQuarterEquip, quarter);
}
