/*
 * Reads and writes percent-encoded text, and takes queries apart. Decoding gathers bytes and makes
 * a text of them only at the end, because one character may be spread over several escapes.
 * Queries are cut at their separators before anything is decoded, so that an escaped '&' or '='
 * stays within its name or value.
 */
#include "support/text/UrlUtility.h"

#include <algorithm>
#include <charconv>
#include <fmt/ranges.h>

#include "support/text/LetterCase.h"
#include "support/text/Text.h"

namespace Ovrin {
namespace {

/// Leaves letters, digits and these marks as they are.
std::string Escape(std::string_view text, std::string_view marks) {
    constexpr std::string_view digits = "0123456789ABCDEF";
    constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    std::string encoded;
    encoded.reserve(text.size());
    for (const char letter : text) {
        if (plain.find(letter) != plain.npos || marks.find(letter) != marks.npos) {
            encoded += letter;
        } else {
            // A negative char would give an index outside the digits. The two bytes of "é", C3 and
            // A9, become "%C3%A9".
            const auto byte = static_cast<unsigned char>(letter);
            encoded += {'%', digits[byte >> 4], digits[byte & 15]};
        }
    }
    return encoded;
}

}  // namespace

std::optional<std::string> QueryParameters::Get(const std::optional<std::string>& name) const {
    const auto* values = Find(name);
    // A name that is there with an empty value gives an empty text, not none.
    return values ? std::optional(fmt::format("{}", fmt::join(*values, ","))) : std::nullopt;
}

QueryParameters UrlUtility::ParseQueryString(std::string_view query) {
    QueryParameters parameters;
    if (query.starts_with('?')) query.remove_prefix(1);
    while (!query.empty()) {
        const std::string_view pair = query.substr(0, query.find('&'));
        // The last pair has no '&' behind it; the minimum keeps the view from losing more than it
        // has.
        query.remove_prefix(std::min(pair.size() + 1, query.size()));
        const std::size_t equals = pair.find('=');
        // Only the first '=' separates: "a=b=c" is the name "a" with the value "b=c".
        if (equals == pair.npos) {
            parameters.GetOrAdd(std::nullopt).push_back(Decode(pair));
        } else {
            parameters.GetOrAdd(Decode(pair.substr(0, equals))).push_back(Decode(pair.substr(equals + 1)));
        }
    }
    return parameters;
}

std::string UrlUtility::Decode(std::string_view text) {
    std::string bytes;
    bytes.reserve(text.size());
    for (std::size_t at = 0; at < text.size(); ++at) {
        unsigned char byte = 0;
        const char* digits = text.data() + at + 1;
        // Both digits have to be within the text and both have to be read. In "%4G" only one is,
        // so the percent sign stays as it stands.
        if (text[at] == '%' && at + 2 < text.size() &&
            std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
            bytes += static_cast<char>(byte);
            at += 2;
        } else {
            bytes += text[at] == '+' ? ' ' : text[at];
        }
    }
    return DecodeUtf8(bytes);
}

std::string UrlUtility::Encode(std::string_view text) { return Escape(text, "-._~"); }

std::string UrlUtility::EncodeForm(std::string_view text) {
    // Spaces pass through unescaped and are replaced afterwards. A plus in the text is "%2B" by
    // then, so the two can't be confused.
    std::string encoded = Escape(text, "-_.!*() ");
    std::ranges::replace(encoded, ' ', '+');
    return encoded;
}

bool UrlUtility::IsWebAddress(std::string_view url) {
    if (!StartsWithIgnoreCase(url, "http://") && !StartsWithIgnoreCase(url, "https://")) return false;
    const std::string_view rest = url.substr(url.find('/') + 2);
    return !rest.empty() && rest.find_first_of("/?#:") != 0 &&
           std::ranges::none_of(rest, [](unsigned char byte) { return byte <= ' ' || byte == 0x7f; });
}

}  // namespace Ovrin
