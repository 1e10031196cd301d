/*
 * Builds the popup with its two fields for alias and tag, a warning line and two buttons. It
 * judges no input: changes and clicks go to the handlers passed to Initialize, which also resets
 * the popup.
 */
#include "game/features/guild/members/PlayerSearchPopupView.h"

#include "game/services/social/gamer-id/GamerIdRules.h"
#include "game/ui/players/forms/ButtonAction.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void PlayerSearchPopupView::Build(Builder<PlayerSearchPopupView>& ui) {
    const auto dialog = ui.Dialog();
    dialog.Title("IDS_GUILD_INVITE_TITLE");
    dialog.Paragraph("IDS_GUILD_INVITE_DESC");
    const auto fields = dialog.Row().Gap(Space::Small);
    ui->_aliasField = fields.TextField("Alias", "IDS_GUILD_INVITE_ALIAS_DESC")
                          .Grow()
                          .OnChange(&PlayerSearchPopupView::OnChanged);
    // One more than is allowed, so that an alias that is too long reaches the controller and can
    // be explained, instead of being cut off without a word.
    ui->_aliasField->CharacterLimit = GamerIdRules::MaxAliasLength + 1;
    fields.Heading("#");
    ui->_tagField = fields.TextField("Tag", "0000").Width(200).OnChange(&PlayerSearchPopupView::OnChanged);
    ui->_warning = dialog.Add<WarningLine>("Warning");
    const auto buttons = dialog.Row().ContentX(Align::Stretch).Gap(Space::Medium);
    ui->_profileButton = buttons.SecondaryButton("Profile", "IDS_GUILD_CONTEXTUALMENU_SEEPROFILE_BTN");
    ui->_inviteButton = buttons.PrimaryButton("Invite", "IDS_GUILD_PROFILE_INVITE_BTN");
    dialog.CloseCross().OnClick(&PopupViewBase::OnBackOut);
}

void PlayerSearchPopupView::Initialize(Parameters parameters) {
    // Cleared without notice, since the handler for changes is only replaced below.
    _aliasField->SetTextWithoutNotice({});
    _tagField->SetTextWithoutNotice({});
    _changed = std::move(parameters.Changed);
    SetAction(*_inviteButton, std::move(parameters.Invite));
    SetAction(*_profileButton, std::move(parameters.Search));
    // Empty fields make no valid id, so both buttons start switched off.
    EnableSearch(false);
    _warning->Show({});
}

void PlayerSearchPopupView::EnableSearch(bool isEnabled) const {
    _inviteButton->SetInteractable(isEnabled);
    _profileButton->SetInteractable(isEnabled);
}

}  // namespace Havrel
