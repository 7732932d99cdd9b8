/*
 * Registers in the container what the skin features run on. Settings and collections are loaded by
 * asset name and bound as ready instances, each data holder is bound together with the type of
 * data it keeps, and the controllers are bound by type.
 */
#include "game/skins/SkinsInstaller.h"

#include "game/skins/HouseSkins.h"
#include "game/skins/SkinboxOpenController.h"
#include "game/skins/SkinsController.h"
#include "game/skins/SkinsDataHolder.h"
#include "game/skins/city/CitySkinDataHolder.h"
#include "game/skins/city/CitySkinProductHolder.h"

void SkinsInstaller::Install(Container& container)
{
    container.Bind<HouseSkinSettingsSO>().Instance(Assets::Load<HouseSkinSettingsSO>("HouseSkinSettings"));
    container.Bind<SkinsControllerData>().Instance(Assets::Load<SkinsControllerData>("SkinsControllerData"));
    container.Bind<SkinsCollections>().Instance(Assets::Load<SkinsCollections>("SkinsCollections"));
    BindDataHolder<CitySkinProductHolder, ProductStatus>(container);
    BindDataHolder<CitySkinDataHolder, CitySkinMap>(container);
    BindDataHolder<SkinsDataHolder, SkinsData>(container);
    BindDataHolder<SkinboxesDataHolder, SkinboxesData>(container);
    BindDataHolder<HouseSkinSavesHolder, HouseSkinSaveData>(container);
    container.Bind<CitySkinFacade>().To<CitySkinFacade>();
    container.Bind<SkinboxOpenController>().To<SkinboxOpenController>().Eager();
    // Whoever asks for SkinsController gets the story mode wrapper, which answers for IDisposable
    // as well.
    container.Bind<SkinsController, IDisposable>().To<SkinsControllerStoryModeWrapper>().Eager();
}
