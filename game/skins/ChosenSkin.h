#pragma once

#include "game/skins/ModelStage.h"

class SkinsController;

// A place in a scene where the Ridazizu stands as he looks now.
class ChosenSkin : public Component
{
public:
    void OnStart() override;

private:
    Task<> Dress();
    ModelPlace _model{this};
    Service<SkinsController> _skinsController{this};
    BOOST_DESCRIBE_CLASS(ChosenSkin, (), (), (), ())
};
