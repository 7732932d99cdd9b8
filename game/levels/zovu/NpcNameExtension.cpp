/*
 * Fetches a name label from the pool, fills it in and hands it to its character, who must return
 * it.
 */
#include "game/levels/zovu/NpcNameExtension.h"

#include "game/ai/BillboardTextView.h"
#include "game/core/constants/Layers.h"
#include "game/ui/framework/ViewPool.h"

Task<> INpcNameExtension::SpawnBillboard(
    Ref<INpcName> npc, ViewPool& viewPool, Ref<Transform> lookTarget, Ref<Transform> root)
{
    if (!npc->ShowName())
        co_return;
    auto* view
        = co_await viewPool.PopAsync<BillboardTextView>("BillboardTextView", root ? root.Get() : &npc->Transform());
    // The character may be gone after the wait; nobody else would then give the label back.
    if (!npc)
    {
        view->Push.Raise();
        co_return;
    }
    view->SetTarget(lookTarget.Get());
    view->SetTerm(npc->NpcNameKey());
    view->SetPosition(npc->SpawnPosition());
    view->GetObject().SetLayer(Layers::BillboardText(), true);
    npc->SetBillboardText(view);
}
