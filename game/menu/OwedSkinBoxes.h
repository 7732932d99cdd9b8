#pragma once

#include "game/data/DataHolder.h"

class SkinboxOpenController;
struct IWindowHandler;

// Skin boxes that the player has won and not opened yet.
struct OwedSkinBoxesData
{
    int count = 0;
    bool operator==(const OwedSkinBoxesData&) const = default;
};
BOOST_DESCRIBE_STRUCT(OwedSkinBoxesData, (), (count))

// Gives them: they are written down first and opened afterwards, one after another. Where nobody can open boxes, they
// wait; the menu opens what is left.
class OwedSkinBoxes : public Object
{
public:
    OwedSkinBoxes(DataHolder<OwedSkinBoxesData>& dataHolder, IWindowHandler& windowHandler,
        SkinboxOpenController* skinboxOpenController);
    void Owe(int count) { _dataHolder.Data().count += std::max(count, 0); }
    Task<> OpenAll(); // done when the last one's window has closed

private:
    DataHolder<OwedSkinBoxesData>& _dataHolder;
    IWindowHandler& _windowHandler;
    SkinboxOpenController* _skinboxOpenController;
    bool _isOpening = false;
};
