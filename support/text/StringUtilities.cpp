/*
 * Edits the extension of a path as plain text, and quotes arguments for command lines. The
 * extension functions rest on one search for the last full stop; both quoting functions build the
 * result in a single pass.
 */
#include "support/text/StringUtilities.h"

namespace Ovrin::StringUtilities {
namespace {

std::size_t FindExtension(std::string_view path) noexcept {
    // If a slash comes last, the stop belongs to a directory: "a.b/c" has no extension.
    const std::size_t mark = path.find_last_of("./");
    return mark != path.npos && path[mark] == '.' ? mark : path.npos;
}

}  // namespace

std::string_view GetExtension(std::string_view path) noexcept {
    const std::size_t stop = FindExtension(path);
    return stop == path.npos ? std::string_view() : path.substr(stop + 1);
}

std::string_view StripExtension(std::string_view path) noexcept {
    // Without an extension the search gives npos, and substr then returns the whole path.
    return path.substr(0, FindExtension(path));
}

std::string AddExtension(std::string_view path, std::string_view extension) {
    std::string result(path);
    if (!extension.empty()) result.append(".").append(extension);
    return result;
}

std::string ChangeExtension(std::string_view path, std::string_view extension) {
    return AddExtension(StripExtension(path), extension);
}

std::string QuotePosix(std::string_view text) {
    std::string quoted = "'";
    for (const char character : text) {
        if (character == '\'') {
            // Closes the quotes, adds an escaped quotation mark and opens them again: it's becomes
            // 'it'\''s'.
            quoted += "'\\''";
        } else {
            quoted += character;
        }
    }
    return quoted += '\'';
}

std::string QuoteWindows(std::string_view text) {
    const bool isWrapped = text.empty() || text.find(' ') != text.npos;
    std::string quoted(isWrapped ? "\"" : "");
    std::size_t backslashes = 0;
    for (const char character : text) {
        // Backslashes are doubled only where they would otherwise escape a quotation mark.
        if (character == '"') quoted.append(backslashes + 1, '\\');
        backslashes = character == '\\' ? backslashes + 1 : 0;
        quoted += character;
    }
    // Backslashes at the end would escape the closing quotation mark, so they are doubled when
    // there is one.
    if (isWrapped) quoted.append(backslashes, '\\').append("\"");
    return quoted;
}

}  // namespace Ovrin::StringUtilities
