/*
 * Reads build.json once, on the first call of Get, and gives every caller a reference to that same
 * unchanging record.
 */
#include "game/core/constants/BuildSettings.h"

#include "engine/scene/ContentCheck.h"

BOOST_DESCRIBE_STRUCT(BuildSettings, (), (version, number, time, saveSalt))
REGISTER_RECORD("build.json", BuildSettings)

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
