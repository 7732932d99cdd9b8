/*
 * Dresses a model in the selected skin when the component starts, and again whenever
 * OnEquippedSkinUpdate is raised.
 */
#include "game/skins/ChosenSkin.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/constants/Layers.h"
#include "game/skins/SkinsController.h"

REGISTER_COMPONENT(ChosenSkin)

void ChosenSkin::OnStart()
{
    _skinsController->OnEquippedSkinUpdate.Add(this, [this] { Dress(); });
    Dress();
}

Task<> ChosenSkin::Dress()
{
    // Show may give null, and then no layer is set.
    if (ICharacterSkin* model = co_await _model.Show(_skinsController->GetSelectedSkin(), GetObject()))
        model->SetLayer(Layers::Default()); // the scene's camera sees him
}
