/*
 * Records which boot steps wait for which names and which step makes each name available, then
 * wires them up for a `Bootstrapper` or writes them out as a drawing. The two sides meet only in
 * `Validate`, `Build` and the drawing, so a name may be awaited before its fulfiller is added.
 * `Build` validates before it touches a step; the drawing doesn't validate and leaves out names
 * that have no fulfiller.
 */
#include "runtime-kit/boot/BootGraph.h"

#include <algorithm>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <ranges>

#include "core/errors/Errors.h"
#include "runtime-kit/boot/Bootstrapper.h"

namespace Brannoc {

void BootGraph::AddStep(std::shared_ptr<BootStep> step) { _steps.push_back(std::move(step)); }

void BootGraph::AddFulfiller(BootStep& step, std::string dependency) {
    _dependencyFulfillers.Add(std::move(dependency), &step);
}

void BootGraph::AddDependency(BootStep& step, std::string dependency) {
    if (step.Parent()) {
        throw InvalidOperationException(
            fmt::format("'{}' starts when its group '{}' says so: only the group can wait.", step.Name(),
                        step.Parent()->Name()));
    }
    _stepDependencies.GetOrAdd(&step).Add(std::move(dependency));
}

void BootGraph::Validate() const {
    std::vector<std::string_view> path;
    for (const auto& [step, dependencies] : _stepDependencies)
        Validate(step, path);
}

void BootGraph::Validate(const BootStep* step, std::vector<std::string_view>& path) const {
    const auto* dependencies = _stepDependencies.Find(step);
    if (!dependencies) return;
    for (const std::string& dependency : *dependencies) {
        // `path` holds the names followed so far, not the steps. If A waits for "b" from B, and B
        // for "a" from A, the path from A grows to b, a and then meets b again. The message lists
        // it from the back: a -> b.
        if (std::ranges::find(path, dependency) != path.end()) {
            throw InvalidOperationException(fmt::format("Circular boot dependency detected:\n{}",
                                                        fmt::join(path.rbegin(), path.rend(), " -> ")));
        }
        path.push_back(dependency);
        BootStep* const* fulfiller = _dependencyFulfillers.Find(dependency);
        if (!fulfiller) {
            throw InvalidOperationException(fmt::format("Dependency '{}' has no fulfillers", dependency));
        }
        // A step in a group has to wait for what its group waits for.
        for (const BootStep* needed = *fulfiller; needed; needed = needed->Parent())
            Validate(needed, path);
        // Taken off again so that only a name on the same chain counts as a circle. Two steps may
        // well wait for the same name.
        path.pop_back();
    }
}

std::shared_ptr<Bootstrapper> BootGraph::Build(int maxConcurrentSteps) const {
    if (_steps.empty()) throw InvalidOperationException("There are no boot steps.");
    if (maxConcurrentSteps < 1) throw ArgumentOutOfRangeException("maxConcurrentSteps");
    Validate();

    // Each step's dependents hear of its completion in the order in which they were declared, and among them,
    // at the step's own place, the bootstrapper.
    auto bootstrapper = std::make_shared<Bootstrapper>(maxConcurrentSteps);
    for (const auto& [step, dependencies] : _stepDependencies) {
        // `Validate` has made sure that every name has a fulfiller. A step that fulfils two of the
        // names stands in this list twice.
        std::vector<BootStep*> fulfillers;
        for (const std::string& dependency : dependencies)
            fulfillers.push_back(_dependencyFulfillers[dependency]);
        step->SetupDependencies(std::move(fulfillers));
        bootstrapper->RegisterStep(step->shared_from_this());
    }
    for (const auto& step : _steps) {
        // Those with dependencies are registered already, so this adds just the rest, after them.
        if (!_stepDependencies.Contains(step.get())) bootstrapper->RegisterStep(step);
    }
    return bootstrapper;
}

std::string BootGraph::ToWolframGraphFormula() const {
    std::vector<std::string> edges;
    const auto addEdge = [&](std::string_view origin, const BootStep& destination) {
        edges.push_back(fmt::format("{} -> {}", origin, destination.Name()));
    };
    for (const auto& [step, dependencies] : _stepDependencies) {
        for (const std::string& dependency : dependencies) {
            if (BootStep* const* fulfiller = _dependencyFulfillers.Find(dependency))
                addEdge((*fulfiller)->Name(), *step);
        }
    }
    OrderedSet<const BootStep*> fulfillers;
    for (const auto& [dependency, step] : _dependencyFulfillers) {
        fulfillers.Add(step);
        // Such a step already has its edges from the loop above. One that waits for nothing is
        // tied to the step before it on the critical path, or else to the start.
        if (_stepDependencies.Contains(step)) continue;
        const BootStep* previous = step->PreviousOnCriticalPath();
        addEdge(previous ? std::string_view(previous->Name()) : "BootstrapStart", *step);
    }
    // Steps that neither wait nor fulfil anything would otherwise be missing from the drawing.
    for (const auto& step : _steps) {
        if (!_stepDependencies.Contains(step.get()) && !fulfillers.Contains(step.get()))
            addEdge("BootstrapStart", *step);
    }
    // Doubled braces come out as single ones. `{{{}}}` is a literal pair around the joined edges,
    // as in {A -> B, B -> C}.
    return fmt::format(
        "vf[{{xc_, yc_}}, name_, {{w_, h_}}] := Style[Text[name,{{xc, yc}}], Black, 14, Background -> "
        "LightGreen]; "
        "GraphContent := {{{}}}; Graph[GraphContent, VertexShapeFunction -> vf, GraphLayout -> "
        "\"LayeredDigraphEmbedding\", ImageSize -> {{5000,1200}}]",
        fmt::join(edges, ", "));
}

}  // namespace Brannoc
