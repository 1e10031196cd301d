#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "core/life/Trackable.h"
#include "support/text/LetterCase.h"

namespace OvrinNet {

/// What the backend has switched off for now, by names whose case doesn't count.
class DisabledServices final : public Trackable {
public:
    bool IsDisabled(std::string_view serviceName) const {
        return std::ranges::any_of(_services,
                                   [&](const auto& name) { return EqualsIgnoreCase(name, serviceName); });
    }

    void Set(std::vector<std::string> services) { _services = std::move(services); }

private:
    std::vector<std::string> _services;
};

}  // namespace OvrinNet
