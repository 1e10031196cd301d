#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "support/collections/OrderedDictionary.h"

namespace Talvera {

struct BuildInfo {
    std::string Name;
    std::string Version;
    /// In milliseconds since 1970.
    std::optional<std::int64_t> BuildTime;
};

/// The versions of the SDK's libraries. They are kept in a file for each version of the application.
class LibraryBuildInfo {
public:
    using Table = OrderedDictionary<std::string, BuildInfo>;

    /// Without a folder there is no file.
    LibraryBuildInfo(std::string appVersion, const std::optional<std::string>& storePath);

    const Table& Get() const noexcept { return _libraries; }
    const BuildInfo& ForAssembly(std::string_view name) const { return _libraries[name]; }

private:
    bool Load(const std::string& file);
    void Save(const std::string& file) const;

    const std::string _appVersion;
    Table _libraries;
};

}  // namespace Talvera
