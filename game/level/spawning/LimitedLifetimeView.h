#pragma once

#include "game/ui/framework/View.h"

// Goes back to its pool by itself, some seconds after it was taken out.
class LimitedLifetimeView : public View
{
public:
    void OnPop() override;

private:
    Routine PushLater();

    float lifeTime = 5;
    BOOST_DESCRIBE_CLASS(LimitedLifetimeView, (View), (), (), (lifeTime))
};
