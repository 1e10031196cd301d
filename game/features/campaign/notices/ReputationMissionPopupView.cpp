/*
 * Lays out the popup about a reputation mission and picks its emblem. Both emblems are built in
 * the same overlay, and SetFactionRelatedInfo() leaves one of them active. The landmark's picture
 * shares that overlay and is cleared when the view is left.
 */
#include "game/features/campaign/notices/ReputationMissionPopupView.h"

#include "data/MilestoneResource.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/ui/portraits/PortraitImage.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void ReputationMissionPopupView::Build(Builder<ReputationMissionPopupView>& ui) {
    const auto dialog = ui.Dialog();
    const auto emblem = dialog.Overlay("Emblem").Height(IconSize::Huge);
    ui->_heroesReputationIcon =
        emblem.Icon("item crest color=#3F7DF0 icon=star", IconSize::Huge).Named("Heroes");
    ui->_villainsReputationIcon =
        emblem.Icon("item crest color=#D62F3C icon=skull", IconSize::Huge).Named("Villains");
    ui->_landmark = emblem.Add<PortraitImage>().Size(IconSize::Large).AlignX(Align::End);
    ui->_missionTitle = dialog.Paragraph().Named("Title").Centered();
    dialog.PrimaryButton("Go", "IDS_LW_LOCATION_GO_BTN").OnClick(&QuestionPopupView::Answer, int{Go});
    dialog.CloseCross().OnClick(&QuestionPopupView::Answer, int{Close});
}

void ReputationMissionPopupView::SetFactionRelatedInfo(const MilestoneResource& reputation) const {
    // Heroes are recognised by the uid of BattlePass_Points alone. Any other reputation gets the
    // villains' emblem.
    const bool isHeroes =
        reputation.Uid == PseudoEnumConverter::GetUid(PseudoEnums::Milestone::BattlePass_Points);
    Activate(_heroesReputationIcon, isHeroes);
    Activate(_villainsReputationIcon, !isHeroes);
}

Routine ReputationMissionPopupView::DoLeaveView() {
    _landmark->Clear();
    // Nothing here has to be waited for; this statement is what makes the function a coroutine.
    co_return;
}

}  // namespace Havrel
