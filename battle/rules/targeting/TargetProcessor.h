#pragma once

#include <vector>

#include "battle/rules/targeting/TargetProcessorInput.h"
#include "battle/rules/targeting/TargetValue.h"

namespace Havrel {
class IDatabaseService;
}

namespace Havrel::Rules {

class TargetGraph;

/// Runs targeting graphs, in memory that it keeps. Every run first shuffles both teams, whether the graph
/// reads them or not: a seeded battle counts on those draws. Without a graph nothing is chosen.
class TargetProcessor {
public:
    explicit TargetProcessor(const IDatabaseService& database) noexcept : _database(database) {}

    Characters ProcessForCharacters(const TargetGraph* graph, const TargetProcessorInput& input,
                                    const TargetDraws& draws);
    std::vector<TilePtr> ProcessForTiles(const TargetGraph* graph, const TargetProcessorInput& input,
                                         const TargetDraws& draws);

    /// What the output node yields, until the next run; null for nothing.
    const TargetValue* Process(const TargetGraph* graph, const TargetProcessorInput& input,
                               const TargetDraws& draws);

private:
    void FillPorts(const TargetGraph& graph, const TargetProcessorInput& input, Random& random);

    const IDatabaseService& _database;
    std::vector<TargetValue> _slots;
};

}  // namespace Havrel::Rules
