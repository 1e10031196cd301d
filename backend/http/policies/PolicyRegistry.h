#pragma once

#include <map>

#include "backend/http/policies/Policy.h"

namespace OvrinNet {

/// The policies of routes and of single commands. The empty command stands for the whole route.
class PolicyRegistry final : public Trackable {
public:
    /// False when there is one already.
    bool TryAddPolicy(const Route& route, std::string command, Policy policy);
    /// An empty policy exempts from those further up.
    void SetPolicy(const Route& route, std::string command, Policy policy);
    const Policy* TryGetPolicy(const Route& route, std::string command = {}) const;

    /// Has the new policy run around the present one, or within it. False when there is none.
    bool TryWrapPolicy(const Route& route, std::string command, Policy outerPolicy);
    bool TryExtendPolicy(const Route& route, std::string command, Policy innerPolicy);

    /// The command's own policy, else its route's, else that of the nearest route above.
    const Policy* Find(const Route& route, std::string command) const;

private:
    std::map<std::pair<const Route*, std::string>, Policy> _policies;
};

}  // namespace OvrinNet
