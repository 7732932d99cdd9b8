#pragma once

#include "engine/frame/Frame.h"
#include "game/ui/framework/View.h"

class ScenarioView;

// What all lists of cards share: see below.
class CardListBase : public Object
{
public:
    explicit CardListBase(ScenarioView& window)
        : _window(window)
    {
    }
    ~CardListBase() override { Vanish(); } // while it still has what its tasks use
    void Clear(); // gives all cards back, also those that are still being built

protected:
    Task<> Build(Ref<Transform> place, std::string name, std::size_t count,
        std::function<void(View& card, std::size_t index)> fill);

    std::vector<Ref<View>> _cards;

private:
    ScenarioView& _window;
    unsigned _showing = 0; // tells a build that it is out of date
};

// The cards of one list in a window, taken from the view pool and lying in the order of their items:
//     CardList<OfferCard> _offers{*this}; // in the view; a controller says ConcreteView
//     _offers.Show(*_content, "OfferCard", offers, [this](OfferCard& card, const Offer& offer) { … });
// They go back when the window closes; in one that is closed already nothing is shown. Shown again, the list begins
// anew. A card that can't be filled is logged and left out. What a card reports is a ViewSignal.
template <class TCard>
class CardList : public CardListBase
{
public:
    using CardListBase::CardListBase;

    // Done when all cards are there, or the list has been shown again or cleared.
    template <class Item>
    Task<> Show(Transform& place, std::string name, std::vector<Item> items,
        std::type_identity_t<std::function<void(TCard&, const Item&)>> fill)
    {
        const std::size_t count = items.size();
        return Build(place, std::move(name), count,
            [items = std::move(items), fill = std::move(fill)](View& card, std::size_t index)
            { fill(dynamic_cast<TCard&>(card), items[index]); });
    }
    std::vector<TCard*> Cards() const // so far
    {
        std::vector<TCard*> cards;
        for (const Ref<View>& each : _cards)
            if (each)
                cards.push_back(static_cast<TCard*>(each.Get()));
        return cards;
    }
};
