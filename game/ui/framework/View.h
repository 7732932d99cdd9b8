#pragma once

#include "engine/base/Log.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/SceneObject.h"

#include <any>

class View;

class ForgetfulSignal
{
public:
    virtual ~ForgetfulSignal() = default;
    virtual void Forget() = 0;

protected:
    explicit ForgetfulSignal(View& view);
};

// What a view or card reports to whoever uses it: ViewSignal<> Bought{this}; its listeners are forgotten when the view
// goes back to its pool, so that the next user doesn't find those of the last one.
template <class... Arguments>
class ViewSignal : public Signal<Arguments...>, private ForgetfulSignal
{
public:
    explicit ViewSignal(View* view)
        : ForgetfulSignal(*view)
    {
    }

private:
    void Forget() override { static_cast<Signal<Arguments...>&>(*this) = {}; }
};

// Base of what ViewPool hands out and takes back. A template's object carries the name it is popped by.
class View : public Component
{
    friend class ForgetfulSignal;
    std::vector<ForgetfulSignal*> _signals;

public:
    struct ComponentContainer
    {
        std::string ComponentId;
        Ref<::Component> Component;
    };

    const std::string& Name(); // the object's, without "(Clone)"
    void OnWake() override;

    ViewSignal<const std::string&, const std::any&> ViewEvent{this}; // for whoever handles what the view reports
    void OnViewEvent(const std::string& eventName, const std::any& payload = {})
    {
        ViewEvent.Raise(eventName, payload);
    }

    // Authored components by id. Null without such an id; throws std::bad_cast when the first is something else.
    template <class T>
    T* GetViewComponent(const std::string& componentId) const
    {
        const auto found = Components.find(componentId);
        return found == Components.end() ? nullptr : &dynamic_cast<T&>(*found->second.front());
    }
    template <class T>
    std::vector<T*> GetViewComponents(const std::string& componentId) const
    {
        std::vector<T*> all;
        if (const auto found = Components.find(componentId); found != Components.end())
            for (const Ref<Component>& each : found->second)
                all.push_back(&dynamic_cast<T&>(*each));
        return all;
    }

    virtual void Clear(); // forgets all listeners
    virtual void OnPop();
    virtual void OnPush() { Clear(); }
    void Disable();
    virtual std::string SerializeAdditionalData() const { return {}; }
    virtual void ParseAdditionalData(const std::string&) {}

    Signal<> Push; // raised by its users: gives the view back to the pool that made it

    int Id = 0;
    std::map<std::string, std::vector<Ref<Component>>> Components;

private:
    std::string _name;
    std::vector<ComponentContainer> components;
    BOOST_DESCRIBE_CLASS(View, (), (Id), (), (components))
};
BOOST_DESCRIBE_STRUCT(View::ComponentContainer, (), (ComponentId, Component))

// A view with a record of its own, which spawners and saves hand over as a text.
template <class Data>
class ViewOf : public View
{
public:
    std::string SerializeAdditionalData() const override { return Records::ToText(additionalData); }
    void ParseAdditionalData(const std::string& text) override
    {
        additionalData = {};
        if (!text.empty())
            for (const std::string& problem : Records::FromText(text, additionalData))
                Log::Error("data of " + Name() + ": " + problem);
    }

    Data additionalData{};
    BOOST_DESCRIBE_CLASS(ViewOf, (View), (), (), ())
};
