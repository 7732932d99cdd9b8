/*
 * A record holder that answers true to BlockSave and, when the game progress is reset, clears the
 * quest reminder flag alone; isGameplayLoaded and lastLoadingBack keep their values through a
 * reset.
 */
#pragma once

#include "game/core/events/ResetGameProgressEvent.h"
#include "game/data/DataHolder.h"

// Flags that live only while the application runs.
struct SessionData
{
    bool questReminderPopupDisabled = false;
    bool isGameplayLoaded = false;
    std::optional<std::string> lastLoadingBack;
    bool operator==(const SessionData&) const = default;
};
BOOST_DESCRIBE_STRUCT(SessionData, (), (questReminderPopupDisabled, isGameplayLoaded, lastLoadingBack))

class SessionDataHolder : public Extends<DataHolder<SessionData>, IResetGameProgressEvent>
{
public:
    using Extends::Extends;
    void OnEvent(EventTag<IResetGameProgressEvent>) override { Data().questReminderPopupDisabled = false; }

protected:
    bool BlockSave() const override { return true; }
};
