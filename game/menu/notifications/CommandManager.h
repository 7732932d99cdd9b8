#pragma once

#include "game/core/events/Publisher.h"
#include "game/menu/notifications/NotificationsConfig.h"

struct IWindowHandler;

struct ICommand
{
    virtual ~ICommand() = default;
    virtual std::string Name() const = 0;
    virtual void Execute(const std::vector<std::string>& arguments) = 0;
};

// Runs what notifications ask for. What there isn't, or has wrong arguments, is logged and left out.
class CommandManager : public Object
{
public:
    explicit CommandManager(std::vector<ICommand*> commands);
    void ExecuteCommand(const Command& command);

private:
    std::map<std::string, ICommand*> _commands;
};

// Opens the window that its first argument names, if a notification may.
class OpenWindowCommand : public Implements<ICommand>
{
public:
    explicit OpenWindowCommand(IWindowHandler& windowHandler)
        : _windowHandler(windowHandler)
    {
    }
    std::string Name() const override { return "OpenWindow"; }
    void Execute(const std::vector<std::string>& arguments) override;

private:
    IWindowHandler& _windowHandler;
};

// The tap itself has opened the game.
class StartGameCommand : public Implements<ICommand>
{
public:
    std::string Name() const override { return "StartGame"; }
    void Execute(const std::vector<std::string>&) override {}
};

struct IPushNotifyShowOfferEvent : IEvent<IPushNotifyShowOfferEvent>
{
};

class ShowOfferCommand : public Implements<IPublisher<IPushNotifyShowOfferEvent>, ICommand>
{
public:
    std::string Name() const override { return "ShowSpecialOffer"; }
    void Execute(const std::vector<std::string>&) override { Event1(); }
};
