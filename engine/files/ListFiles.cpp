/*
 * Walks the entries of one folder, collects the regular files and sorts their paths, so that the
 * file system's own order doesn't show.
 */
#include "engine/files/ListFiles.h"

#include <algorithm>
#include <filesystem>
#include <fmt/core.h>

#include "core/errors/Errors.h"
#include "engine/files/Unfinished.h"

namespace Ostrel {

std::vector<std::string> ListFiles(const std::string& folder) {
    std::vector<std::string> files;
    std::error_code failure;
    std::filesystem::directory_iterator entry(folder, failure);
    for (; !failure && entry != std::filesystem::directory_iterator(); entry.increment(failure)) {
        // A file that vanishes during the walk fails only this check and is passed over; the walk
        // itself goes on.
        std::error_code gone;
        if (entry->is_regular_file(gone) && !IsUnfinished(entry->path().filename()))
            files.push_back(entry->path());
    }
    // A missing folder already fails when the iterator is made, so the list is still empty here.
    if (failure && failure != std::errc::no_such_file_or_directory)
        throw IOException(fmt::format("'{}' can't be listed: {}", folder, failure.message()));
    std::ranges::sort(files);
    return files;
}

}  // namespace Ostrel
