/*
 * Normalizes and compares paths as text, without resolving symbolic links, and touches or searches
 * what they name on disk.
 */
#include "sdk/common/files/Paths.h"

#include <algorithm>
#include <fstream>

#include "support/text/LetterCase.h"

namespace Talvera {

namespace fs = std::filesystem;

std::string ToCanonicalPath(const std::string& path) { return fs::absolute(path).lexically_normal(); }

bool EqualsPath(const std::string& path, const std::string& otherPath) {
    return EqualsIgnoreCase(ToCanonicalPath(path), ToCanonicalPath(otherPath));
}

bool TouchFile(const std::string& path) noexcept {
    // Append mode creates a missing file but keeps the contents of one that is there.
    if (!std::ofstream(path, std::ios::app)) return false;
    std::error_code failure;
    fs::last_write_time(path, fs::file_time_type::clock::now(), failure);
    return !failure;
}

bool IsEmptyDirectory(const std::string& folder) {
    // Folders that hold nothing but folders still count as empty. A missing folder throws.
    return std::ranges::all_of(fs::recursive_directory_iterator(folder),
                               [](const fs::directory_entry& entry) { return entry.is_directory(); });
}

}  // namespace Talvera
