#include "engine/files/FolderLock.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <fmt/core.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "core/errors/Errors.h"

namespace Ostrel {

std::optional<FolderLock> FolderLock::TryTake(const std::string& folder) {
    // Whoever may read it could hold it, and keep the player out.
    const int file = open((folder + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (file < 0)
        throw IOException(fmt::format("The game can't write to '{}': {}", folder, std::strerror(errno)));
    FolderLock lock(file);
    fchmod(file, 0600);  // also one from before
    // A file system that knows no locks is no reason not to play.
    if (flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) return std::nullopt;
    return lock;
}

FolderLock::~FolderLock() {
    if (_file >= 0) close(_file);
}

}  // namespace Ostrel
