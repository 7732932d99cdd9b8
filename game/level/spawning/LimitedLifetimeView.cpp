#include "game/level/spawning/LimitedLifetimeView.h"

REGISTER_COMPONENT(LimitedLifetimeView)

void LimitedLifetimeView::OnPop()
{
    View::OnPop();
    StartRoutine(PushLater());
}

Routine LimitedLifetimeView::PushLater()
{
    co_await Seconds(lifeTime);
    Push.Raise();
}
