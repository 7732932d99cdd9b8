/*
 * Lists the skins by rarity for the info window. The texts are built on opening and rebuilt
 * whenever the language changes while the window listens, since they hold translated names and not
 * terms.
 */
#include "game/skins/boxes/SkinBoxesInfo.h"

#include "engine/texts/Localisation.h"
#include "game/skins/SkinboxOpenController.h"

REGISTER_COMPONENT(SkinBoxesInfoView)

Task<> SkinBoxesInfoView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_closeBtn, [this] { Event1(); });
}

SkinBoxesInfo::SkinBoxesInfo(
    SkinBoxesInfoView& view, ::IWindowHandler& windowHandler, SkinboxOpenController& skinboxOpenController)
    : Extends(view, windowHandler)
    , _skinboxOpenController(skinboxOpenController)
{
}

void SkinBoxesInfo::Open(const std::any&)
{
    Opening.Listen(Localisation::LanguageChanged(), this, &SkinBoxesInfo::OnLanguageChange);
    OnLanguageChange();
}

void SkinBoxesInfo::OnLanguageChange()
{
    using namespace SkinsAttributesExtension;
    std::map<SkinRarity, std::string> names;
    for (const std::shared_ptr<Skin>& skin : _skinboxOpenController.SkinsCollections().GetAllSkins())
        if (!IsHiddenInCatalog(skin->attributes) && !IsEvent(skin->attributes))
            names[skin->Rarity()] += Localisation::Get(skin->Id()) + "\n";
    // Indexing the map adds an empty text for a rarity without skins, so an old list is cleared.
    // Names of other rarities are gathered but not shown.
    ConcreteView.SetUncommonSkinsList(names[SkinRarity::UNCOMMON]);
    ConcreteView.SetRareSkinsList(names[SkinRarity::RARE]);
    ConcreteView.SetEpicSkinsList(names[SkinRarity::EPIC]);
}
