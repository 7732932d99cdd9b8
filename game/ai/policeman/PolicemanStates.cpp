#include "game/ai/StateAiInstaller.h"

void StateAiInstaller::BindPolicemanStates() {}
