#include "game/core/constants/BuildSettings.h"

#include "engine/scene/Assets.h"

BOOST_DESCRIBE_STRUCT(BuildSettings, (), (version, number, time, saveSalt))

const BuildSettings& BuildSettings::Get()
{
    static const BuildSettings settings = []
    {
        BuildSettings read;
        Assets::ReadRecord("build.json", read);
        return read;
    }();
    return settings;
}
