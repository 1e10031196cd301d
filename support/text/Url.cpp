/*
 * Cuts an address into its parts from left to right. Each step takes a piece off the front of the
 * same view and leaves the mark that ended it, so scheme, authority, path and query have to be
 * read in this order. A fragment stays behind in the view and is dropped.
 */
#include "support/text/Url.h"

#include <algorithm>
#include <cctype>

#include "support/text/LetterCase.h"
#include "support/text/Numbers.h"

namespace Ovrin {

namespace {

std::string_view TakeUpTo(std::string_view& text, std::string_view marks) {
    const std::string_view taken = text.substr(0, text.find_first_of(marks));
    text.remove_prefix(taken.size());
    return taken;
}

bool IsScheme(std::string_view text) {
    const auto isAllowed = [](unsigned char c) {
        return std::isalnum(c) || c == '+' || c == '-' || c == '.';
    };
    return !text.empty() && std::isalpha(static_cast<unsigned char>(text[0])) &&
           std::ranges::all_of(text, isAllowed);
}

bool ReadAuthority(std::string_view authority, Url& url) {
    // Without an '@', rfind gives npos, and npos + 1 wraps to 0, so nothing is removed.
    authority.remove_prefix(authority.rfind('@') + 1);
    if (authority.starts_with('[')) {
        url.Host = ToLower(TakeUpTo(authority, "]").substr(1));
        // Nothing left means that the closing bracket was not found.
        if (authority.empty()) return false;
        authority.remove_prefix(1);
    } else {
        url.Host = ToLower(TakeUpTo(authority, ":"));
    }
    // A colon with nothing behind it counts as no port: "host:" is accepted.
    if (authority.empty() || authority == ":") return true;
    // Anything but a colon here, as in "[::1]x", leaves the port empty and so fails.
    if (authority.starts_with(':')) url.Port = TryParse<std::uint16_t>(authority.substr(1));
    return url.Port.has_value();
}

}  // namespace

std::optional<Url> Url::TryParse(std::string_view text) {
    // The bytes are compared unsigned, or those of UTF-8 beyond 0x7F could be negative and pass
    // for blanks.
    if (std::ranges::any_of(text, [](unsigned char c) { return c <= ' ' || c == 0x7F; })) return std::nullopt;
    const std::string_view scheme = TakeUpTo(text, ":");
    // The colon itself stays in the text, so an empty text means that there was none.
    if (text.empty() || !IsScheme(scheme)) return std::nullopt;
    text.remove_prefix(1);

    Url url{.Scheme = ToLower(scheme)};
    if (text.starts_with("//")) {
        text.remove_prefix(2);
        if (!ReadAuthority(TakeUpTo(text, "/?#"), url)) return std::nullopt;
    }
    url.Path = TakeUpTo(text, "?#");
    url.Query = TakeUpTo(text, "#");
    return url;
}

}  // namespace Ovrin
