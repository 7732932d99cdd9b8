#pragma once

#include "engine/frame/Frame.h"
#include "engine/platform/ServiceAnswer.h"

#include <map>

struct NotificationChannel
{
    std::string id, name, description;
    int importance = 3; // 0 none, 2 low, 3 default, 4 high
};

struct LocalNotification
{
    std::string title, text, smallIcon, largeIcon;
    std::string data; // handed back when the player opens the game by it
    std::chrono::system_clock::time_point time;
    std::string channel;
};

// Notes that the phone shows while the game is closed. Here they only wait in their list.
class NotificationPlatform : public Object
{
public:
    static NotificationPlatform& Current();

    bool HasPermission() const { return _hasPermission; }
    Task<ServiceAnswer> AskPermission(); // Refusal: the player said no
    void RegisterChannel(NotificationChannel channel);
    bool Schedule(int id, LocalNotification notification); // replaces a waiting one; false: no such channel
    void Cancel(int id) { _waiting.erase(id); }
    const std::map<int, LocalNotification>& GetWaiting() const { return _waiting; }

    const std::optional<std::string>& GetOpeningData() const { return _openingData; }
    void Open(int id); // as the player does, by a tap

    ServiceAnswer permission = ServiceAnswer::Success;
    int platformLevel = 33; // above 32 the player has to allow notes
    int framesToAnswer = 2;

private:
    std::map<std::string, NotificationChannel> _channels;
    std::map<int, LocalNotification> _waiting;
    std::optional<std::string> _openingData;
    bool _hasPermission = false;
};
