#include "game/services/analytics/Analytics.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/SceneManager.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/services/analytics/DesignEvents.h"

using GameScripts::Analytics;

REGISTER_COMPONENT(Analytics)

static double _settedTimeSpan = 0; // on the real clock

float Analytics::PlayTime = 0;

void Analytics::OnWake()
{
    SceneManager& scenes = SceneManager::Current();
    if (scenes.GetKept().Find<Analytics>() != nullptr) // from an earlier visit
        return GetObject().Destroy();
    scenes.Keep(GetObject());
}

void Analytics::OnStart()
{
    const int launches = ++_globalDataHolder->Data().gameLaunchCount;
    _analyticProvider->GetEvent<ILaunchGameDesignAe>().Publish(SubEventId::Game, SubEventId::All);
    if (launches == 1)
        _analyticProvider->GetEvent<ILaunchGameDesignAe>().Publish(SubEventId::Game, SubEventId::First);
}

void Analytics::OnFrame() { PlayTime += float(FrameLoop::Current().GetClock().realStep); }

void Analytics::SetTimeSpawn() { _settedTimeSpan = FrameLoop::Current().GetClock().realTime; }

double Analytics::GetElapsedTimeFromSpawn() { return FrameLoop::Current().GetClock().realTime - _settedTimeSpan; }
