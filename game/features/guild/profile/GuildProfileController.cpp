/*
 * Shows the profile of one guild with its members, and for the player's own guild also the join
 * requests and invited players. Open subscribes to the guild's record, empties the lists, starts
 * fetching the members and draws. Later changes to the record come in through OnGuildChanged and
 * lead to another fetch and Refresh. The shown record is shared by all of this and can change
 * during a wait, so RefreshMembers compares it with its own copy before it goes on. The offered
 * buttons depend on whether the record is the player's own.
 */
#include "game/features/guild/profile/GuildProfileController.h"

#include <algorithm>

#include "data/localization/LocalizationUtil.h"
#include "game/features/guild/browser/JoinGuildController.h"
#include "game/features/guild/editor/EditGuildController.h"
#include "game/features/guild/members/InviteMemberController.h"
#include "game/features/guild/members/MemberActions.h"
#include "game/features/guild/screen/GuildController.h"
#include "game/features/guild/screen/GuildView.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/social/raid/GuildService.h"
#include "game/ui/players/reports/ReportController.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

void GuildProfileController::Open(std::shared_ptr<PublicGuildInfo> guild) {
    // OpenOwn passes null when the player has no guild.
    if (!guild) return;
    // Comes before the new record is stored: should this close a profile that is already open,
    // OnClosed still needs the old record to unsubscribe from.
    _navigation->Open(GuildPanelType::Profile, Bind<&GuildProfileController::OnClosed>(this));
    _guild = std::move(guild);
    _guild->OnChanged += Bind<&GuildProfileController::OnGuildChanged>(this);

    const auto view = Get<GuildView>();
    view->ShowPanel(view->Profile());
    view->Profile().ScrollToTop();
    // Refresh fills the lists only once the players are known, so without this those of the
    // previous guild would stand there until then.
    for (auto* const list :
         {&view->Profile().JoinRequests, &view->Profile().Members, &view->Profile().Invited})
        list->Show({});
    AwaitMembers();
    Refresh();
    Forget(Get<GuildService>()->UpdateScores({_guild}));
}

void GuildProfileController::AwaitMembers() {
    Task<bool> refresh = RefreshMembers();
    // If the names are already there, the fetch goes on in the background. Otherwise the member
    // list waits for it, and gets this method as the way to start over.
    if (KnowsPlayers()) return Forget(refresh);
    Get<GuildView>()->Profile().Members.Await(std::move(refresh),
                                              Bind<&GuildProfileController::AwaitMembers>(this));
}

void GuildProfileController::OnClosed() {
    // Clears the record as well as unsubscribing, so that a fetch still under way finds another
    // value and leaves the panel alone.
    std::exchange(_guild, nullptr)->OnChanged -= Bind<&GuildProfileController::OnGuildChanged>(this);
    Get<GuildView>()->HidePanel(Get<GuildView>()->Profile());
}

void GuildProfileController::OnGuildChanged() {
    if (!_guild) return;
    // A fetch can itself change the record and lead back here. Without this check it would start
    // the next one, and so on.
    if (_refreshing != _guild) Forget(RefreshMembers());
    Refresh();
}

Task<bool> GuildProfileController::RefreshMembers() {
    const auto guild = _refreshing = _guild;
    co_await _guilds.RefreshMembers(guild, false);
    // Asks for the own record only if the same guild is still shown after the wait.
    if (GuildInfo* const own = guild == _guild ? Own() : nullptr) {
        // Whoever has joined by now should not be listed as invited too.
        for (const auto& member : own->Members())
            own->RemoveInvited(member->AccountId);
    }
    // Another guild may have been opened during the wait, and its mark must not be wiped by this
    // older fetch.
    if (_refreshing == guild) _refreshing = nullptr;
    // The result no longer concerns the panel, so it counts as done and not as a failure.
    if (guild != _guild) co_return true;
    Refresh();
    co_return KnowsPlayers();
}

bool GuildProfileController::KnowsPlayers() const {
    const auto isKnown = [](const Ref<PlayerInfo>& player) { return player->Gamer() != nullptr; };
    const GuildInfo* const own = Own();
    // An empty member list counts as not fetched yet. Join requests matter only in the player's
    // own guild, and invited players are not checked at all.
    return !_guild->Members().empty() && std::ranges::all_of(_guild->Members(), isKnown) &&
           (!own || std::ranges::all_of(own->JoinRequests(), isKnown, &PlayerJoinRequestInfo::Player));
}

void GuildProfileController::Refresh() const {
    GuildProfilePanel& panel = Get<GuildView>()->Profile();
    panel.Show(*_guild, Own() ? PrivateParameters(*Own()) : PublicParameters());
    // A newcomer appears once he has a name.
    if (KnowsPlayers()) ShowPlayers();
}

