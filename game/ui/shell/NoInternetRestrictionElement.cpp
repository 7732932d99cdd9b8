/*
 * Fills a caption and a picture once, at start, from the asset in _elementData, which must be set
 * because OnStart dereferences it unchecked.
 */
#include "game/ui/shell/NoInternetRestrictionElement.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"

REGISTER_ASSET(NoInternetrestrictionElementData, "settings/offline")
REGISTER_COMPONENT(NoInternetRestrictionElement)

void NoInternetRestrictionElement::OnStart()
{
    _captionText->SetTerm(_elementData->CaptionKey);
    _elementImg->SetSprite(_elementData->IconSprite);
}
