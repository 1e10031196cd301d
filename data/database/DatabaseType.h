#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

struct BaseData;

/// One of the design databases, each of which holds the records of one class.
struct DatabaseType {
    using Records = std::vector<std::shared_ptr<const BaseData>>;

    /// In the order in which their uids count: of two records with one uid, the first.
    static std::span<const DatabaseType> All();

    /// What the game server calls it.
    std::string Key() const;
    /// Its folder in the cache.
    std::string Directory() const;

    std::string_view Name;
    const std::type_info* Class;
    /// The list in the game's JSON dialect.
    Records (*Read)(std::string_view json);
    /// Those of the records that are of its class.
    std::string (*Write)(const Records& records);
};

}  // namespace Havrel
