/*
 * Builds small targeting graphs from JSON, casts an ability through each and reads off whom it
 * hit. A case gives the nodes and the clamp, GraphOf wraps them in the records of a battle against
 * three enemies, and a new Arena loads the result. The ability "mark" takes its targets from the
 * graph "tested", so the chosen enemies are those whose health is no longer full.
 */
#include <gmock/gmock.h>

#include "tests/battle/rules/kit/Arena.h"

namespace Havrel {
namespace {

/// The nodes end in the one with the id 1. The red hero faces a (red, 300 health, in front), b (green, 200)
/// and c (purple, 100).
std::string GraphOf(std::string_view nodes, int most) {
    // A link leaves by port 0 unless "$port" says otherwise. The patterns "front" and "green"
    // bring the ids 2 and 3, so a case can use both beside a last node with the id 1. The hit of
    // "mark" is only 1, too little to fell even c with its 100 health.
    return R"({
      "Patterns": { "link": { "$t": "NodeLink", "$port": 0, "nodeId": "{node}", "portIndex": "{port}" },
                    "of-all": { "$like": "first-node", "$port": 4 },
                    "front": { "$like": "of-all", "id": 2, "$t": "RowFilterData", "rows": [0] },
                    "green": { "$like": "of-all", "id": 3, "$t": "ColorFilterData", "colors": ["Green"] } },
      "CharacterData": [{ "$like": "fighter", "uid": "a", "$health": 300 }, { "$like": "fighter", "uid": "b", "$health": 200, "$color": "Green" },
                        { "$like": "fighter", "uid": "c", "$health": 100, "$color": "Purple" }],
      "BattleData": [{ "$like": "battle", "uid": "three", "phasesData": [{ "enemies": [{ "$like": "at", "$who": "a", "$column": 0 },
        { "$like": "at", "$who": "b", "$row": 1 }, { "$like": "at", "$who": "c", "$row": 1, "$column": 5 }] }] }],
      "AbilityData": [{ "$like": "once", "uid": "mark", "$effects": [{ "$like": "hit", "$at": "tested", "$n": 1 }] }],
      "TargetingAsset": [{ "uid": "tested", "targetsOpponents": true, "targetsMultiple": true, "nodes": [{ "$t": "InputNodeData", "id": -2 },
        { "$t": "OutputNodeData", "id": -1, "incommingLinks": [{ "$like": "link", "$node": 1 }], "clampValue": )" +
           std::to_string(most) + " }, " + std::string(nodes) + "] }] }";
}

TEST(Targeting, EachKindOfNodeChoosesWhomItSays) {
    const struct {
        const char* Nodes;
        const char* Chosen;
        // Becomes the clampValue of the output node. The last case leaves it at 0 and still gets
        // all three enemies, so 0 sets no limit. A sorter shows its effect only under a limit:
        // sorted by health with 1 allowed, c is left with its 100; inverted with 2 allowed, a and
        // b are left with 300 and 200.
        int Most = 0;
    } cases[] = {
        {R"({ "$like": "of-all", "$t": "RowFilterData", "rows": [1] })", "bc"},
        {R"({ "$like": "of-all", "$t": "ColorFilterData", "colors": ["Green"], "isInverted": true })", "ac"},
        {R"({ "$like": "of-all", "$t": "CharacterFilterData", "characters": ["c"] })", "c"},
        {R"({ "$like": "of-all", "$t": "CharacterStatFilterData", "stat": "Health", "operator": "greaterEqual", "value": 200, "isValueNormalized": false })",
         "ab"},
        {R"({ "$like": "of-all", "$t": "CharacterStatSorterData", "characterStat": "Health" })", "c", 1},
        {R"({ "$like": "of-all", "id": 2, "$t": "CharacterStatSorterData", "characterStat": "Health" },
            { "$t": "InvertSorterData", "id": 1, "incommingLinks": [{ "$like": "link", "$node": 2 }] })",
         "ab", 2},
        // What a filter rejects leaves by its second port.
        {R"({ "$like": "front" }, { "$t": "ShuffleSorterData", "id": 1, "incommingLinks": [{ "$like": "link", "$node": 2, "$port": 1 }] })",
         "bc"},
        {R"({ "$like": "front" }, { "$like": "green" },
            { "$t": "CombineOperatorData", "id": 1, "incommingLinks": [{ "$like": "link", "$node": 2 }, { "$like": "link", "$node": 3 }] })",
         "ab"},
        {R"({ "$like": "front" }, { "$like": "green" }, { "$t": "CountConditionOperatorData", "id": 1, "comparison": "greater", "count": 1,
            "incommingLinks": [{ "$like": "link", "$node": 2 }, { "$like": "link", "$node": 2 }, { "$like": "link", "$node": 3 }] })",
         "b"},
        // Lists of characters are nothing that it could take away.
        {R"({ "$like": "front" }, { "$t": "ExceptOperatorData", "id": 1,
            "incommingLinks": [{ "$like": "link", "$node": -2, "$port": 4 }, { "$like": "link", "$node": 2 }] })",
         "abc"},
    };
    // Each case needs an arena of its own, as the graph is read when the arena is made and the
    // damage of one case would count as a choice in the next.
    for (const auto& each : cases) {
        Arena arena(GraphOf(each.Nodes, each.Most));
        arena.Start("three");
        arena.Cast(arena.Hero(), "mark");
        std::string chosen;
        // The uids are joined in the order of the team and not in that of the graph, so the
        // expected text tells who was chosen but not who came first.
        for (const auto* const enemy : arena.Model().EnemyTeam.All())
            chosen += enemy->Health().IsFull() ? "" : enemy->Uid();
        EXPECT_EQ(chosen, each.Chosen) << each.Nodes;
        // A graph that hits the right enemies but draws a warning on the way fails as well.
        EXPECT_THAT(arena.Complaints(), testing::IsEmpty()) << each.Nodes;
    }
}

}  // namespace
}  // namespace Havrel
