#pragma once

#include "game/ui/framework/View.h"

class Image;

// Below a strip of pages, one for each: the selected page's is lit.
class ShopPageDot : public View
{
public:
    void Highlight(bool isSelected);

private:
    Ref<Image> _imgDefault, _imgSelected;
    BOOST_DESCRIBE_CLASS(ShopPageDot, (View), (), (), (_imgDefault, _imgSelected))
};
