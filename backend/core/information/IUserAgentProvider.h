#pragma once

#include <string>

#include "core/Namespaces.h"

namespace OvrinNet {

/// What the client calls itself towards web servers.
class IUserAgentProvider {
public:
    virtual ~IUserAgentProvider() = default;
    virtual std::string UserAgent() const = 0;
};

}  // namespace OvrinNet
