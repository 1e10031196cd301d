/*
 * Lays out the invite dialog once in Build and fills it from an event in Show. After that,
 * UpdateRewards refreshes the reward track alone, while title, picture and texts stay as Show left
 * them. Presses on the track and on the two invite buttons go to the handlers that Show was given.
 */
#include "game/features/events/invites/FriendInvitePopupView.h"

#include <vector>

#include "game/ui/widgets/builder/Builder.h"
#include "models/events/FriendInviteEventModel.h"

namespace Havrel {
namespace {

// Makes one stop for each milestone, in the model's order, so that a place on the track is also an
// index into MilestoneModels: the third stop is index 2 in both.
std::vector<RewardTrack::Stop> StopsOf(const FriendInviteEventModel& model) {
    std::vector<RewardTrack::Stop> stops;
    for (const FriendInviteMilestoneModel& milestone : model.MilestoneModels())
        stops.push_back({milestone.CompletionThreshold, milestone.ProgressStateType});
    return stops;
}

}  // namespace

void FriendInvitePopupView::Build(Builder<FriendInvitePopupView>& ui) {
    const auto dialog = ui.Dialog();
    ui->_title = dialog.Title();
    const auto picture = dialog.Picture().Height(300);
    picture->SetKeepsAspect(false);
    picture->SetCrops(true);
    picture.IconButton("Info", "information-variant")
        .Pin(Align::Start, Align::Start, {Space::Small, -Space::Small})
        .OnClick(&FriendInvitePopupView::ToggleInfoPanel);
    ui->_background = picture;
    ui->_description = dialog.Paragraph().Named("Description");
    ui->_infoText = dialog.Paragraph().Named("InfoText").FontSize(30).Tint(Theme::Info);
    ui->_track = dialog.Well().Add<RewardTrack>("Track");

    const auto buttons = dialog.Row().ContentX(Align::Stretch).Gap(Space::Medium);
    // Both buttons run the same member handler, which is bound here and gets its action later, in
    // Show.
    buttons.SecondaryButton("Share", "IDS_INVITE_SHARE_BTN").OnClick(&FriendInvitePopupView::_sharePressed);
    buttons.PrimaryButton("Invite", "IDS_INVITE_BTN").OnClick(&FriendInvitePopupView::_sharePressed);
    dialog.CloseCross().OnClick(&PopupViewBase::OnBackOut);
}

void FriendInvitePopupView::Show(const FriendInviteHubEvent& event, Handler<> sharePressed,
                                 const Handler<int>& rewardPressed) {
    const FriendInviteEventModel& model = event.Model();
    _sharePressed = std::move(sharePressed);
    _title->SetText(event.Title);
    _background->SetSprite(event.EventSprite());
    _description->SetVariable("level", model.CompletionLevel());
    _description->SetLocalizationKey("IDS_INVITE_POP_DESC");
    _infoText->SetVariable("level", model.CompletionLevel());
    _infoText->SetLocalizationKey("IDS_INVITE_POP_INFO_DESC");
    // ToggleInfoPanel only flips the present state, so a popup shown again could otherwise begin
    // with the info open.
    Activate(_infoText, false);
    _track->Initialize(model.CurrentProgress(), StopsOf(model), rewardPressed);
}

void FriendInvitePopupView::UpdateRewards(const FriendInviteEventModel& model) const {
    // The press handler isn't passed again, since only the progress and the states of the stops
    // change here.
    _track->Update(model.CurrentProgress(), StopsOf(model));
}

}  // namespace Havrel
