/*
 * Lists the one template of the rating popup; the table is static, so the returned span stays
 * valid.
 */
#include "game/features/rating/RatingTemplates.h"

#include "game/features/rating/RateAppPopupView.h"

namespace Havrel {

std::span<const TemplateRow> RatingTemplates() {
    static constexpr TemplateRow rows[] = {{"views/global", "RateAppPopupView", Built<RateAppPopupView>}};
    return rows;
}

}  // namespace Havrel
