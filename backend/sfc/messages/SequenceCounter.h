#pragma once

#include <cstdint>

#include "core/life/Trackable.h"

namespace OvrinNet {

/// Numbers the requests of all endpoints, from 1 on.
class SequenceCounter final : public Trackable {
public:
    std::int64_t GetNextId() noexcept { return ++_last; }

private:
    std::int64_t _last = 0;
};

}  // namespace OvrinNet
