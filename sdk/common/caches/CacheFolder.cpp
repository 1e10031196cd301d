/*
 * Keeps cache entries as files under a root folder, with an index in memory of their path, last
 * use and length. The public methods take the lock and then call InitCache, which on first use
 * checks the format marker, reads the index from disk and starts the pruning job. `_entries` runs
 * from the oldest to the newest and `_totalSize` is the sum of its lengths, so whatever changes
 * one must change the other. Put doesn't look at the size limits; Prune applies them later, so the
 * folder can exceed them for a while.
 */
#include "sdk/common/caches/CacheFolder.h"

#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "sdk/common/files/Paths.h"
#include "sdk/common/logging/Logger.h"
#include "sdk/common/text/Digests.h"
#include "support/time/WallClock.h"

namespace Talvera {
namespace {

namespace fs = std::filesystem;

constexpr Logger CacheLog("Talvera.CommonSdk.Collections.FileSystemCache");
constexpr std::string_view FormatVersion = "1";

std::int64_t ToEpochMillis(fs::file_time_type time) {
    // The epoch of file_clock depends on the platform, so the time goes through the system clock
    // to become comparable with WallClock.
    return std::chrono::floor<Milliseconds>(std::chrono::file_clock::to_sys(time)).time_since_epoch().count();
}

fs::file_time_type ToFileTime(std::int64_t epochMillis) {
    return std::chrono::file_clock::from_sys(std::chrono::sys_time<Milliseconds>(Milliseconds(epochMillis)));
}

}  // namespace

CacheFolder::CacheFolder(std::string root, FileCacheOptions options, IExecutor& executor,
                         FileAction deleteEntry)
    : _root(std::move(root)), _options(options), _executor(executor), _deleteEntry(std::move(deleteEntry)) {
    try {
        fs::create_directories(_root);
    } catch (const fs::filesystem_error&) {
        CacheLog.Error(std::current_exception(),
                       "Could not create cache directory, caching will be disabled!");
        _isEnabled = false;
    }
}

void CacheFolder::Put(const std::string& key, const std::function<std::int64_t(const std::string&)>& write) {
    // The lock has to be recursive: Put and Get call Invalidate while holding it, and InitCache
    // can reach InvalidateAll.
    const std::lock_guard lock(_lock);
    if (!InitCache()) return;
    try {
        const std::string hash = ToMd5(key);
        // The first two characters of the digest name a subfolder, so a digest starting with "ab1"
        // lands in "ab" under the root.
        const std::string folder = AddPath(_root, hash.substr(0, 2));
        const std::string file = AddPath(folder, hash);
        fs::create_directories(folder);
        // `write` runs before the index changes. If it throws, a former entry is still indexed,
        // and Invalidate can find it and delete its file.
        MakeNewest(hash, file, write(file));
        CacheLog.Debug("Cache Put for key '{0}', file {1}", key, file);
    } catch (const std::exception& failure) {
        CacheLog.Warn(std::current_exception(),
                      "An error occurred writing a cache entry for key '{0}' to the file system: {1}", key,
                      failure.what());
        Invalidate(key);
    }
}

void CacheFolder::Get(const std::string& key, const FileAction& read) {
    const std::lock_guard lock(_lock);
    if (!InitCache()) return;
    try {
        const std::string hash = ToMd5(key);
        // An entry counts as a miss if it is unknown, has expired, or has lost its file to
        // something outside this class.
        if (const auto entry = _entries.TryGet(hash);
            entry && !IsExpired(*entry) && fs::exists(entry->Name)) {
            CacheLog.Debug("Cache hit for key '{0}', file {1}", key, entry->Name);
            read(entry->Name);
            // Comes after the read, so an entry that can't be read is not made the newest but
            // dropped below.
            if (_options.UseLastAccessTime) MakeNewest(hash, entry->Name, entry->Length);
            return;
        }
        CacheLog.Debug("Cache miss for key '{0}'", key);
    } catch (const std::exception& failure) {
        CacheLog.Warn(std::current_exception(),
                      "An error occurred reading a cache entry for key '{0}' to the file system: {1}", key,
                      failure.what());
    }
    // Reached after a miss or a failed read; a hit has already returned.
    Invalidate(key);
}

int CacheFolder::Count() {
    const std::lock_guard lock(_lock);
    // The result can be ignored, as the index of a disabled cache is empty and the count is then
    // 0.
    InitCache();
    return static_cast<int>(_entries.size());
}

void CacheFolder::Invalidate(const std::string& key) {
    const std::lock_guard lock(_lock);
    const std::string hash = ToMd5(key);
    if (!InitCache() || !_entries.Contains(hash)) return;
    CacheLog.Debug("Cache invalidate for key '{0}', file {1}", key, _entries[hash].Name);
    try {
        Remove(hash);
    } catch (const std::exception& failure) {
        CacheLog.Warn(std::current_exception(),
                      "An error occurred invalidating a cache entry with key {0} from the file system: {1}",
                      key, failure.what());
    }
}

void CacheFolder::InvalidateAll() {
    const std::lock_guard lock(_lock);
    if (!InitCache()) return;
    CacheLog.Debug("Cache Invalidate All");
    // The index is emptied before the disk is touched, so even if that fails halfway, no entry
    // points to a deleted file.
    _entries.clear();
    _totalSize = 0;
    try {
        fs::remove_all(_root);
        fs::create_directories(_root);
    } catch (const std::exception& failure) {
        CacheLog.Warn(std::current_exception(),
                      "An error occurred invalidating all cache entries from the file system: {0}",
                      failure.what());
    }
}

bool CacheFolder::InitCache() {
    // The flag is set before the work starts. CacheUpgrade may call InvalidateAll, which calls
    // this method again and must then return at once instead of starting over.
    if (!_isEnabled || std::exchange(_isInitialized, true)) return _isEnabled;
    try {
        CacheUpgrade();
    } catch (const std::exception&) {
        // Without its marker the cache is wiped again in the next run, and no worse.
    }
    ReadIndex();
    _job.emplace(_executor, _options.PruneFrequency, [this] { Prune(); });
    return true;
}

void CacheFolder::CacheUpgrade() {
    const fs::path root(_root);
    // Lies beside the root, not in it, so that wiping the root leaves it alone: for "data/cache"
    // it is "data/.cache.version".
    const std::string marker = AddPath(root.parent_path(), "." + root.filename().string() + ".version");
    if (ReadFile(marker) == FormatVersion) return;
    InvalidateAll();
    // Written after the wipe, so a run that ends between the two wipes again next time.
    WriteFile(marker, FormatVersion, Flush::Later);
}

void CacheFolder::ReadIndex() {
    std::vector<Entry> found;
    std::error_code failure;
    for (fs::recursive_directory_iterator file(_root, failure), end; !failure && file != end;
         file.increment(failure)) {
        std::error_code unusable;
        const auto length = static_cast<std::int64_t>(file->file_size(unusable));
        // What has no readable size or has a name starting with a dot stays out of the index. The
        // walk itself goes on.
        if (unusable || file->path().filename().native().starts_with('.')) continue;
        const fs::file_time_type written = file->last_write_time(unusable);
        if (!unusable) found.push_back({file->path(), ToEpochMillis(written), length});
    }
    // Entries are added in this order, and Prune relies on the first being the oldest.
    std::ranges::stable_sort(found, {}, &Entry::UsedAt);
    for (const Entry& entry : found) {
        if (_entries.TryAdd(fs::path(entry.Name).filename(), entry)) _totalSize += entry.Length;
    }
}

void CacheFolder::MakeNewest(const std::string& hash, const std::string& file, std::int64_t length) {
    // The old length must go before the entry does. Replacing 300 bytes by 500 in a total of 1000
    // gives 700 and then 1200.
    if (const Entry* former = _entries.Find(hash)) _totalSize -= former->Length;
    // Removed and added again rather than changed in place, as that moves it to the newest end.
    _entries.Remove(hash);
    const Entry& entry = _entries.Add(hash, {file, WallClock::NowMs(), length});
    _totalSize += length;
    // The next run knows the order by nothing else.
    std::error_code ignored;
    fs::last_write_time(file, ToFileTime(entry.UsedAt), ignored);
}

// Takes the hash by value and copies the entry, because Prune passes the key of the very entry
// that is erased here.
void CacheFolder::Remove(std::string hash) {
    const Entry entry = _entries[hash];
    _entries.Remove(hash);
    _totalSize -= entry.Length;
    _deleteEntry(entry.Name);
}

bool CacheFolder::IsExpired(const Entry& entry) const {
    // With a use at 1000 and a maximum age of 500, an entry is still good at 1500 and expired at
    // 1501. Without a maximum age it doesn't expire.
    return _options.MaxAge && AddMillis(entry.UsedAt, _options.MaxAge->count()) < WallClock::NowMs();
}

void CacheFolder::Prune() {
    const std::lock_guard lock(_lock);
    CacheLog.Debug("Cache pruning starting on path {0} with {1} files.", _root, _entries.size());
    try {
        while (!_entries.empty()) {
            const auto& [hash, oldest] = *_entries.begin();
            // A limit of 0 is no limit. With a MaxSize of 3 and five entries, the two oldest go,
            // and then 3 > 3 is false.
            if (_options.MaxSize > 0 && std::ssize(_entries) > _options.MaxSize) {
                CacheLog.Debug("Cache over max entries ({0} > {1}), removing {2}", _entries.size(),
                               _options.MaxSize, oldest.Name);
            } else if (_options.MaxBytes > 0 && _totalSize > _options.MaxBytes) {
                CacheLog.Debug("Cache over max storage ({0} > {1}), removing {2}", _totalSize,
                               _options.MaxBytes, oldest.Name);
            } else if (IsExpired(oldest)) {
                CacheLog.Debug("Entry older than maxage {0}, removing {1}", _options.MaxAge->count(),
                               oldest.Name);
            } else {
                // The others were used no earlier than this one, so once it passes the three
                // tests, none of them needs a look.
                break;
            }
            Remove(hash);
        }
        CacheLog.Debug("Cache pruning complete on path {0} with {1} files.", _root, _entries.size());
    } catch (const std::exception& failure) {
        CacheLog.Warn(std::current_exception(),
                      "An error occurred pruning cache entry values from the file system: {0}",
                      failure.what());
    }
}

}  // namespace Talvera
