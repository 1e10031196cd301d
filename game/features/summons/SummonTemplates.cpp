/*
 * Gives the table of summon views that can be built from templates, where a row ties a path and a
 * name to the Built function of its type.
 */
#include "game/features/summons/SummonTemplates.h"

#include "game/features/summons/banners/GachaView.h"
#include "game/features/summons/odds/GachaOddsInfoPopup.h"
#include "game/features/summons/opening/GachaOpeningSequenceScene.h"
#include "game/features/summons/opening/GachaOpeningSequenceView.h"
#include "game/features/summons/summary/GachaSummaryView.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

std::span<const TemplateRow> SummonTemplates() {
    // Static storage keeps the rows alive after the return, since the span only points at them.
    static constexpr TemplateRow rows[] = {
        {"views/gacha", "GachaOddsInfoPopupView", Built<GachaOddsInfoPopupView>},
        {"views/gacha", "GachaOpeningSequenceScene", Built<GachaOpeningSequenceScene>},
        {"views/gacha", "GachaOpeningSequenceView", Built<GachaOpeningSequenceView>},
        {"views/gacha", "GachaSummaryView", Built<GachaSummaryView>},
        {"views/gacha", "GachaView", Built<GachaView>},
    };
    return rows;
}

}  // namespace Havrel
