/*
 * Keeps a payload and a JSON list of record uids in the directory that a type names, beside a
 * manifest of hashes and a version file. CheckForManifestVersionChange has to run before the reads
 * and writes, since it may delete the whole root. WriteDatabase stores payload and uids but leaves
 * the manifest alone, so its caller records the new hash through WriteLocalManifest, and only
 * after a true result, or the manifest would list a payload that isn't there.
 */
#include "game/services/app-core/databases/DiskDatabaseCache.h"

#include <fmt/format.h>

#include "data/BaseData.h"
#include "data/logging/HvLogger.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "serialization/loose/LooseJson.h"
#include "support/collections/Empty.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

constexpr int CacheVersion = 1;
constexpr char ManifestFile[] = "Manifest";
constexpr char VersionFile[] = "Version";
constexpr char SerializedDataFile[] = "serializedData.bytes";
constexpr char UidsFile[] = "uids.bytes";

void WriteUidData(const DatabaseType& type, const DatabaseType::Records& records,
                  const std::filesystem::path& path) {
    // No file is written for an empty list. WriteDatabase has already removed the old one, so
    // ReadAllUids then finds none.
    if (records.empty())
        return HvLogger::LogError(fmt::format("No UIDs to write for type Havrel.{}", type.Name));
    LooseList uids;
    for (const auto& record : records)
        uids.emplace_back(OrEmpty(record->Uid));
    try {
        WriteFile(path, ToJson(std::move(uids)), Flush::Later);
    } catch (const IOException& error) {
        HvLogger::LogError(
            fmt::format("Error writing uids for type Havrel.{} with exception {}", type.Name, error.what()));
    }
}

}  // namespace

void DiskDatabaseCache::CheckForManifestVersionChange() const {
    try {
        // A missing file or text that is no number doesn't equal 1 either, so such a cache is
        // wiped too.
        if (TryParse<int>(ReadFile(_root / VersionFile).value_or("")) == CacheVersion) return;
        std::filesystem::remove_all(_root);
        std::filesystem::create_directories(_root);
        // Written last: if the clearing stops halfway, no matching version is on disk and the next
        // check starts over.
        WriteFile(_root / VersionFile, std::to_string(CacheVersion), Flush::Later);
    } catch (...) {
        HvLogger::LogException(std::current_exception());
    }
}

DiskDatabaseCache::Manifest DiskDatabaseCache::ReadLocalManifest() const {
    Manifest manifest;
    try {
        const LooseValue stored = ParseJson(DecodeFile(ReadFile(_root / ManifestFile).value_or("{}")));
        if (!stored.Is<LooseMap>()) return {};
        for (const auto& [key, hash] : *stored.If<LooseMap>()) {
            // Skips a hash that isn't text, so its database counts as absent from the manifest.
            if (hash.Is<std::string>()) manifest.Add(key, *hash.If<std::string>());
        }
    } catch (const Exception&) {
        // Then all databases are fetched again.
    }
    return manifest;
}

void DiskDatabaseCache::WriteLocalManifest(const Manifest& manifest) const {
    LooseMap hashes;
    for (const auto& [key, hash] : manifest)
        hashes.Add(key, hash);
    try {
        WriteFile(_root / ManifestFile, ToJson(std::move(hashes)), Flush::Later);
    } catch (const IOException&) {
        HvLogger::LogException(std::current_exception());
    }
}

std::optional<std::string> DiskDatabaseCache::ReadSerializedData(const DatabaseType& type) const {
    try {
        auto payload = ReadFile(_root / type.Directory() / SerializedDataFile);
        // A file of no bytes counts as missing.
        if (payload && !payload->empty()) return payload;
    } catch (const IOException&) {
        HvLogger::LogException(std::current_exception());
    }
    return std::nullopt;
}

std::vector<std::string> DiskDatabaseCache::ReadAllUids(const DatabaseType& type) const {
    std::vector<std::string> uids;
    try {
        const LooseValue stored = ParseJson(ReadFile(_root / type.Directory() / UidsFile).value_or(""));
        // Thrown into the catch below, so that JSON of another kind is reported like a missing
        // file.
        if (!stored.Is<LooseList>()) throw InvalidDataException("The uids are no list.");
        for (const LooseValue& uid : *stored.If<LooseList>()) {
            if (const auto* const text = uid.If<std::string>()) uids.push_back(*text);
        }
    } catch (const Exception&) {
        HvLogger::LogError(fmt::format("No database has been downloaded yet for type \"{}\".", type.Name));
    }
    return uids;
}

bool DiskDatabaseCache::WriteDatabase(const DatabaseType& type, std::string_view serializedData,
                                      const DatabaseType::Records& records) const {
    const std::filesystem::path directory = _root / type.Directory();
    try {
        std::filesystem::create_directories(directory);
        // The old uids go before the new payload comes. Should the write fail or stop here, no
        // list is left that describes other records.
        std::filesystem::remove(directory / UidsFile);
        WriteFile(directory / SerializedDataFile, serializedData, Flush::Later);
    } catch (...) {
        HvLogger::LogException(std::current_exception());
        return false;
    }
    // A failure in there is logged and doesn't change the result: the payload is stored, and
    // ReadAllUids then returns none.
    WriteUidData(type, records, directory / UidsFile);
    return true;
}

}  // namespace Havrel
