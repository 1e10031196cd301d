#pragma once

#include <cstdint>
#include <string>

#include "core/life/Trackable.h"
#include "support/collections/OrderedDictionary.h"

namespace OvrinNet {

/// Tells apart the requests of one command that are made in the same millisecond.
class OperationCounters final : public Trackable {
public:
    /// From 0 on.
    std::int64_t Next(std::string_view command) { return _counts.GetOrAdd(command)++; }

private:
    OrderedDictionary<std::string, std::int64_t> _counts;
};

}  // namespace OvrinNet
