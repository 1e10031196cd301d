/*
 * Answers small questions about colours: which one to recommend, which occurs most often and which
 * text names it. The functions keep no state.
 */
#include "game/ui/widgets/texts/ColorUtil.h"

#include <optional>

#include "data/colors/ColorWheel.h"

namespace Havrel {

ColorType ColorUtil::GetRecommendedColor(ColorType against) noexcept {
    return IsBasicColor(against) ? GetWeakColor(against) : ColorType::Blue;
}

ColorType ColorUtil::GetMostUsedColor(const OrderedDictionary<ColorType, int>& counts) {
    ColorType best = ColorType::NoColor;
    std::optional<int> most;
    for (const auto& [color, count] : counts) {
        // Only a higher count replaces the best so far. The first entry is taken whatever its
        // count, even 0.
        if (most && count <= *most) continue;
        best = color;
        most = count;
    }
    return best;
}

std::string_view ColorUtil::GetLocKey(ColorType color) noexcept {
    constexpr std::string_view Keys[] = {"IDS_TAG_BLUE_TITLE", "IDS_TAG_GREEN_TITLE", "IDS_TAG_PURPLE_TITLE",
                                         "IDS_TAG_RED_TITLE", "IDS_TAG_YELLOW_TITLE"};
    // The enumerator's number is the index, so the keys must stay in the order of the basic
    // colours in ColorType.
    return IsBasicColor(color) ? Keys[static_cast<int>(color)] : "";
}

}  // namespace Havrel