void GuildProfileController::ShowPlayers() const {
    // A copy, so that sorting leaves the order in the record as it is.
    PlayerList ranked = _guild->Members();
    std::ranges::stable_sort(ranked, std::ranges::greater(), &PlayerInfo::GuildPoints);
    std::vector<PlayerEntry::Data> members, requests, invited;
    for (const auto& member : ranked) {
        members.push_back(EntryOf(member, true));
        // Taken after the entry is added, so ranks start at 1. Equal points do not share a rank:
        // 50, 30 and 30 become 1, 2 and 3, with the last two in their order from the record.
        members.back().Rank = std::to_string(members.size());
    }
    if (const GuildInfo* const own = Own()) {
        const auto actions = Get<MemberActions>();
        for (const auto& [player, expiry] : own->JoinRequests()) {
            PlayerEntry::Data& request = requests.emplace_back(EntryOf(player, false));
            request.OnAccept = {
                this, [actions, player] { KeepPressed(actions->AcceptJoinRequest(player->AccountId)); }};
            request.OnDecline = {
                this, [this, player] {
                    KeepPressed(Awaited("declineJoinGuild", _guilds.DeclineJoinGuild({player->AccountId})));
                }};
        }
        for (const auto& player : own->InvitedPlayers())
            invited.push_back(EntryOf(player, false));
    }
    GuildProfilePanel& panel = Get<GuildView>()->Profile();
    panel.Members.Show(members);
    panel.JoinRequests.Show(requests);
    panel.Invited.Show(invited);
}

PlayerEntry::Data GuildProfileController::EntryOf(const Ref<PlayerInfo>& player, bool isMember) const {
    // The options are gathered when the row is tapped, not when it is listed, so they follow the
    // roles of that moment. Those who are not members get only their profile.
    const auto offer = [this, player, isMember](const Ref<RectTransform>& row) {
        const auto actions = Get<MemberActions>();
        Get<GuildView>()->Menu().Offer(
            isMember ? actions->OptionsFor(player) : std::vector{actions->SeeProfile(player)}, *row);
    };
    return {.Player = player, .OnTapped = {this, offer}};
}

GuildProfilePanel::Parameters GuildProfileController::PrivateParameters(const GuildInfo& guild) const {
    const bool isOfAge = CoppaGdprUtil::GetCoppaAndGdprDisabled();
    // Points into the record and is not a copy, so the guild has to outlive the parameters.
    GuildProfilePanel::Parameters parameters{.Role = &guild.Role};
    if (guild.CanEdit()) parameters.Edit = {this, [this] { Forget(Get<EditGuildController>()->Open()); }};
    if (isOfAge && guild.CanInvite())
        parameters.Invite = {this, [this] { ShowInviteMemberView(_navigation); }};
    // Whoever can edit the guild is not offered to report it.
    if (isOfAge && !guild.CanEdit()) parameters.Report = Bind<&GuildProfileController::Report>(this);
    if (guild.HasPermission(GuildPermission::LeaveGuild))
        parameters.Quit = {this, [this] { KeepPressed(Quit()); }};
    return parameters;
}

GuildProfilePanel::Parameters GuildProfileController::PublicParameters() const {
    // Compares ids, where Own compares the records themselves. The player's guild may be shown
    // from a separate record, which ends up here and must not offer to join.
    const bool isHis = _model.IsGuilded() && _model.Guild()->Id == _guild->Id;
    GuildProfilePanel::Parameters parameters;
    // Nor is joining offered where the player has already asked, or where the guild is full.
    if (!_model.IsAsked(_guild->Id) && !isHis && !_guild->IsFull())
        parameters.Join = {this, [this] { KeepPressed(Get<JoinGuildController>()->Join(_guild)); }};
    if (CoppaGdprUtil::GetCoppaAndGdprDisabled())
        parameters.Report = Bind<&GuildProfileController::Report>(this);
    return parameters;
}

void GuildProfileController::Report() const {
    // Holds the guild itself, since the panel may be closed, and its record cleared, before the
    // report is sent.
    const auto send = [guilds = Ref(&_guilds), guild = _guild](std::string category,
                                                               std::string information) {
        return guilds->ReportGuild({guild->Id, std::move(category), guild->Alias().AsWritten(),
                                    guild->Description().AsWritten(), std::move(information)});
    };
    ShowReportPopup(*_navigation->GetContext(),
                    {.TitleKey = "IDS_SOCIAL_REPORT_GUILD_TITLE", .Summary = _guild->Alias(), .Send = send});
}

Task<> GuildProfileController::Quit() const {
    using Code = WebServices::QuitGuildResponse::FailureReasonCode;
    using enum GuildErrorType;
    // The request to leave is sent only after this wait is over.
    co_await _navigation->Agreement("IDS_GUILD_CONTEXTUALMENU_POP_ERROR_LEAVE_TITLE",
                                    "IDS_GUILD_CONTEXTUALMENU_POP_LEAVE_DESC", "IDS_GLOBAL_OK_BTN");
    const auto code = co_await Awaited("quitGuild", _guilds.QuitGuild());
    // Both codes mean that the local record no longer matches the server, so they share one error.
    // Other failures get the default.
    if (_navigation->Succeeded(code, {{Code::IsNotAuthorized, OutOfSync}, {Code::IsNotInGuild, OutOfSync}},
                               Default))
        Get<GuildController>()->ShowGuildView();
}

}  // namespace Havrel
