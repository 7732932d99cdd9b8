/*
 * Splits the required and the present version into numbers and compares them part by part, so that
 * 1.10 ranks above 1.9.
 */
#include "game/core/helpers/VersionConfig.h"

#include "game/core/constants/BuildSettings.h"

#include <optional>
#include <vector>

namespace
{
    std::optional<std::vector<long>> PartsOf(const std::string& version)
    {
        std::vector<long> parts;
        std::string digits;
        // The added dot closes the last part. Empty parts, other characters and a tenth digit
        // reject the text; nine digits fit any long.
        for (const char letter : version + ".")
            if (letter >= '0' && letter <= '9' && digits.size() < 9)
                digits += letter;
            else if (letter == '.' && !digits.empty())
            {
                parts.push_back(std::stol(digits));
                digits.clear();
            }
            else
                return {};
        return parts;
    }
}

bool VersionConfig::IsUpToDate() const
{
    auto required = PartsOf(version), present = PartsOf(BuildSettings::Get().version);
    if (!required.has_value() || !present.has_value())
        return true;
    // Without equal lengths, 1.2 would rank below 1.2.0.
    const std::size_t count = std::max(required->size(), present->size());
    required->resize(count);
    present->resize(count);
    return *present >= *required;
}
