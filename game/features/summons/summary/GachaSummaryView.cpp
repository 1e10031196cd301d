/*
 * Builds the summary screen, with places for ten portraits and a button to pull again. The
 * portraits and the cost are set from outside; the view itself only reports the press and its
 * focus.
 */
#include "game/features/summons/summary/GachaSummaryView.h"

#include "data/CharacterData.h"
#include "data/GachaResultPayload.h"
#include "data/database/IDatabaseService.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/CalmOffer.h"

namespace Havrel {

void GachaSummaryView::Build(Builder<GachaSummaryView>& ui) {
    const auto screen = ui.ScreenBetweenBars();
    screen.Display("IDS_CAP_SUMMARY_TITLE").Centered();
    const auto results = screen.Column("Results").Grow().Gap(Space::Large).ContentY(Align::Center);
    // 3 + 4 + 3 makes ten places. They are appended row by row, so a place has the same index as
    // its result.
    for (const int count : {3, 4, 3}) {
        const auto row = results.Row().Centered();
        for (int i = 0; i < count; ++i)
            ui->_portraitList.emplace_back() = row.Add<CharacterPortraitGachaSummary>();
    }
    const auto offer = screen.Overlay().Height(Theme::ButtonHeight).Width(720).AlignX(Align::Center);
    const auto again = offer.PrimaryButton("Summon", "IDS_CAP_SUMMON_AGAIN_BTN");
    again.OnClick(&GachaSummaryView::SummonPressed);
    ui->_resummonCostText = again.Number().Named("Cost");
    again.With<CalmOffer>();
}

void GachaSummaryView::SetPortraits(const IDatabaseService& database, const GachaResults& results) const {
    for (std::size_t i = 0; i < _portraitList.size(); ++i) {
        // The index is checked before the result is read. With 7 results, places 7 to 9 get null
        // and are switched off, as is a place whose uid the database doesn't know.
        const auto character =
            i < results.size() ? database.Get<CharacterData>(results[i]->CharacterUid) : nullptr;
        Activate(_portraitList[i], character != nullptr);
        if (character) _portraitList[i]->Initialize(*character, results[i]->NewRecruit);
    }
}

void GachaSummaryView::SetResummonCost(std::string_view cost) const { _resummonCostText->SetText(cost); }

Routine GachaSummaryView::OnGainFocus() {
    // Raised before the base routine is awaited, so listeners run first.
    GainFocus();
    co_yield NavigationView::OnGainFocus();
}

}  // namespace Havrel
