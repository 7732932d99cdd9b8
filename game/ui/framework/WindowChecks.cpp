/*
 * Reports authoring mistakes in the window lists, the window views and the places that open
 * windows. CheckList is registered for the files under settings/windows/ and compares a list's
 * entries with the templates they name. The two CheckAuthored methods look from the other side,
 * from a view to the lists and from a scene's installer across its lists, while CheckOpened tests
 * that a type which a scene opens is served there. They share no state and answer through
 * JsonIn::Report.
 */
#include "engine/scene/ContentCheck.h"
#include "engine/scene/Template.h"
#include "game/ui/framework/UiScenarioInstaller.h"
#include "game/ui/framework/ViewUi.h"
#include "game/ui/framework/WindowType.h"

// What is told of windows when content is checked.
namespace
{
    void CheckList(const JsonIn& in)
    {
        const auto entries = in.Member("windowConfigs");
        std::map<WindowType, std::string> seen;
        for (std::size_t i = 0; entries && i < entries->Count(); ++i)
        {
            const JsonIn entry = entries->At(i);
            WindowConfig config;
            // Skipped entries stay out of the map below, so two entries of type Undefined don't
            // count as duplicates.
            if (!Records::Read(entry, config) || config.Type == WindowType::Undefined)
                continue;
            // A duplicate is reported but still checked against its template, so one entry can get
            // two reports.
            if (!seen.emplace(config.Type, config.Name).second)
                entry.Report("is a second entry for " + ToString(config.Type));
            const auto stored = Assets::Has<Template>(config.Name) ? Assets::Load<Template>(config.Name) : nullptr;
            const auto* view = stored == nullptr ? nullptr : stored->Find<ScenarioView>();
            if (stored == nullptr)
                entry.Report("finds no template \"" + config.Name + "\""
                    + Records::Suggest(config.Name, Assets::List<Template>()));
            else if (view == nullptr)
                entry.Report("names \"" + config.Name + "\", which has no window's view");
            else if (view->Type() != config.Type)
                entry.Report("names \"" + config.Name + "\", whose view has the type " + ToString(view->Type()));
        }
    }
    const bool isAdded = ContentCheck::Add("settings/windows/", &CheckList);
}

void ScenarioView::CheckAuthored(const JsonIn& in) const
{
    // The first list with this type ends the search without a report. A list that doesn't load
    // counts as one without the type.
    for (const std::string& address : Assets::List<WindowPoolConfig>())
        if (const auto list = Assets::Load<WindowPoolConfig>(address))
            for (const WindowConfig& config : list->WindowConfigs())
                if (config.Type == _type)
                    return;
    in.Report("is of type " + ToString(_type) + ", which stands in no list of settings/windows");
}

void UiScenarioInstaller::CheckAuthored(const JsonIn& in) const
{
    // Maps a type to the name of the first list that has it. With a type in lists A, B and C the
    // reports are A and B, then A and C; a repeat within one list passes here and is left to
    // CheckList.
    std::map<WindowType, std::string> lists;
    for (const auto& list : _windowPoolConfigs)
        for (const WindowConfig& config : list == nullptr ? std::vector<WindowConfig>() : list->WindowConfigs())
            if (const auto [first, isNew] = lists.emplace(config.Type, list->name);
                !isNew && first->second != list->name)
                in.Report("has " + ToString(config.Type) + " in two lists, " + first->second + " and " + list->name);
}

void UiScenarioInstaller::CheckOpened(const JsonIn& in, WindowType type)
{
    if (type == WindowType::Undefined || !SceneReader::IsWholeScene(in))
        return;
    const auto& objects = *static_cast<const IObjectFinder*>(in.reading->context);
    const std::vector<std::string> ids = objects.ListIds();
    // Whichever object comes first will do, as it merely leads to the scene and from there to the
    // installer.
    const SceneObject* any = ids.empty() ? nullptr : objects.FindObject(ids.front());
    const auto* windows = any == nullptr ? nullptr : any->GetScene().Find<UiScenarioInstaller>(true);
    if (windows == nullptr)
        return;
    for (const auto& list : windows->_windowPoolConfigs)
        for (const WindowConfig& config : list == nullptr ? std::vector<WindowConfig>() : list->WindowConfigs())
            if (config.Type == type)
                return;
    in.Report("opens " + ToString(type) + ", which is in none of the windowPoolConfigs of "
        + ContentCheck::GetFile().stem().string());
}
