/*
 * Builds a bar of pooled cells and lights as many as there is health; Init waits for each cell in
 * turn, so a second call adds only those still missing.
 */
#include "game/levels/space/ship/PlayerHealthBar.h"

#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(PlayerHealthFrameView)
REGISTER_COMPONENT(PlayerHealthBarView)

Task<> PlayerHealthBarView::Init(int health)
{
    while (int(_frames.size()) < health)
    {
        auto* frame
            = co_await _viewPool->PopAsync<PlayerHealthFrameView>("PlayerSpaceShipHealthFrameView", &GetTransform());
        frame->UpdateView(true);
        _frames.emplace_back(frame);
    }
}

void PlayerHealthBarView::UpdateHealth(int health)
{
    // With 5 cells and a health of 3, cells 0 to 2 are lit and 3 and 4 dim; 0 or less dims all.
    for (std::size_t i = 0; i < _frames.size(); ++i)
        _frames[i]->UpdateView(int(i) < health);
}
