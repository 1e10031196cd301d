#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Namespaces.h"

// Rules on the text of paths. Their segments stand between slashes; a path that begins with one is absolute.
// "." and ".." are resolved by these rules alone, so a path never climbs above its beginning.

namespace Ovrin::PathUtilities {

/// Takes off one slash or backslash at the end.
std::string_view RemoveLastSeparator(std::string_view path) noexcept;

/// The plainest form of an absolute path.
std::string Canonicalize(std::string_view path);

/// Leads from the directory to the file, which has to be relative.
std::string Combine(std::string_view directory, std::string_view file);
std::string Combine(const std::vector<std::string>& paths);

/// The current directory of the process stands in for an empty one.
std::string GetAbsolutePath(std::string_view input, std::string_view directory = {});

/// How to get from the directory to the input. Both are absolute and taken as they are written.
std::string GetRelativePath(std::string_view input, std::string_view directory = {});

/// The directory that both absolute paths lie in.
std::string GetCommonPrefix(std::string_view input1, std::string_view input2);

}  // namespace Ovrin::PathUtilities
