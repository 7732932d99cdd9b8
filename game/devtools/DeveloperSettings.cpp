/*
 * Reads the developers' settings record on first use and makes the folder where their tools put
 * files.
 */
#include "game/devtools/DeveloperSettings.h"

#include "engine/scene/ContentCheck.h"

BOOST_DESCRIBE_STRUCT(DeveloperSettings, (), (folder, statsFile, pictureKey))
REGISTER_RECORD("developer.json", DeveloperSettings)

const DeveloperSettings& DeveloperSettings::Get()
{
    // A static local runs its initializer once, so later edits to the record need a restart.
    static const DeveloperSettings settings = []
    {
        DeveloperSettings read;
        Assets::ReadRecord("developer.json", read);
        return read;
    }();
    return settings;
}

Files::Path DeveloperSettings::GetFolder()
{
    const Files::Path folder = Files::GetPersistentFolder() / Get().folder;
    Files::MakeFolder(folder);
    return folder;
}
