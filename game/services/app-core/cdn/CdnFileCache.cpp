/*
 * Keeps a map from file names to entity tags in memory and writes it out as JSON whenever it
 * changes. Save stores the bytes and then their entry, Read gives bytes back only for a matching
 * tag, and Forget drops both. Failed reads and writes of files are logged and count as a file that
 * isn't there.
 */
#include "game/services/app-core/cdn/CdnFileCache.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "serialization/loose/LooseJson.h"

namespace Havrel {

CdnFileCache::CdnFileCache(std::filesystem::path directory) : _directory(std::move(directory)) {
    const auto stored = ReadFile(_directory / AssetCacheVersionName);
    try {
        LooseValue versions = ParseJson(stored.value_or("{}"));
        // JSON that isn't an object leaves the map empty, as does a first start without the file.
        if (auto* const map = versions.If<LooseMap>()) _versions = std::move(*map);
    } catch (const Exception&) {
        // Then every file is fetched again.
    }
}

std::string CdnFileCache::LastVersion(std::string_view fileName) const {
    const LooseValue* const entry = _versions.Find(fileName);
    const std::string* const etag = entry ? (*entry)["LastVersion"].If<std::string>() : nullptr;
    return etag ? *etag : "";
}

std::optional<std::string> CdnFileCache::Read(std::string_view fileName, std::string_view etag) const {
    // Contains is asked separately because LastVersion is empty both for an unknown file and for
    // one saved without a tag.
    if (!_versions.Contains(fileName) || LastVersion(fileName) != etag) return std::nullopt;
    try {
        auto bytes = ReadFile(_directory / fileName);
        if (bytes && !bytes->empty()) return bytes;
    } catch (const IOException& error) {
        HvLogger::LogHvWarning(error.what());
    }
    return std::nullopt;
}

void CdnFileCache::Save(std::string_view fileName, std::string_view etag, std::string_view bytes) {
    // Read treats an empty file as absent, so none is stored.
    if (bytes.empty()) return Forget(fileName);
    try {
        std::filesystem::create_directories(_directory);
        // The bytes go first, so a failed write never leaves a new tag behind.
        WriteFile(_directory / fileName, bytes, Flush::Later);
    } catch (const std::exception& error) {
        HvLogger::LogHvWarning(fmt::format("Exception caught; {}", error.what()));
        return Forget(fileName);
    }
    const LooseValue version = etag.empty() ? LooseValue() : LooseValue(std::string(etag));
    _versions.Set(fileName, LooseMap{{"LastVersion", version}, {"LastLoadedDate", 0}});
    SaveToDisk();
}

void CdnFileCache::Forget(std::string_view fileName) {
    std::error_code ignored;
    std::filesystem::remove(_directory / fileName, ignored);
    // The map is written again only if it had an entry.
    if (_versions.Remove(fileName)) SaveToDisk();
}

void CdnFileCache::SaveToDisk() const {
    try {
        WriteFile(_directory / AssetCacheVersionName, ToJson(_versions), Flush::Later);
    } catch (const IOException& error) {
        HvLogger::LogHvWarning(fmt::format("Exception caught; {}", error.what()));
    }
}

}  // namespace Havrel
