#include "data/localization/PlayerText.h"

#include <fmt/format.h>
#include <iterator>

#include "support/text/Text.h"

namespace Havrel {

std::string PlayerText::Markup() const {
    // No tag, "loc:" key, "${...}" variable or "{0}" placeholder can do without one of these.
    constexpr std::string_view markers = "<>:${}";
    std::string markup;
    for (const char byte : DecodeUtf8(_written)) {
        if (markers.find(byte) == std::string_view::npos) {
            markup += byte;
        } else {
            fmt::format_to(std::back_inserter(markup), "<char={}>", static_cast<int>(byte));
        }
    }
    return markup;
}

}  // namespace Havrel
