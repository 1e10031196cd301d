/*
 * Answers how large and how full the data disk is, and whether it records reads. Sizes come from
 * the platform object if there is one, otherwise from measuring the nearest folder that exists.
 * The access time probe writes a throwaway file, waits, reads it and compares time stamps; its
 * future is kept for later callers.
 */
#include "sdk/common/platform/Storage.h"

#include <sys/stat.h>

#include "engine/application/PlatformObject.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "sdk/common/files/Paths.h"
#include "sdk/common/logging/Logger.h"
#include "support/bytes/Guid.h"
#include "support/system/DiskUtilities.h"

namespace Talvera {
namespace {

namespace fs = std::filesystem;

constexpr Logger StorageLog("Talvera.CommonSdk.Platform.Storage");

std::pair<std::int64_t, std::int64_t> LastAccess(const std::string& file) {
    struct stat status {};
    if (stat(file.c_str(), &status) != 0) throw IOException(fmt::format("'{}' can't be looked at.", file));
    return {status.st_atim.tv_sec, status.st_atim.tv_nsec};
}

Future<bool> CheckAccessTime(const std::string& file, IExecutor& executor) {
    WriteFile(file, "delete me", Flush::Later);
    // The capture takes the stamp now, before the delay. Taken inside the task, right before the
    // read, it could equal the new stamp on a disk with coarse times.
    return executor.Execute(1500, [file, before = LastAccess(file)] {
        ReadFile(file);
        const bool hasMoved = LastAccess(file) != before;
        fs::remove(file);
        return hasMoved;
    });
}

}  // namespace

std::int64_t Storage::Total() const {
    return _statFs ? _statFs->CallFor<std::int64_t>("getTotalBytes") : Measure(DiskUtilities::GetTotalSpace);
}

std::int64_t Storage::Free() const {
    return _statFs ? _statFs->CallFor<std::int64_t>("getFreeBytes")
                   : Measure(DiskUtilities::GetAvailableSpace);
}

std::int64_t Storage::Measure(std::int64_t (*measure)(const std::string&)) const {
    try {
        // The folder itself may not have been made yet.
        fs::path existing = fs::absolute(_dataPath);
        // If only `/data` of `/data/app/sdk` exists, this climbs two levels and measures `/data`.
        while (!fs::exists(existing))
            existing = existing.parent_path();
        return measure(existing);
    } catch (const std::exception&) {
        StorageLog.Error("Error fetching filesystem size");
        return 0;
    }
}

Future<bool> Storage::AccessTimeSupport() {
    // A probe that ended in an exception is run again; otherwise callers share one future.
    if (_accessTimeSupport && !_accessTimeSupport->Exception()) return *_accessTimeSupport;
    try {
        fs::create_directories(_dataPath);
    } catch (const std::exception& failure) {
        StorageLog.Error(std::current_exception(), "Error creating directory {}: {}", _dataPath,
                         failure.what());
        // This answer isn't stored, so a later call tries to make the folder again.
        return _executor.CompletedFuture(false);
    }
    _accessTimeSupport.emplace(&_executor).CompleteWith([&] {
        return CheckAccessTime(AddPath(_dataPath, Guid::New().ToString()), _executor);
    });
    return *_accessTimeSupport;
}

}  // namespace Talvera
