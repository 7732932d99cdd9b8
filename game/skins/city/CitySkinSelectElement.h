/*
 * Declares the window for the looks of one part of a quarter, split into a view that holds the
 * controls and a controller that decides what they show. The close event goes from view to
 * controller, while header text and the card root are reached the other way. Shop, ownership and
 * worn looks stay in shared holders, kept here by reference.
 */
#pragma once

#include "game/skins/city/CitySkinCards.h"
#include "game/skins/city/CitySkinConfig.h"
#include "game/ui/framework/CardList.h"
#include "game/ui/framework/Controller.h"

class CitySkinDataHolder;
class CitySkinFacade;
class CitySkinProductHolder;
class CitySkinSelectElementController;
struct IStoreProvider;

namespace CitySkinSelectElementEvents
{
    struct ICloseBtnEvent : IEvent<ICloseBtnEvent>
    {
    };
}

class CitySkinSelectElementView
    : public ViewUi<CitySkinSelectElementController, CitySkinSelectElementEvents::ICloseBtnEvent>
{
public:
    Task<> Initialize() override;
    void SetHeaderText(const std::string& text) { headerTxt->SetText(text); }
    Transform& ProductRoot() const { return productRoot->GetTransform(); }

private:
    Ref<Button> closeBtn;
    Ref<RectTransform> productRoot;
    Ref<Text> headerTxt;
    BOOST_DESCRIBE_CLASS(CitySkinSelectElementView, (ScenarioView), (), (), (closeBtn, productRoot, headerTxt))
};

// The looks of one part of a quarter: those that are his, and those for sale. Opened with a pair of QuarterId and
// CategoryId.
class CitySkinSelectElementController
    : public Extends<Controller<CitySkinSelectElementView>, CitySkinSelectElementEvents::ICloseBtnEvent>
{
public:
    CitySkinSelectElementController(CitySkinSelectElementView& view, IWindowHandler& windowHandler,
        CitySkinProductHolder& productHolder, CitySkinDataHolder& citySkinDataHolder, CitySkinFacade& citySkinFacade,
        IStoreProvider& storeProvider);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<CitySkinSelectElementEvents::ICloseBtnEvent>) override { Close(); }

private:
    void SpawnElements();
    // Takes the element by value because the coroutine outlasts the call, and rebuilding the cards
    // may drop the callback that held the original.
    Task<> ElementBtnClick(ElementData element);

    CitySkinProductHolder& _productHolder;
    CitySkinDataHolder& _citySkinDataHolder;
    CitySkinFacade& _citySkinFacade;
    IStoreProvider& _storeProvider;
    // Place being shown; both halves are set together in Open, before the first cards are made.
    QuarterId _quarter = QuarterId::None;
    CategoryId _category = CategoryId::None;
    CardList<CitySkinCard> _spawnedElementViews{ConcreteView};
};
