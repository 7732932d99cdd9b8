#pragma once

#include "engine/scene/Component.h"

class AnalyticProvider;
class GlobalDataHolder;

namespace GameScripts
{
    // Counts the launches of the game and the time it runs. The main menu brings it along, where launches are heard; it
    // stays for the rest of the run.
    class Analytics : public Component
    {
    public:
        void OnWake() override;
        void OnStart() override;
        void OnFrame() override;

        static float PlayTime; // seconds, pauses included
        static void SetTimeSpawn(); // the player has come into a level
        static double GetElapsedTimeFromSpawn(); // seconds

    private:
        Service<AnalyticProvider> _analyticProvider{this};
        Service<GlobalDataHolder> _globalDataHolder{this};
    };
}
