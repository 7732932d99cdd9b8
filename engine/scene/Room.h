#pragma once

#include "engine/base/Records.h"

// Walls, floor and ceiling round an object, in scene files and templates:
//
//     {"name": "Kitchen", "position": [3, 0, 2], "room": {"size": [6, 3, 5], "walls": "Tiles", "floor": "Parquet",
//      "openings": [{"wall": "South", "at": -1}, {"wall": "East", "at": 0.5, "size": [1.4, 1.2], "sill": 0.9}]}}
//
// The object stands in the middle of the floor. The size includes half of each wall (0.1 m) and the ceiling with the
// floor above, so that rooms stand side by side and on top of each other without a gap. A doorway for our doors is
// 1.5 m wide and 2.2 m high; who walks keeps 0.4 m off its sides.
struct Room
{
    enum class Wall
    {
        North,
        East,
        South,
        West
    };
    BOOST_DESCRIBE_NESTED_ENUM(Wall, North, East, South, West)
    struct Opening
    {
        Wall wall = Wall::South;
        float at = 0; // from the middle of the wall, to the east or the north
        Vector2 size{1.5f, 2.2f};
        float sill = 0;
    };
    struct Hole // in floor or ceiling, for stairs and lifts
    {
        Vector2 at, size; // from the middle, along x and z; nothing: no hole
    };
    Vector3 size{4, 3, 4};
    std::string walls = "Plaster", floor = "Planks", ceiling = "Plaster"; // materials; "": there is none
    std::string north, east, south, west; // of one wall, in place of the others'; "-": there is none
    std::string skirting; // along the floor; "": there is none
    std::vector<Opening> openings;
    Hole floorHole, ceilingHole;

    std::string WriteObjects() const; // the list of its parts, as a scene file has it
};
BOOST_DESCRIBE_STRUCT(Room::Opening, (), (wall, at, size, sill))
BOOST_DESCRIBE_STRUCT(Room::Hole, (), (at, size))
BOOST_DESCRIBE_STRUCT(
    Room, (), (size, walls, floor, ceiling, north, east, south, west, skirting, openings, floorHole, ceilingHole))
