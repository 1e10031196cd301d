#pragma once

#include <vector>

#include "runtime-kit/injection/Service.h"

namespace OvrinNet {

/// The login flow, its gates and methods, and what logs in again without it. The host adds the kits of the
/// outside services that it has (`kits/`).
std::vector<ServiceDefinition> LoginServices();

}  // namespace OvrinNet
