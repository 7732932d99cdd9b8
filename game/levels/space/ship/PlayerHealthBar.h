#pragma once

#include "engine/ui/Graphic.h"
#include "game/ui/framework/View.h"

class ViewPool;

// One cell of a bar, lit or dim.
class PlayerHealthFrameView : public View
{
public:
    void UpdateView(bool isActive) { image->SetColor(isActive ? activeColor : disableColor); }

private:
    Ref<Image> image;
    Color activeColor, disableColor;
    BOOST_DESCRIBE_CLASS(PlayerHealthFrameView, (View), (), (), (image, activeColor, disableColor))
};

// The ship's health in a top bar: a cell for each point that it starts with.
class PlayerHealthBarView : public Component
{
public:
    Task<> Init(int health);
    void UpdateHealth(int health); // lights the first ones; more than there are: all

private:
    std::vector<Ref<PlayerHealthFrameView>> _frames;
    Service<ViewPool> _viewPool{this};
};
