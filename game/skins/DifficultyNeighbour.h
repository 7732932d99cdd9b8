#pragma once

#include "game/core/assets/AssetCatalogProvider.h"
#include "game/skins/ModelStage.h"
#include "game/skins/Skin.h"

// One model in a chosen skin, live, for menu windows:
//     _neighbour = co_await _viewPool.PopAsync<DifficultyNeighbour>("DifficultyNeighbour");
//     _neighbour->ShowIn(*picture); // a RawImage
//     co_await _neighbour->CreateSkin(skin);
//     _neighbour->PlayAnim("Idle"); // or "Run", "Catch", "Insane"
// Given back by Push.Raise(), it gives its model back.
class DifficultyNeighbour : public ModelStage
{
public:
    Task<> CreateSkin(std::shared_ptr<Skin> skin); // the last wish counts
    void PlayAnim(const std::string& trigger);
    void PushSkin() { _neighbour.Clear(); } // leaves the stage empty
    SceneObject& NeighbourRoot() const { return *neighbourRoot; }
    std::shared_ptr<Skin> CurrentSkin() const; // null: none
    void OnPush() override;

private:
    Ref<SceneObject> neighbourRoot;
    ModelPlace _neighbour{this};
    BOOST_DESCRIBE_CLASS(DifficultyNeighbour, (ModelStage), (), (), (neighbourRoot))
};
