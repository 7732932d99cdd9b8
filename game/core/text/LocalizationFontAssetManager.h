#pragma once

#include "engine/container/Container.h"

#include <map>

// Adds the font that a few languages need to the fallback fonts, one at a time.
class LocalizationFontAssetManager : public Implements<IInitializable, IDisposable>
{
public:
    explicit LocalizationFontAssetManager(const std::map<std::string, std::string>& languageFontAssetMap)
        : _languageFontAssetMap(languageFontAssetMap)
    {
    }
    void Initialize() override;
    void Dispose() override;
    void OnCurrentLanguageLoading(const std::string& currentLanguageCode);

private:
    const std::map<std::string, std::string> _languageFontAssetMap; // language code to font
    std::string _currentLanguageCode;
    std::string _loadedFontAsset;
};
