/*
 * Keeps at most one fallback font installed, the one mapped to the current language, and swaps it
 * when another language loads.
 */
#include "game/core/text/LocalizationFontAssetManager.h"

#include "engine/texts/Localisation.h"
#include "engine/ui/Fonts.h"

void LocalizationFontAssetManager::Initialize()
{
    Localisation::LanguageLoading().Add(this, &LocalizationFontAssetManager::OnCurrentLanguageLoading);
    // Called by hand, as the signal reports only later loads.
    OnCurrentLanguageLoading(Localisation::GetLanguageCode()); // the remembered one is there from the start
}

void LocalizationFontAssetManager::Dispose()
{
    Localisation::LanguageLoading().Remove(this, &LocalizationFontAssetManager::OnCurrentLanguageLoading);
}

void LocalizationFontAssetManager::OnCurrentLanguageLoading(const std::string& currentLanguageCode)
{
    if (currentLanguageCode == _currentLanguageCode)
        return;
    // Emptied along with the removal, so that after a language without a font of its own the next
    // change doesn't remove the old one again.
    if (!_loadedFontAsset.empty())
        Fonts::RemoveFallback(std::exchange(_loadedFontAsset, {}));
    if (const auto found = _languageFontAssetMap.find(currentLanguageCode); found != _languageFontAssetMap.end())
        Fonts::AddFallback(_loadedFontAsset = found->second);
    _currentLanguageCode = currentLanguageCode;
}
