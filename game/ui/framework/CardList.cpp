/*
 * Takes cards from the pool one by one, waiting in between, and gives them back. Clear and Build
 * share the counter _showing: Clear raises it, and a Build that finds it changed after a wait
 * returns the card it just got and stops.
 */
#include "game/ui/framework/CardList.h"

#include "game/ui/framework/WindowBuilder.h"

void CardListBase::Clear()
{
    ++_showing;
    // The list is emptied before the first card is pushed, so whatever a push sets off can't
    // disturb the loop.
    for (const Ref<View>& card : std::exchange(_cards, {}))
        if (card)
            card->Push.Raise();
}

Task<> CardListBase::Build(
    Ref<Transform> place, std::string name, std::size_t count, std::function<void(View&, std::size_t)> fill)
{
    Clear();
    // Read after Clear has raised the counter: with 4 before, this build keeps 5 and stops once it
    // sees 6.
    const unsigned showing = _showing;
    _window.Opening.AtEnd([list = Ref(this)] { list->Clear(); });
    for (std::size_t index = 0; index < count && showing == _showing; ++index)
    {
        View* card = co_await _window.Infrastructure().ViewPool.Pop(name, {}, {}, place, {});
        if (showing != _showing)
        {
            card->Push.Raise();
            break;
        }
        card->GetTransform().SetLocalPosition({}); // the pool places things in the world
        card->GetTransform().SetLocalScale(Vector3::one);
        // Listed before it is filled, so that a Clear from within fill gives this card back with
        // the others.
        _cards.emplace_back(card);
        try
        {
            fill(*card, index);
        }
        catch (...)
        {
            Log::Exception(std::current_exception());
            std::erase(_cards, Ref(card));
            card->Push.Raise();
        }
    }
}
