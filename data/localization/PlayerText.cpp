#include "data/localization/PlayerText.h"

#include <algorithm>
#include <fmt/format.h>
#include <iterator>

#include "support/text/Text.h"

namespace Havrel {
namespace {

/// Input fields take no line breaks, but other clients may send them, and marks that turn round what follows.
bool BreaksOut(char16_t unit) {
    return unit < u' ' || (unit >= u'\u2028' && unit <= u'\u202E') ||
           (unit >= u'\u2066' && unit <= u'\u2069');
}

std::string Tamed(std::string_view written, std::size_t mostShown) {
    std::u16string units = ToUtf16(written);
    if (units.size() > mostShown) units.replace(mostShown, units.npos, u"…");
    std::ranges::replace_if(units, &BreaksOut, u' ');
    return ToUtf8(units);
}

}  // namespace

std::string PlayerText::Markup() const {
    // No tag, "loc:" key, "${...}" variable or "{0}" placeholder can do without one of these.
    constexpr std::string_view markers = "<>:${}";
    std::string markup;
    for (const char byte : Tamed(_written, _mostShown)) {
        if (markers.find(byte) == std::string_view::npos) {
            markup += byte;
        } else {
            fmt::format_to(std::back_inserter(markup), "<char={}>", static_cast<int>(byte));
        }
    }
    return markup;
}

}  // namespace Havrel
