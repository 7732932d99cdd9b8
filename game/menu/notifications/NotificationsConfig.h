#pragma once

#include "engine/base/Records.h"

// What a tapped note or a message from outside asks the game to do: CommandManager knows what there is.
struct Command
{
    std::string name;
    std::vector<std::string> arguments;
    bool operator==(const Command&) const = default;
};
BOOST_DESCRIBE_STRUCT(Command, (), (name, arguments))

// When a note is put on its way.
enum class NotificationSchedulePlace
{
    MainMenu = 0,
    Pause = 1, // while the game is put aside
    RandomGiftTimer = 2
};
BOOST_DESCRIBE_ENUM(NotificationSchedulePlace, MainMenu, Pause, RandomGiftTimer)

struct Notification
{
    struct Content
    {
        std::string title, description; // terms
        bool operator==(const Content&) const = default;
    };
    bool enabled = false;
    int ID = 0;
    std::string delay; // "1d 2h 30m"
    std::string exactTime; // "18:30", on the day that the delay reaches; may be empty
    NotificationSchedulePlace notificationPlace = NotificationSchedulePlace::MainMenu;
    Command command;
    std::vector<Content> contents; // one of them is shown
    bool operator==(const Notification&) const = default;
};
BOOST_DESCRIBE_STRUCT(Notification::Content, (), (title, description))
BOOST_DESCRIBE_STRUCT(Notification, (), (enabled, ID, delay, exactTime, notificationPlace, command, contents))

// Remote configuration of the notes that the phone shows while the game is closed.
struct NotificationsConfig
{
    bool correctParseMarker = false;
    std::string allowedTimeSpanStart = "10:00", allowedTimeSpanEnd = "22:00"; // of the day
    std::vector<Notification> notifications;
    bool operator==(const NotificationsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(
    NotificationsConfig, (), (correctParseMarker, allowedTimeSpanStart, allowedTimeSpanEnd, notifications))
