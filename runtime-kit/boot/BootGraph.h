#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "support/collections/OrderedDictionary.h"
#include "support/collections/OrderedSet.h"

namespace Brannoc {

class BootStep;
class Bootstrapper;

/// The steps of a start-up, and what each one waits for and makes available. `Bootstrapper::Builder` fills
/// it.
class BootGraph {
public:
    /// Fails when a step waits for something that no step makes available, or in the end for itself.
    void Validate() const;

    /// What runs the steps, at most so many at a time. A graph is built once.
    std::shared_ptr<Bootstrapper> Build(int maxConcurrentSteps = 100) const;

    /// The graph as a drawing, written in the Wolfram Language.
    std::string ToWolframGraphFormula() const;

protected:
    void AddStep(std::shared_ptr<BootStep> step);
    void AddFulfiller(BootStep& step, std::string dependency);
    void AddDependency(BootStep& step, std::string dependency);

private:
    void Validate(const BootStep* step, std::vector<std::string_view>& path) const;

    std::vector<std::shared_ptr<BootStep>> _steps;
    OrderedDictionary<BootStep*, OrderedSet<std::string>> _stepDependencies;
    OrderedDictionary<std::string, BootStep*> _dependencyFulfillers;
};

}  // namespace Brannoc
