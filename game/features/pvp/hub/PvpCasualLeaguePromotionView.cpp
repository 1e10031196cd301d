/*
 * Celebrates a new league on a layer of its own. Build leaves it hidden, Show activates it and
 * fills in the icon, name and tier, and Close hides it again and tells whether it was up.
 */
#include "game/features/pvp/hub/PvpCasualLeaguePromotionView.h"

#include "data/PvpLeagueData.h"
#include "data/SpriteDataRef.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/InnerPopup.h"

namespace Havrel {

void PvpCasualLeaguePromotionView::Build(Builder<PvpCasualLeaguePromotionView>& ui) {
    ui.AsOverlay().Cover().Hidden();
    // Sorted apart from its parent, in the popups' layer, so it is drawn above the screen it
    // belongs to.
    SortAlone(ui, SortingLayer::Popups, 0);
    ui.Backdrop(Surface::Shade);
    // Catches touches beside the button that would otherwise reach the screen below.
    ui.TouchArea("Scrim");
    const auto content = ui.Column().Centered().Gap(Space::Large).Plays(Pop(0.4f));
    content.Display("IDS_PVP_LEAGUE_PROMOTE_TITLE");
    const auto badge = content.Overlay("Badge").Size(620).AlignX(Align::Center);
    badge.Rays();
    ui->_newLeagueIcon = badge.Icon({}, 400);
    ui->_newLeagueTierLabel = badge.Number().Named("Tier").FontSize(120);
    ui->_newLeagueName = content.Title().Named("League");
    content.PrimaryButton("Continue", "IDS_FTUE_CONTINUE_TAP_DESC")
        .AlignX(Align::Center)
        .OnClick(&PvpCasualLeaguePromotionView::OnContinueButtonPressed);
}

void PvpCasualLeaguePromotionView::Show(const PvpLeagueData& league, int tier) const {
    GetGameObject()->SetActive(true);
    _newLeagueIcon->ShowWithImage(SpriteBundledRef(league.Sprite));
    _newLeagueName->SetLocalizationKey(league.NameKey);
    _newLeagueTierLabel->SetText(tier);
}

bool PvpCasualLeaguePromotionView::Close() const {
    // Read before hiding, since afterwards it would be false in any case. A second Close in a row
    // returns false.
    const bool wasShown = GetGameObject()->IsActiveSelf();
    GetGameObject()->SetActive(false);
    return wasShown;
}

}  // namespace Havrel
