#pragma once

#include "engine/base/Records.h"
#include "engine/platform/AnalyticsPlatform.h"
#include "game/services/analytics/AnalyticProvider.h"
#include "game/services/analytics/EventId.h"

// A value as the analytics service takes it: enumerations by their names, numbers wide.
struct AnalyticParameter : AnalyticsPlatform::Parameter
{
    template <class T>
    AnalyticParameter(std::string name, const T& value)
    {
        this->name = std::move(name);
        if constexpr (requires { ToString(value); }) // an enumeration that names itself
            this->value = ToString(value);
        else if constexpr (std::is_enum_v<T>)
            this->value = Records::EnumToText(value);
        else if constexpr (std::is_integral_v<T>)
            this->value = std::int64_t(value);
        else if constexpr (std::is_floating_point_v<T>)
            this->value = double(value);
        else
            this->value = std::string(value);
    }
};

void SendAnalytics(const std::string& event, const std::vector<AnalyticParameter>& parameters);
inline void SendAnalytics(EventId event, const std::vector<AnalyticParameter>& parameters)
{
    SendAnalytics(Records::EnumToText(event), parameters);
}

// A name in the tables of handlers: an EventId, or a text.
struct AnalyticName
{
    template <std::size_t Size>
    consteval AnalyticName(const char (&name)[Size], int value = -1)
        : value(value)
    {
        std::copy_n(name, Size, text);
    }
    consteval AnalyticName(EventId event)
    {
        boost::mp11::mp_for_each<boost::describe::describe_enumerators<EventId>>(
            [&](auto each)
            {
                if (each.value == event)
                    for (std::size_t i = 0; each.name[i] != 0; ++i)
                        text[i] = each.name[i];
            });
    }

    char text[32] = {};
    int value = -1; // a parameter's: which of the event's values it carries; that in its own place unless given
};
consteval AnalyticName First(const AnalyticName& parameter) { return {parameter.text, 0}; }
consteval AnalyticName Second(const AnalyticName& parameter) { return {parameter.text, 1}; }

// A handler that passes an event's values on:
//     using BuyItemDesignAnalyticHandler = PassingHandler<IBuyItemDesignAe, EventId::BuyItem, "Id">;
template <class Event, class Values, AnalyticName Name, AnalyticName... Parameters>
class PassingHandlerOf;
template <class Event, class... Values, AnalyticName Name, AnalyticName... Parameters>
class PassingHandlerOf<Event, TypeList<Values...>, Name, Parameters...>
    : public Implements<typename Event::IAnalyticsHandler>
{
public:
    void Handle(Values... values) override
    {
        const auto all = std::tie(values...);
        [&]<std::size_t... Place>(std::index_sequence<Place...>)
        {
            SendAnalytics(Name.text,
                {AnalyticParameter(
                    Parameters.text, std::get < Parameters.value < 0 ? Place : Parameters.value > (all))...});
        }(std::make_index_sequence<sizeof...(Parameters)>());
    }
};
template <class Event, AnalyticName Name, AnalyticName... Parameters>
using PassingHandler = PassingHandlerOf<Event, typename Event::ValueTypes, Name, Parameters...>;

// Hears an event and keeps it to itself.
template <class Event, class Values = typename Event::ValueTypes>
class SilentHandler;
template <class Event, class... Values>
class SilentHandler<Event, TypeList<Values...>> : public Implements<typename Event::IAnalyticsHandler>
{
public:
    void Handle(Values...) override {}
};
