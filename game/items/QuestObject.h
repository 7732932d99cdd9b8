#pragma once

#include "engine/scene/Component.h"

enum class QuestObjectType
{
    Other = 0,
    Box = 1,
    HayBale = 2,
    CowDung = 3,
    GreenCrystal = 4,
    GiftBox = 5,
    CodePhone = 6,
    Rovere = 7,
    RidazizuNote = 8,
    FactoryBottles = 9
};
BOOST_DESCRIBE_ENUM(QuestObjectType, Other, Box, HayBale, CowDung, GreenCrystal, GiftBox, CodePhone, Rovere,
    RidazizuNote, FactoryBottles)

// Marks what its object is for quests.
class QuestObject : public Component
{
public:
    ::QuestObjectType QuestObjectType = ::QuestObjectType::Other;
    BOOST_DESCRIBE_CLASS(QuestObject, (), (QuestObjectType), (), ())
};
