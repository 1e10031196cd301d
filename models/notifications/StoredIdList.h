#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

/// Ids that last from run to run in the player's settings, with commas between them. Nothing is cached.
class StoredIdList {
public:
    explicit StoredIdList(std::string key) : _key(std::move(key)) {}

    std::vector<std::string> Read() const;
    /// Each id once. A save waits for the disk, so there is none when nothing changes.
    void Write(std::span<const std::string> ids);

    void Add(std::span<const std::string> ids);
    /// Forgets all others.
    void KeepOnly(std::span<const std::string> ids);
    bool Contains(std::string_view id) const;
    bool ContainsAll(std::span<const std::string> ids) const;

private:
    std::string _key;
};

}  // namespace Havrel
