/*
 * Writes the new contents to a hidden file beside the old one and renames it over that, so a
 * reader finds either the old contents or the new. Control goes from the lock through WriteNew to
 * the rename and, for Flush::Now, on to a sync of the folder. When writing or renaming fails, the
 * hidden file is removed and an exception thrown.
 */
#include "engine/files/WriteFile.h"

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fmt/core.h>
#include <mutex>
#include <unistd.h>

#include "core/errors/Errors.h"
#include "engine/files/Unfinished.h"

namespace Ostrel {

namespace {

// Owns one file descriptor for as long as it is in scope. A failed open leaves a negative value,
// and then nothing is closed.
class Descriptor {
public:
    Descriptor(const std::string& path, int flags, mode_t mode = 0)
        : _value(open(path.c_str(), flags | O_CLOEXEC, mode)) {}
    // A copy would close the same descriptor a second time.
    Descriptor(const Descriptor&) = delete;
    ~Descriptor() {
        if (IsOpen()) close(_value);
    }

    bool IsOpen() const noexcept { return _value >= 0; }
    bool Write(std::string_view contents) const noexcept {
        // A write may take only part of the contents, so the rest is offered again. One that a
        // signal interrupted (EINTR) is simply repeated.
        while (!contents.empty()) {
            const ssize_t written = write(_value, contents.data(), contents.size());
            if (written < 0 && errno != EINTR) return false;
            if (written > 0) contents.remove_prefix(static_cast<std::size_t>(written));
        }
        return true;
    }
    bool WaitForDisk() const noexcept { return fsync(_value) == 0; }

private:
    const int _value;
};

bool WriteNew(const std::string& path, std::string_view contents, Flush flush, Readers readers) {
    if (readers == Readers::Owner) unlink(path.c_str());  // what a crash has left would keep its readers
    const Descriptor file(path, O_WRONLY | O_CREAT | O_TRUNC, readers == Readers::Owner ? 0600 : 0644);
    // The sync has to come before the caller's rename: otherwise the new name could reach the disk
    // ahead of the contents.
    return file.IsOpen() && file.Write(contents) && (flush == Flush::Later || file.WaitForDisk());
}

/// Who writes the same file at the same time takes turns: both use its unfinished name.
std::mutex& LockOf(const std::string& path) {
    // The hash leads the same path to the same lock each time. Different paths may share one,
    // which costs them a wait but does no harm.
    static std::mutex locks[16];
    return locks[std::hash<std::string>()(path) % std::size(locks)];
}

}  // namespace

void WriteFile(const std::string& path, std::string_view contents, Flush flush, Readers readers) {
    const std::lock_guard lock(LockOf(path));
    const std::string unfinished = UnfinishedPath(path);
    if (!WriteNew(unfinished, contents, flush, readers) ||
        std::rename(unfinished.c_str(), path.c_str()) != 0) {
        // Kept before the unlink, which may overwrite errno.
        const int reason = errno;
        unlink(unfinished.c_str());
        const std::string message = fmt::format("'{}' can't be written: {}", path, std::strerror(reason));
        if (reason == ENOSPC || reason == EDQUOT) throw DiskFullException(message);
        throw IOException(message);
    }
    if (flush == Flush::Later) return;
    // The new name is only safe once its folder is written too.
    Descriptor(std::filesystem::path(path).parent_path(), O_RDONLY | O_DIRECTORY).WaitForDisk();
}

}  // namespace Ostrel
