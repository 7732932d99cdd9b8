#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Text.h"

// A green line around the words beside it, at a guide's wish: a sign in the world, or a label.
class OutlineTogglerText : public Component
{
public:
    void OutlineOn();
    void OutlineOff();

private:
    Text* FindText() const; // null, with a line in the log: there is none

    std::shared_ptr<Material> _sharedMat; // its own, while the line is there
    Color _tintColor;
    bool _isOn = false;
    BOOST_DESCRIBE_CLASS(OutlineTogglerText, (), (), (), ())
};
