/*
 * Keeps policies in a map keyed by the route's address and the command, and looks them up from the
 * particular to the general. Wrapping and extending take the policy at exactly that key, join it
 * with the new one and put the result in its place. As the address is the key, an equal copy of a
 * route finds nothing.
 */
#include "backend/http/policies/PolicyRegistry.h"

namespace OvrinNet {
namespace {

// Joins two policies by giving the outer one a continuation that runs the inner, which in turn
// gets the real `send`. An outer policy that sends three times runs the inner one three times.
Policy Wrap(Policy outer, Policy inner) {
    return [outer, inner](RequestInstruction instruction, CancellationToken token, PolicyContinuation send) {
        return outer(std::move(instruction), std::move(token),
                     [inner, send](RequestInstruction passed, CancellationToken passedToken) {
                         return inner(std::move(passed), std::move(passedToken), send);
                     });
    };
}

}  // namespace

bool PolicyRegistry::TryAddPolicy(const Route& route, std::string command, Policy policy) {
    ThrowIfNull(policy, "policy");
    return _policies.try_emplace({&route, std::move(command)}, std::move(policy)).second;
}

void PolicyRegistry::SetPolicy(const Route& route, std::string command, Policy policy) {
    _policies[{&route, std::move(command)}] = std::move(policy);
}

const Policy* PolicyRegistry::TryGetPolicy(const Route& route, std::string command) const {
    const auto found = _policies.find({&route, std::move(command)});
    return found == _policies.end() ? nullptr : &found->second;
}

bool PolicyRegistry::TryWrapPolicy(const Route& route, std::string command, Policy outerPolicy) {
    ThrowIfNull(outerPolicy, "outerPolicy");
    const Policy* present = TryGetPolicy(route, command);
    if (!present || !*present) return false;
    // `Wrap` has its own copy of the present policy before `SetPolicy` overwrites the entry.
    SetPolicy(route, std::move(command), Wrap(std::move(outerPolicy), *present));
    return true;
}

bool PolicyRegistry::TryExtendPolicy(const Route& route, std::string command, Policy innerPolicy) {
    ThrowIfNull(innerPolicy, "innerPolicy");
    const Policy* present = TryGetPolicy(route, command);
    if (!present || !*present) return false;
    SetPolicy(route, std::move(command), Wrap(*present, std::move(innerPolicy)));
    return true;
}

const Policy* PolicyRegistry::Find(const Route& route, std::string command) const {
    const Policy* policy = TryGetPolicy(route, std::move(command));
    // The walk starts at the route itself, now with the empty command. An empty policy is still a
    // found entry, so it ends the walk and hides those above.
    for (const Route* above = &route; above && !policy; above = above->Parent())
        policy = TryGetPolicy(*above);
    return policy;
}

}  // namespace OvrinNet
