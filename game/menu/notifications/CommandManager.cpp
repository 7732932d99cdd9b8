/*
 * Finds the command that a notification names and runs it with its arguments.
 */
#include "game/menu/notifications/CommandManager.h"

#include "game/ui/framework/IWindowHandler.h"

CommandManager::CommandManager(std::vector<ICommand*> commands)
{
    // emplace keeps the first entry and reports false for a repeated name, so a clash stops
    // construction.
    for (ICommand* each : commands)
        if (!_commands.emplace(each->Name(), each).second)
            throw std::invalid_argument("two commands of the name " + each->Name());
}

void CommandManager::ExecuteCommand(const Command& command)
{
    const auto found = _commands.find(command.name);
    if (found == _commands.end())
        return Log::Error(
            "Command " + command.name + " cannot be executed. Reason: absence of command processor in Command manager");
    // Only invalid_argument is caught; other exceptions reach the caller.
    try
    {
        found->second->Execute(command.arguments);
    }
    catch (const std::invalid_argument& error)
    {
        Log::Error(error.what());
    }
}

void OpenWindowCommand::Execute(const std::vector<std::string>& arguments)
{
    // A missing argument and an unknown window name both end as an empty optional.
    const auto window = arguments.empty() ? std::nullopt : ParseNotificationWindow(arguments.front());
    if (!window)
        throw std::invalid_argument("Command " + Name() + ": wrong argument(s).");
    _windowHandler.OpenWindow(*window);
}
