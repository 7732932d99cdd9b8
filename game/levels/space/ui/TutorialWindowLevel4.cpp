/*
 * Registers the tutorial's view and turns its button's click into an event.
 */
#include "game/levels/space/ui/TutorialWindowLevel4.h"

#include "game/core/pause/TimeManager.h"

REGISTER_COMPONENT(TutorialWindowLevel4View)

Task<> TutorialWindowLevel4View::Initialize()
{
    OnClick(okButton, [this] { Event1(); });
    co_return;
}
