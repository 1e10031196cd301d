#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "support/collections/OrderedDictionary.h"

namespace Ovrin {

/// The parameters of a URL, in the order in which their names first appear, each with all its values. A value
/// without a name stands under none.
class QueryParameters : public OrderedDictionary<std::optional<std::string>, std::vector<std::string>> {
public:
    /// The values joined by commas, or none.
    std::optional<std::string> Get(const std::optional<std::string>& name) const;
};

namespace UrlUtility {

/// Takes a query with or without its question mark.
QueryParameters ParseQueryString(std::string_view query);

/// Reads form-encoded text: a plus is a space, a percent sign with two hexadecimal digits one byte.
std::string Decode(std::string_view text);

/// Writes text as a part of an address: all but letters, digits and "-._~" as percent signs with two digits.
std::string Encode(std::string_view text);

/// The same as forms do it: a space is a plus, and the marks that stay are "-_.!*()".
std::string EncodeForm(std::string_view text);

/// Whether it is an "http" or "https" address with a host, and without blanks or control characters.
bool IsWebAddress(std::string_view url);

}  // namespace UrlUtility
}  // namespace Ovrin
