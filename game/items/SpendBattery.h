#pragma once

#include <string>

class AnalyticProvider;
class BatteriesSpawnHolder;
class Item;
struct IWindowHandler;

// Takes one battery of the stack for charging the thing. False: there is none, and the player is told.
bool SpendBattery(Item* batteries, const std::string& itemId, BatteriesSpawnHolder& batteriesSpawnHolder,
    AnalyticProvider& analyticProvider, IWindowHandler& windowHandler);
