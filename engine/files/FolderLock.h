#pragma once

#include <optional>
#include <string>
#include <utility>

#include "core/Namespaces.h"

namespace Ostrel {

/// Keeps a folder to one program at a time. It ends with the process, however that ends.
class FolderLock {
public:
    /// None while somebody else has the folder. An `IOException` when nothing can be written there.
    static std::optional<FolderLock> TryTake(const std::string& folder);

    FolderLock(FolderLock&& other) noexcept : _file(std::exchange(other._file, -1)) {}
    FolderLock& operator=(FolderLock&&) = delete;
    ~FolderLock();

private:
    explicit FolderLock(int file) noexcept : _file(file) {}

    int _file;
};

}  // namespace Ostrel
