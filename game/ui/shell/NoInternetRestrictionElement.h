#pragma once

#include "engine/scene/Assets.h"
#include "engine/scene/Component.h"

#include <boost/describe.hpp>

class Image;
class Sprite;
class Text;

struct NoInternetrestrictionElementData : Asset
{
    std::string CaptionKey; // a term
    std::shared_ptr<Sprite> IconSprite;
};
BOOST_DESCRIBE_STRUCT(NoInternetrestrictionElementData, (), (CaptionKey, IconSprite))

// One of the things that don't work offline: its picture and its name.
class NoInternetRestrictionElement : public Component
{
public:
    void OnStart() override;

private:
    std::shared_ptr<NoInternetrestrictionElementData> _elementData;
    Ref<Text> _captionText;
    Ref<Image> _elementImg;
    BOOST_DESCRIBE_CLASS(NoInternetRestrictionElement, (), (), (), (_elementData, _captionText, _elementImg))
};
