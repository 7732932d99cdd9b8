/*
 * Gives a pooled view its name and its table of authored components, and wipes its listeners
 * between two uses.
 */
#include "game/ui/framework/View.h"

REGISTER_COMPONENT(View)

ForgetfulSignal::ForgetfulSignal(View& view) { view._signals.push_back(this); }

const std::string& View::Name()
{
    // Cached on first use, so renaming the object later doesn't change the key under which
    // ViewPool files the view.
    if (!_name.empty())
        return _name;
    constexpr std::string_view clone = "(Clone)";
    _name = GetObject().name;
    for (std::size_t at = _name.find(clone); at != std::string::npos; at = _name.find(clone))
        _name.erase(at, clone.size());
    return _name;
}

void View::OnWake()
{
    for (const ComponentContainer& each : components)
        Components[each.ComponentId].push_back(each.Component);
}

void View::Clear()
{
    for (ForgetfulSignal* signal : _signals)
        signal->Forget();
}

void View::OnPop() { GetObject().SetActive(true); }

void View::Disable() { GetObject().SetActive(false); }
