/*
 * Fills a notice about skins that were turned into apples. Open takes the price and the ids from
 * its data, swaps an id for the house skin's own title key where there is one, and the view
 * translates the terms and joins them into one line.
 */
#include "game/skins/boxes/SellSimilarSkinsPopup.h"

#include "engine/texts/Localisation.h"
#include "game/skins/HouseSkins.h"
#include "game/ui/framework/WindowEvents.h"

REGISTER_COMPONENT(SellSimilarSkinsPopupView)

Task<> SellSimilarSkinsPopupView::Initialize()
{
    co_await ScenarioView::Initialize();
    sellButton->clicked.Add(this, [this] { Event1(); });
}

void SellSimilarSkinsPopupView::AddSkinName(const std::vector<std::string>& terms)
{
    std::string names;
    // The separator goes before each name but the first: two names A and B give "A, B".
    for (const std::string& term : terms)
        names += (names.empty() ? "" : SkinNameSeparator) + Localisation::Get(term);
    listOfSkins->SetText(names);
}

SellSimilarSkinsPopup::SellSimilarSkinsPopup(SellSimilarSkinsPopupView& view, ::IWindowHandler& windowHandler,
    AnalyticProvider& analyticProvider, HouseSkinSettingsSO& houseSkinSettings)
    : Extends(view, windowHandler)
    , _analyticProvider(analyticProvider)
    , _houseSkinSettings(houseSkinSettings)
{
}

void SellSimilarSkinsPopup::Open(const std::any& openData)
{
    // Data of another type leaves the texts as they are; the window is still reported as opened.
    if (const auto* data = std::any_cast<SellSimilarSkinsPopupData>(&openData))
    {
        ConcreteView.SetPrice(data->RewardApples);
        std::vector<std::string> terms = data->SkinNames;
        // Works on a copy, since the data is const. An empty title key keeps the id, which then
        // serves as the text term itself.
        for (std::string& term : terms)
            if (const std::string title = _houseSkinSettings.GetSkinById(term).customTitleKey; !title.empty())
                term = title;
        ConcreteView.AddSkinName(terms);
    }
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
}
