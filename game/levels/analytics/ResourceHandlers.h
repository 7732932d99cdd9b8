#pragma once

#include "game/core/constants/SkinRarity.h"
#include "game/inventory/ItemType.h"
#include "game/services/analytics/ResourceEvents.h"
#include "game/services/analytics/SendAnalytics.h"
#include "game/shop/ProductConcrete.h"

void SendResource(GAResourceFlowType flow, Analytics::ResourceCurrency currency, float amount,
    Analytics::ItemType category, const std::string& item);

// What a currency came from or went into, however the event says it.
namespace ResourceReason
{
    struct Reason
    {
        Analytics::ItemType category;
        std::string item;
    };
    inline Reason Of(Analytics::ItemType category, const std::string& item) { return {category, item}; }
    inline Reason Of(Analytics::ItemType category, Analytics::ItemId item)
    {
        return {category, Records::EnumToText(item)};
    }
    inline Reason Of(const ProductConcrete* product)
    {
        return {Analytics::ItemType::Shop, product == nullptr ? "NoProduct" : product->id};
    }
    inline Reason Of(const std::string& found) { return {Analytics::ItemType::Play, found}; }
    inline Reason Of(SkinRarity sold) { return {Analytics::ItemType::Skinbox, Records::EnumToText(sold)}; }
    inline Reason Of() { return {Analytics::ItemType::SpecialOffer, "Free"}; }
}

template <class Event, class Values, GAResourceFlowType Flow>
class ResourceHandlerOf;
template <class Event, class Amount, class... Reason, GAResourceFlowType Flow>
class ResourceHandlerOf<Event, TypeList<Analytics::ResourceCurrency, Amount, Reason...>, Flow>
    : public Implements<typename Event::IAnalyticsHandler>
{
public:
    void Handle(Analytics::ResourceCurrency currency, Amount amount, Reason... reason) override
    {
        const auto [category, item] = ResourceReason::Of(reason...);
        SendResource(Flow, currency, float(amount), category, item);
    }
};
template <class Event>
using SinkHandler = ResourceHandlerOf<Event, typename Event::ValueTypes, GAResourceFlowType::Sink>;
template <class Event>
using SourceHandler = ResourceHandlerOf<Event, typename Event::ValueTypes, GAResourceFlowType::Source>;

using EventSinkResourceAnalyticHandler = SinkHandler<IEventSinkResourceAe>;
using EventSinkItemResourceAnalyticHandler = SinkHandler<IEventSinkItemResourceAe>;
using EventSinkProductResourceAnalyticHandler = SinkHandler<IEventSinkProductResourceAe>;
using EventSourceResourceAnalyticHandler = SourceHandler<IEventSourceResourceAe>;
using EventSourceItemResourceAnalyticHandler = SourceHandler<IEventSourceItemResourceAe>;
using EventSourcePlayResourceAnalyticHandler = SourceHandler<IEventSourcePlayResourceAe>;
using EventSourceProductResourceAnalyticHandler = SourceHandler<IEventSourceProductResourceAe>;
using EventSourceSkinboxResourceAnalyticHandler = SourceHandler<IEventSourceSkinboxResourceAe>;
using EventSourceSpecialOfferResourceAnalyticHandler = SourceHandler<IEventSourceSpecialOfferResourceAe>;

class EventSinkChargeItemResourceAnalyticHandler : public Extends<SinkHandler<IEventSinkChargeItemResourceAe>>
{
public:
    void Handle(
        Analytics::ResourceCurrency currency, int amount, Analytics::ItemType category, std::string item) override
    {
        Extends::Handle(currency, amount, category, "Charge" + item);
    }
};
