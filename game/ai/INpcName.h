#pragma once

#include <string>

class BillboardTextView;
class Transform;
struct Vector3;

// A character that may have its name floating above it.
struct INpcName
{
    virtual ~INpcName() = default;
    virtual void SetBillboardText(BillboardTextView* view) = 0; // it gives the view back when it goes itself
    virtual ::Transform& Transform() const = 0;
    virtual const std::string& NpcNameKey() const = 0; // a term
    virtual Vector3 SpawnPosition() const = 0; // of the name, from the character
    virtual bool ShowName() const = 0;
};
