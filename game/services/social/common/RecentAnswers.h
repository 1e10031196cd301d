#pragma once

#include <cstdint>
#include <unordered_map>

#include "data/time/TimeUtil.h"

namespace Havrel {

/// Of which players or guilds an answer has come in the last minutes. They change without a word, so an older
/// one is asked for again.
class RecentAnswers {
public:
    static constexpr std::int64_t MaxAgeSeconds = 300;

    void Add(std::int64_t id) { _times[id] = TimeUtil::GetUtcUnixTimestampSeconds(); }

    bool Contains(std::int64_t id) const {
        const auto found = _times.find(id);
        if (found == _times.end()) return false;
        const std::int64_t age = TimeUtil::GetUtcUnixTimestampSeconds() - found->second;
        return 0 <= age && age < MaxAgeSeconds;
    }

private:
    std::unordered_map<std::int64_t, std::int64_t> _times;
};

}  // namespace Havrel
