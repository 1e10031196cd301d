#include "engine/files/ReadFile.h"

#include <filesystem>
#include <fmt/core.h>
#include <fstream>

#include "core/errors/Errors.h"

namespace Ostrel {

std::optional<std::string> ReadFile(const std::string& path) {
    std::error_code missing;
    if (!std::filesystem::is_regular_file(path, missing)) return std::nullopt;

    std::ifstream file(path, std::ios::binary | std::ios::ate);
    std::string contents(file ? static_cast<std::size_t>(file.tellg()) : 0, '\0');
    file.seekg(0);
    file.read(contents.data(), static_cast<std::streamsize>(contents.size()));
    if (!file) throw IOException(fmt::format("'{}' can't be read.", path));
    return contents;
}

}  // namespace Ostrel
