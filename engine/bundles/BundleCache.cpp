/*
 * Keeps bundles as files, with a folder for each bundle name and in it a file for each hash.
 * FolderOf and PathOf build the paths from names that FileNameOf has encoded, and the public
 * methods ask HasCache before they touch the disk.
 */
#include "engine/bundles/BundleCache.h"

#include <cctype>
#include <filesystem>
#include <fmt/core.h>

#include "engine/application/Application.h"
#include "engine/files/ListFiles.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "engine/log/Debug.h"

namespace Ostrel {

namespace {

namespace fs = std::filesystem;

/// Names and hashes come from outside, and must not lead out of the cache.
std::string FileNameOf(std::string_view text) {
    // The underscore keeps an empty name from meaning the Bundles folder itself, which
    // ClearAllVersions would then delete whole. The percent sign is encoded too, so different
    // texts get different names: `../a` becomes `_%2e%2e%2fa`.
    std::string name = "_";
    for (const unsigned char letter : text)
        name +=
            std::isalnum(letter) ? std::string(1, static_cast<char>(letter)) : fmt::format("%{:02x}", letter);
    return name;
}

// With an empty base, the paths would be relative and land in the working directory.
bool HasCache() { return !Application::TemporaryCachePath().empty(); }

fs::path FolderOf(std::string_view name) {
    return fs::path(Application::TemporaryCachePath()) / "Bundles" / FileNameOf(name);
}

fs::path PathOf(std::string_view name, std::string_view hash) { return FolderOf(name) / FileNameOf(hash); }

}  // namespace

bool BundleCache::Contains(std::string_view name, std::string_view hash) {
    std::error_code ignored;
    return HasCache() && fs::is_regular_file(PathOf(name, hash), ignored);
}

std::optional<std::string> BundleCache::Read(std::string_view name, std::string_view hash) {
    return HasCache() ? ReadFile(PathOf(name, hash)) : std::nullopt;
}

void BundleCache::Store(std::string_view name, std::string_view hash, std::string_view contents) {
    if (!HasCache()) return;
    try {
        fs::create_directories(FolderOf(name));
        WriteFile(PathOf(name, hash), contents);
    } catch (const std::exception& failure) {
        Debug::LogWarning(fmt::format("The bundle '{}' can't be cached: {}", name, failure.what()));
    }
}

void BundleCache::ClearOtherVersions(std::string_view name, std::string_view keptHash) {
    if (!HasCache()) return;
    std::error_code ignored;
    for (const std::string& path : ListFiles(FolderOf(name))) {
        // Compares whole paths, so ListFiles has to spell them as PathOf does, or the kept version
        // would go as well.
        if (path != PathOf(name, keptHash)) fs::remove(path, ignored);
    }
}

void BundleCache::ClearAllVersions(std::string_view name) {
    std::error_code ignored;
    if (HasCache()) fs::remove_all(FolderOf(name), ignored);
}

}  // namespace Ostrel
