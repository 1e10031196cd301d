#pragma once

#include <string>
#include <vector>

#include "models/resources/ResourceModel.h"

namespace Havrel {

/// What has come of a command that spends.
struct Receipt {
    enum class Outcome {
        Done,
        /// The player can't pay, or the server has said no.
        Refused,
        Failed,
        /// The one before is still under way, and this one wasn't sent.
        Busy
    };

    bool IsDone() const noexcept { return Result == Outcome::Done; }

    Outcome Result = Outcome::Done;
    AmountsByUid Deltas{};
    /// The uids of the characters that it has brought.
    std::vector<std::string> Recruits{};
};

}  // namespace Havrel
