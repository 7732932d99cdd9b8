/*
 * Switches a board of effects on when the player enters its volume and off at the exit. Both
 * events go through Show, which sets outline, grey scale and camera together and, when turning on,
 * also starts the drunk effect and the character's picture.
 */
#include "game/devtools/TestEffects.h"

#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Graphic.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/skins/RenderCharacterUi.h"
#include "game/skins/SkinsController.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/shell/OutlineTogglerText.h"
#include "game/ui/shell/widgets/ImageEffects.h"

REGISTER_COMPONENT(TestEffects)

void TestEffects::OnStart() { _camera->SetActive(false); }

void TestEffects::OnTriggerEnter(Collider& other)
{
    if (EntityExtensions::IsPlayer(other.GetObject()))
        Show(true);
}

void TestEffects::OnTriggerExit(Collider& other)
{
    if (EntityExtensions::IsPlayer(other.GetObject()))
        Show(false);
}

void TestEffects::Show(bool isOn)
{
    isOn ? _sign->OutlineOn() : _sign->OutlineOff();
    _picture->SetGrayScale(isOn);
    _camera->SetActive(isOn);
    if (!isOn)
        return;
    _view->ShowCamera(_camera->Find<Camera>());
    _camera->Find<DrunkEffect>()->StartDrunkIn();
    ShowCharacter();
}

Task<> TestEffects::ShowCharacter()
{
    // The character is kept after the first visit, so later ones skip the pool and only show it
    // again and renew its skin.
    if (!_character)
        _character = co_await _viewPool->PopAsync<RenderCharacterUi>("RenderCharacterUi");
    _character->ShowIn(*_characterView);
    // Awaited, so that the animation starts on the finished skin.
    co_await _character->CreateSkin(_skinsController->GetSelectedSkin(), {});
    _character->PlayAnim("Idle");
}
