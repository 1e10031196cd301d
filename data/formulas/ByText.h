#pragma once

#include <functional>
#include <mutex>
#include <shared_mutex>
#include <string>
#include <string_view>
#include <tuple>
#include <unordered_map>
#include <utility>

#include "core/Namespaces.h"

namespace Havrel {

/// Makes a value of a text the first time that it is asked for, and keeps it for good. Serves every thread.
template <class Value>
class ByText {
public:
    using Entry = std::pair<const std::string, const Value>;

    const Entry& Get(std::string_view text) {
        {
            const std::shared_lock lock(_lock);
            if (const auto found = _entries.find(text); found != _entries.end()) return *found;
        }
        const std::unique_lock lock(_lock);
        return *_entries.try_emplace(std::string(text), text).first;
    }

private:
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };

    std::shared_mutex _lock;
    std::unordered_map<std::string, const Value, Hash, std::equal_to<>> _entries;
};

}  // namespace Havrel
