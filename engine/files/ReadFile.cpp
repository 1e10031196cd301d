#include "engine/files/ReadFile.h"

#include <filesystem>
#include <fmt/core.h>
#include <fstream>

#include "core/errors/Errors.h"

namespace Ostrel {

std::optional<std::string> ReadFile(const std::string& path) {
    using std::filesystem::file_type;
    std::error_code failure;
    const file_type type = std::filesystem::status(path, failure).type();
    // Without a type there may well be a file, in a folder that is locked.
    if (type != file_type::regular && type != file_type::none) return std::nullopt;

    std::ifstream file(path, std::ios::binary | std::ios::ate);
    std::string contents(file ? static_cast<std::size_t>(file.tellg()) : 0, '\0');
    file.seekg(0);
    file.read(contents.data(), static_cast<std::streamsize>(contents.size()));
    if (!file) throw IOException(fmt::format("'{}' can't be read.", path));
    return contents;
}

}  // namespace Ostrel
