/*
 * The grid is tested without the rest of the inventory, with bare residents on a few cells. The
 * first test records which triggers of a chain are asked and what the chain answers, the second
 * follows one resident through moving and ending, and the third covers the arithmetic of
 * coordinates.
 */
#include "game/inventory/Map.h"

#include <gtest/gtest.h>

namespace
{
    struct Piece : Resident
    {
        using Resident::Resident;
    };

    struct Link : Trigger
    {
        Link(std::string& calls, char name, bool answer)
            : calls(calls)
            , name(name)
            , answer(answer)
        {
        }
        // The comma notes the name first and then returns the answer, so the text shows the order
        // of the calls.
        bool Call(Resident&, Resident&) override { return calls += name, answer; }
        std::string& calls;
        char name;
        bool answer;
    };

    TEST(Map, AChainAsksUntilTheAnswerIsClear)
    {
        std::string calls;
        Link yes(calls, 'y', true), no(calls, 'n', false), last(calls, 'l', true);
        // After "|" the next link is asked only if the answer so far is no, after "&" only if it
        // is yes. In "yes & no | last" all three are asked: y, then n, then l. An empty chain
        // agrees, and a link joined to a finished chain is asked after it, hence "nnl".
        const struct
        {
            TriggerChain chain;
            std::string calls;
            bool answer;
        } cases[]{{{}, "", true}, {yes | no, "y", true}, {no | yes | last, "ny", true}, {no | no, "nn", false},
            {no & yes, "n", false}, {yes & no, "yn", false}, {yes & no | last, "ynl", true},
            {last | (no | no), "nnl", true}};
        for (const auto& each : cases)
        {
            Map map;
            map.AddOrUpdateCell(std::make_unique<Cell>(Coord{1, 10}));
            Piece owner(map, each.chain), invader(map, {});
            map.Insert(owner, {1, 10});
            // Only calls made by the question below may count.
            calls.clear();
            EXPECT_EQ(map[owner.Coord()].CallTriggers(invader), each.answer) << each.calls;
            EXPECT_EQ(calls, each.calls);
        }
    }

    TEST(Map, WhoMovesLeavesHisCellAndWhoEndsLeavesTheGrid)
    {
        Map map;
        for (int x = 0; x < 2; ++x)
            map.AddOrUpdateCell(std::make_unique<Cell>(Coord{x, 10}));
        Piece piece(map, {}), other(map, {});
        std::string moves;
        piece.MoveFromEvent.Add(&piece,
            [&](Coord from, Coord to)
            {
                moves += (from == Coord::Default ? "off" : from.ToText()) + " "
                    + (to == Coord::Default ? "off" : to.ToText()) + ";";
            });
        EXPECT_TRUE(map.MoveTo(piece, {0, 10}));
        EXPECT_TRUE(map.MoveTo(piece, {1, 10}));
        // A move within the grid is two events, first out of the old cell and then into the new
        // one.
        EXPECT_EQ(moves, "off :[0,10];:[0,10] off;off :[1,10];");
        EXPECT_THROW(map.Insert(other, {1, 10}), std::logic_error) << "taken";
        EXPECT_THROW(map.MoveTo(other, {2, 10}), std::out_of_range) << "no such cell";
        int ends = 0;
        // Adds 1 if the piece still knows its cell when the event comes, otherwise 100. A sum of 1
        // after two calls thus proves the order and that the second Dispose is silent.
        piece.DestroyEvent.Add(&piece, [&] { ends += piece.Coord() == Coord{1, 10} ? 1 : 100; });
        piece.Dispose();
        piece.Dispose();
        EXPECT_EQ(ends, 1);
        EXPECT_EQ((map[{1, 10}].Resident()), nullptr);
        EXPECT_EQ(piece.Coord(), Coord::Default);
    }

    TEST(Map, CoordsKnowTheirNeighbours)
    {
        const Coord place{3, 20};
        EXPECT_EQ(place.ToText(), ":[3,20]");
        EXPECT_TRUE(place.IsRidazizu(Coord::Ridazizu(place, 1)));
        EXPECT_FALSE(place.IsRidazizu(Coord::DiagonalRidazizu(place, 1)));
        EXPECT_FALSE(place.IsRidazizu(place));
        // Directions run from 0 to 3.
        EXPECT_THROW(Coord::Ridazizu(place, 4), std::out_of_range);
        EXPECT_EQ((Coord{2, 3}.GetHash()), 793);
        EXPECT_EQ(Coord::Default + Coord::Default, Coord::Zero) << "it wraps";
    }
}
