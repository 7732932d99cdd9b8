/*
 * Declares the window that shows one quarter's parts as cards, and the level component that leads
 * to it. The view is tied to a close event, which the controller answers by closing itself. The
 * controller keeps its collaborators by reference, so they must outlive it. The quarter to show
 * travels as open data rather than through the constructor.
 */
#pragma once

#include "game/level/interaction/InteractableFlow.h"
#include "game/skins/city/CitySkinCards.h"
#include "game/skins/city/CitySkinConfig.h"
#include "game/ui/framework/CardList.h"
#include "game/ui/framework/Controller.h"

class CitySkinDataHolder;
class CitySkinFacade;
class CitySkinQuarterEquipController;
class TimeManager;
struct ISceneController;

namespace CitySkinQuarterEquipEvents
{
    struct ICloseBtnEvent : IEvent<ICloseBtnEvent>
    {
    };
}

class CitySkinQuarterEquipView
    : public ViewUi<CitySkinQuarterEquipController, CitySkinQuarterEquipEvents::ICloseBtnEvent>
{
public:
    Task<> Initialize() override;
    // Deactivates the object instead of destroying it, so Unblock can bring the same view back.
    void Block() override { GetObject().SetActive(false); } // while another window lies above
    void Unblock() override { GetObject().SetActive(true); }
    void SetHeaderText(const std::string& text) { headerTxt->SetText(text); }
    Transform& SlotsRoot() const { return slotsRoot->GetTransform(); }

private:
    Ref<Button> closeBtn;
    Ref<RectTransform> slotsRoot;
    Ref<Text> headerTxt;
    BOOST_DESCRIBE_CLASS(CitySkinQuarterEquipView, (ScenarioView), (), (), (closeBtn, slotsRoot, headerTxt))
};

// What one quarter of the town wears, part by part. Opened with its QuarterId; in a level time stands still meanwhile.
class CitySkinQuarterEquipController
    : public Extends<Controller<CitySkinQuarterEquipView>, CitySkinQuarterEquipEvents::ICloseBtnEvent>
{
public:
    CitySkinQuarterEquipController(CitySkinQuarterEquipView& view, IWindowHandler& windowHandler,
        CitySkinDataHolder& citySkinDataHolder, CitySkinFacade& citySkinFacade, TimeManager& timeManager,
        ISceneController& sceneController);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<CitySkinQuarterEquipEvents::ICloseBtnEvent>) override { Close(); }

private:
    void ShowSlots();

    CitySkinDataHolder& _citySkinDataHolder;
    CitySkinFacade& _citySkinFacade;
    TimeManager& _timeManager;
    ISceneController& _sceneController;
    // Stays None from construction until a quarter has been handed over.
    QuarterId _quarterId = QuarterId::None;
    // Takes ConcreteView, which is ready by then because base classes are constructed before
    // members.
    CardList<CitySkinCard> _slotViews{ConcreteView};
};

// In the level, at each quarter that can be dressed: opens its window.
class CitySkinNamePlate : public Component
{
public:
    void OnStart() override;

private:
    void OnInteracted();

    // Private, yet reachable by name through reflection because the describe macro below lists it;
    // a new field of this kind must be added there too.
    QuarterId quarter = QuarterId::None;
    Ref<InteractableFlow> interactableFlow;
    Service<IWindowHandler> _windowHandler{this};
    BOOST_DESCRIBE_CLASS(CitySkinNamePlate, (), (), (), (quarter, interactableFlow))
};
