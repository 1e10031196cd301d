#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "data/database/DatabaseType.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// The design databases on the device, as the server has sent them. Different databases may be read and
/// written by different threads at once.
class DiskDatabaseCache {
public:
    /// The hash of each database that is there, by its key.
    using Manifest = OrderedDictionary<std::string, std::string>;

    explicit DiskDatabaseCache(std::filesystem::path root) : _root(std::move(root)) {}

    /// Empties a cache that another version of the game has laid out.
    void CheckForManifestVersionChange() const;

    /// Empty when there is none that can be read.
    Manifest ReadLocalManifest() const;
    void WriteLocalManifest(const Manifest& manifest) const;

    /// None when it is missing or can't be read.
    std::optional<std::string> ReadSerializedData(const DatabaseType& type) const;
    /// The uids of its records, which tell what is there without unpacking it. None, and reported, for one
    /// that was never fetched or is empty.
    std::vector<std::string> ReadAllUids(const DatabaseType& type) const;
    /// False, and logged, when the payload couldn't be stored.
    bool WriteDatabase(const DatabaseType& type, std::string_view serializedData,
                       const DatabaseType::Records& records) const;

private:
    std::filesystem::path _root;
};

}  // namespace Havrel
