#pragma once

#include "support/time/TimeSpan.h"

namespace OvrinNet {

enum class LimitState {
    None,
    /// An earlier request of the same command hasn't been answered yet.
    Queued,
    RateLimited
};

struct Limit {
    LimitState State = LimitState::None;
    /// Of a rate limit.
    TimeSpan Remaining{};
};

}  // namespace OvrinNet
