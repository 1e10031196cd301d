#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

#include "serialization/loose/LooseValue.h"

namespace Havrel {

/// The files of the content server that are on the device, with the entity tag of each. The folder is flat: a
/// file is known by its name alone.
class CdnFileCache {
public:
    static constexpr std::string_view AssetCacheVersionName = "AssetCacheVersion.json";

    explicit CdnFileCache(std::filesystem::path directory);

    const std::filesystem::path& Directory() const noexcept { return _directory; }

    /// Empty when there is none.
    std::string LastVersion(std::string_view fileName) const;
    /// None unless the file is there with this tag.
    std::optional<std::string> Read(std::string_view fileName, std::string_view etag) const;

    /// A file that can't be written is forgotten.
    void Save(std::string_view fileName, std::string_view etag, std::string_view bytes);
    void Forget(std::string_view fileName);

private:
    void SaveToDisk() const;

    std::filesystem::path _directory;
    LooseMap _versions;
};

}  // namespace Havrel
