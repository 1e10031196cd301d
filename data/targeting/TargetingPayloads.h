#pragma once

#include <any>
#include <optional>
#include <vector>

#include "core/Namespaces.h"

// What the parameters of targeting nodes carry. Each of their two classes exists once and never travels with
// its payload, so the payloads are kept here, for the main thread.

namespace Havrel {

struct TargetingParameters;

using TargetingPayload = std::optional<std::vector<std::any>>;

const TargetingPayload& GetPayload(const TargetingParameters& parameters);
/// Fixed parameters keep their first payload, and report another.
void SetPayload(const TargetingParameters& parameters, TargetingPayload payload);

}  // namespace Havrel
