#pragma once

#include <mutex>

#include "sdk/common/caches/ICache.h"
#include "sdk/common/caches/PruneJob.h"
#include "support/collections/OrderedDictionary.h"

namespace Talvera {

struct FileCacheOptions : CacheLimits {
    /// Reading an entry makes it the newest.
    bool UseLastAccessTime = false;
};

/// The files of a `FileSystemCache`, whatever they hold: named by the digest of their key, and indexed from
/// the first use on. What the disk refuses is logged, and the entry is dropped. For any thread.
class CacheFolder {
public:
    using FileAction = std::function<void(const std::string& file)>;

    CacheFolder(std::string root, FileCacheOptions options, IExecutor& executor, FileAction deleteEntry);

    /// `write` returns the bytes that the entry takes.
    void Put(const std::string& key, const std::function<std::int64_t(const std::string& file)>& write);
    /// Calls `read` unless there is no such entry.
    void Get(const std::string& key, const FileAction& read);
    int Count();
    void Invalidate(const std::string& key);
    void InvalidateAll();

private:
    struct Entry {
        std::string Name;
        std::int64_t UsedAt;
        std::int64_t Length;
    };

    /// False when there is no folder to cache in.
    bool InitCache();
    void CacheUpgrade();
    void ReadIndex();
    void MakeNewest(const std::string& hash, const std::string& file, std::int64_t length);
    void Remove(std::string hash);
    bool IsExpired(const Entry& entry) const;
    void Prune();

    const std::string _root;
    const FileCacheOptions _options;
    IExecutor& _executor;
    const FileAction _deleteEntry;
    std::recursive_mutex _lock;
    bool _isEnabled = true;
    bool _isInitialized = false;
    OrderedDictionary<std::string, Entry> _entries;  // the oldest first
    std::int64_t _totalSize = 0;
    std::optional<PruneJob> _job;
};

}  // namespace Talvera
