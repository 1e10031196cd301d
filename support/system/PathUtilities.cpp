/*
 * Works on paths as lists of segments: they are split at slashes, changed or compared, and joined
 * again. The segments are views into the caller's text, which must outlive them. Only a missing
 * directory and the test for a directory in GetRelativePath consult the system; the rest is text
 * alone.
 */
#include "support/system/PathUtilities.h"

#include <algorithm>
#include <filesystem>
#include <fmt/format.h>

#include "core/errors/Errors.h"

namespace Ovrin::PathUtilities {
namespace {

using Segments = std::vector<std::string_view>;

bool IsAbsolute(std::string_view path) noexcept { return path.starts_with('/'); }

void RequireAbsolute(std::string_view path, const char* message, const char* parameterName) {
    if (!IsAbsolute(path)) throw ArgumentException(message, parameterName);
}

Segments Split(std::string_view path) {
    Segments segments;
    while (!path.empty()) {
        // Without another slash, find gives npos and the minimum takes the rest. Empty segments
        // are dropped, so "/a//b/" yields a and b.
        const std::size_t length = std::min(path.find('/'), path.size());
        if (length > 0) segments.push_back(path.substr(0, length));
        path.remove_prefix(std::min(length + 1, path.size()));
    }
    return segments;
}

std::string Join(const Segments& segments, bool isAbsolute) {
    std::string path(isAbsolute ? "/" : "");
    for (const std::string_view segment : segments) {
        // The root already ends in a slash, so "/" and "a" make "/a" and not "//a".
        if (!path.empty() && !path.ends_with('/')) path += '/';
        path += segment;
    }
    return path;
}

/// Follows the path from where the segments lead.
void Follow(Segments& segments, std::string_view path) {
    for (const std::string_view segment : Split(path)) {
        if (segment == "..") {
            // At the beginning there is nothing left to remove, so "/../a" leads to "/a".
            if (!segments.empty()) segments.pop_back();
        } else if (segment != ".") {
            segments.push_back(segment);
        }
    }
}

// Compares whole segments, so "/a/bc" and "/a/bd" have only a in common. No more than `most`
// segments of the left path count.
std::ptrdiff_t CountCommon(const Segments& left, const Segments& right, std::ptrdiff_t most) {
    const auto end = left.begin() + std::min(most, std::ssize(left));
    return std::mismatch(left.begin(), end, right.begin(), right.end()).first - left.begin();
}

std::string CurrentDirectory() { return std::filesystem::current_path().string(); }

}  // namespace

std::string_view RemoveLastSeparator(std::string_view path) noexcept {
    if (path.ends_with('/') || path.ends_with('\\')) path.remove_suffix(1);
    return path;
}

std::string Canonicalize(std::string_view path) {
    RequireAbsolute(path, "Path is not absolute.", "path");
    Segments segments;
    Follow(segments, path);
    return Join(segments, true);
}

// The file may climb out of the directory: "/a/b" with "../c" gives "/a/c". The result is absolute
// only if the directory is.
std::string Combine(std::string_view directory, std::string_view file) {
    if (IsAbsolute(file)) throw ArgumentException("File path is absolute.", "file");
    Segments segments;
    Follow(segments, directory);
    Follow(segments, file);
    return Join(segments, IsAbsolute(directory));
}

std::string Combine(const std::vector<std::string>& paths) {
    Segments segments;
    for (std::size_t i = 0; i < paths.size(); ++i) {
        // Only the first path may be absolute. The message counts from 1.
        if (i > 0 && IsAbsolute(paths[i]))
            throw ArgumentException(fmt::format("File path #{} is absolute", i + 1), "paths");
        Follow(segments, paths[i]);
    }
    return Join(segments, !paths.empty() && IsAbsolute(paths[0]));
}

std::string GetAbsolutePath(std::string_view input, std::string_view directory) {
    if (IsAbsolute(input)) return Canonicalize(input);
    return directory.empty() ? Combine(CurrentDirectory(), input) : Combine(directory, input);
}

std::string GetRelativePath(std::string_view input, std::string_view directory) {
    RequireAbsolute(input, "Input is not absolute.", "input");
    // Owns the text that the view and its segments point into, so it has to live until the result
    // is joined.
    const std::string current = directory.empty() ? CurrentDirectory() : std::string();
    if (directory.empty()) directory = current;
    RequireAbsolute(directory, "Directory is not absolute.", "directory");

    const Segments to = Split(input);
    const Segments from = Split(directory);
    // A file isn't a place to start from, even if the directory bears its name.
    std::error_code unreadable;
    const bool isDirectory = std::filesystem::is_directory(std::filesystem::path(input), unreadable);
    // For anything but a directory, the last segment is kept out of the comparison, so the result
    // always names it. From directory "/a/b" to a file "/a/b", one segment is common and the way
    // is "../b".
    const std::ptrdiff_t common =
        CountCommon(to, from, std::max<std::ptrdiff_t>(0, std::ssize(to) - (isDirectory ? 0 : 1)));

    // One step up for each segment of the directory that isn't shared: from "/a/b" to "/a/c/d"
    // gives "../c/d".
    Segments way(from.size() - static_cast<std::size_t>(common), "..");
    way.insert(way.end(), to.begin() + common, to.end());
    return way.empty() ? "." : Join(way, false);
}

std::string GetCommonPrefix(std::string_view input1, std::string_view input2) {
    if (input1.empty()) throw ArgumentNullException("input1");
    if (input2.empty()) throw ArgumentNullException("input2");
    RequireAbsolute(input1, "Input #1 is not absolute.", "input1");
    RequireAbsolute(input2, "Input #2 is not absolute.", "input2");
    Segments segments = Split(input1);
    // The segments are cut to the shared ones; if none are shared, the join still gives "/".
    segments.resize(static_cast<std::size_t>(CountCommon(segments, Split(input2), std::ssize(segments))));
    return Join(segments, true);
}

}  // namespace Ovrin::PathUtilities
