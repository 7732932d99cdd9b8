#include "game/player/effects/HelpArrow.h"

#include "engine/scene/RegisterComponent.h"
#include "game/ui/shell/OutlineToggler.h"

REGISTER_COMPONENT(HelpArrow)

void HelpArrow::OnFrame()
{
    if (_target)
        GetTransform().LookAt(_target->GetPosition());
}

void HelpArrow::SetTarget(Transform* target)
{
    if (_outlineToggler)
        _outlineToggler->OutlineOff();
    _target = target;
    _outlineToggler = target == nullptr ? nullptr : static_cast<SceneObject*>(target)->Find<OutlineToggler>();
    if (_outlineToggler)
        _outlineToggler->OutlineOn();
    GetObject().SetActive(target != nullptr);
}

void HelpArrow::SetVisible(bool isVisible)
{
    if (visual)
        visual->SetActive(isVisible);
}
