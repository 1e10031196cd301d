/*
 * Builds the panel of a guild's profile and fills it from a record. Build creates the header, the
 * three player lists and the buttons once. Show then sets the header and buttons on each refresh,
 * while the controller fills the lists separately. What can be pressed follows from the actions in
 * the parameters, so the panel knows nothing of roles or permissions.
 */
#include "game/features/guild/profile/GuildProfilePanel.h"

#include "game/features/guild/rows/GuildEntry.h"
#include "game/services/social/guild/PublicGuildInfo.h"
#include "game/ui/players/forms/ButtonAction.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {
namespace {

// Returns the text inside the pill and not the pill, because that is what Show later has to set.
Builder<Label> AddFact(const Node& row, std::string name, std::string_view icon) {
    const auto fact = row.Pill(std::move(name)).Gap(Space::Tiny);
    fact.Icon(icon, IconSize::Tiny).Tint(Theme::Accent);
    return fact.Text().FontSize(32);
}

}  // namespace

void GuildProfilePanel::Build(Builder<GuildProfilePanel>& ui) {
    ui.AsColumn().Gap(Space::Medium);
    const auto header = ui.Card("Header").Gap(Space::Small);
    const auto top = header.Row().Gap(Space::Medium);
    ui->_icon = top.Add<GuildIcon>().Size(IconSize::Large);
    const auto names = top.Column().Grow().Gap(Space::Tiny);
    const auto name = names.Row().Gap(Space::Tiny);
    ui->_role = name.Add<RoleBadges>();
    ui->_name = name.Heading().Named("Name").Grow().ContentX(Align::Start);
    ui->_location = names.Note().Named("Location").ContentX(Align::Start);
    ui->_reportButton = top.IconButton("Report", "flag", Tone::Muted);
    ui->_description = header.Paragraph().Named("Description").ContentX(Align::Start);
    const auto facts = header.Row().Gap(Space::Small);
    ui->_memberCount = AddFact(facts, "MemberCount", "account-multiple");
    ui->_score = AddFact(facts, "GuildScore", "trophy");
    ui->_type = AddFact(facts, "Type", "key");

    const auto lists = ui.ScrollList();
    ui->_lists = lists;
    // The order of these calls is the order on screen, with the requests that wait for an answer
    // above the members.
    ui->JoinRequests.Build(lists, "JoinRequests", "IDS_GUILD_PROFILE_REQUESTS_TITLE");
    ui->Members.Build(lists, "Members", "IDS_GUILD_MEMBERS_TITLE");
    ui->Invited.Build(lists, "Invited", "IDS_GUILD_PROFILE_INVITED_TITLE");

    const auto buttons = ui.Row("Buttons").ContentX(Align::Stretch).Gap(Space::Small);
    ui->_quitButton = buttons.DangerButton("Quit", "IDS_GUILD_PROFILE_LEAVE_BTN");
    ui->_editButton = buttons.SecondaryButton("Edit", "IDS_GUILD_PROFILE_EDIT_BTN");
    ui->_inviteButton = buttons.PrimaryButton("Invite", "IDS_GUILD_PROFILE_INVITE_BTN");
    // Only a first label: Show replaces it whenever joining is offered.
    ui->_joinButton = buttons.PrimaryButton("Join", "IDS_GUILD_PROFILE_JOINGUILD_BTN");
}

void GuildProfilePanel::Show(const PublicGuildInfo& guild, const Parameters& parameters) const {
    _icon->Show(guild.IconId);
    _role->Show(parameters.Role);
    _name->SetText(guild.Alias().Markup());
    _description->SetText(guild.Description().Markup());
    // An empty description is switched off, so that it leaves no blank paragraph in the header.
    Activate(_description, !guild.Description().IsEmpty());
    _location->SetText(guild.LocationName());
    _type->SetLocalizationKey(TypeKeyOf(guild));
    _memberCount->SetText(MemberCountText(guild));
    _score->SetText(guild.GuildScore);

    // Each button is set on each call, even without an action, so that none keeps the one from the
    // guild shown before.
    OfferAction(*_joinButton, parameters.Join);
    OfferAction(*_editButton, parameters.Edit);
    OfferAction(*_inviteButton, parameters.Invite);
    OfferAction(*_quitButton, parameters.Quit);
    OfferAction(*_reportButton, parameters.Report);
    // An open guild is joined directly, while the others only take a request, and the label tells
    // which it will be.
    if (parameters.Join)
        _joinButton->SetLocalizationKey(guild.Type == GuildType::Open ? "IDS_GUILD_PROFILE_JOINGUILD_BTN"
                                                                      : "IDS_GUILD_PROFILE_REQUESTJOIN_BTN");
}

// The position is counted from the bottom, so 1 is the top of the list and 0 its end.
void GuildProfilePanel::ScrollToTop() const { _lists->SetVerticalPosition(1); }

}  // namespace Havrel
