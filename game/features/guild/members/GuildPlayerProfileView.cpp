/*
 * Shows a player's public profile to the guild, with a button to invite him. SetupInfo passes the
 * name, portrait, title, reputation and teams on to the ProfileView, and the helpers above it turn
 * the saved teams into roster models. ShowInvite is separate, so a profile can be shown without an
 * invitation.
 */
#include "game/features/guild/members/GuildPlayerProfileView.h"

#include "data/CharacterTeamState.h"
#include "data/FactionTeamsState.h"
#include "data/PlayerProfileTitleData.h"
#include "data/PlayerPublicInfo.h"
#include "data/PublicPlayerState.h"
#include "data/RosterState.h"
#include "data/TeamState.h"
#include "data/TeamsState.h"
#include "data/database/IDatabaseService.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/social/players/PlayerInfo.h"
#include "game/ui/players/forms/ButtonAction.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {
namespace {

/// Without those whom his roster or our design lacks.
ProfileView::Team GetCharactersFromTeam(const TeamState& team, const RosterState& roster,
                                        const Ref<IDatabaseService>& database) {
    ProfileView::Team members;
    for (const auto& slot : team.CharacterTeamStates) {
        // A slot may be empty, and the lookups depend on each other: no character gives no state,
        // no state gives no data, and without data the slot is skipped. Five slots with one empty
        // give four members, so a member's place need not be that of his slot.
        const auto* const state =
            slot->Character ? roster.CharacterStates.Find(slot->Character->Uid) : nullptr;
        const auto data =
            state ? CharacterDataWrapper::CreateCharacterDataWrapper(*database, *slot->Character) : nullptr;
        if (data) members.push_back(std::make_shared<RosterCharacterModel>(data, *state, database));
    }
    return members;
}

std::vector<ProfileView::Team> TeamsOf(const PlayerPublicInfo& profile,
                                       const Ref<IDatabaseService>& database) {
    // Both are needed, as the teams name the characters and the roster holds their state. A
    // profile that lacks either shows no teams.
    if (!profile.TeamsState || !profile.RosterState) return {};
    // Reads the teams saved under the neutral faction and leaves those of other factions aside.
    const auto* const saved = profile.TeamsState->FactionsTeams.FindObject(
        PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral));
    if (!saved) return {};
    std::vector<ProfileView::Team> teams;
    // A team that has lost all its members is still added, empty, so that an index means the same
    // team here as in the saved list.
    for (const auto& team : saved->Teams)
        teams.push_back(GetCharactersFromTeam(*team, *profile.RosterState, database));
    return teams;
}

}  // namespace

void GuildPlayerProfileView::Build(Builder<GuildPlayerProfileView>& ui) {
    const auto screen = ui.ScreenBetweenBars();
    screen.Title("IDS_GUILD_PLAYER_PROFILE_TITLE");
    ui->_waiting = screen.Add<AwaitedContent>();
    const auto profile = screen.Add<ProfileView>();
    ui->_profileView = profile;
    // Set here because the waiting element is added first and the profile doesn't exist until the
    // line after it.
    ui->_waiting->Content = profile;
    screen.Spacer();
    // Hidden from the start, so a profile offers no invitation before ShowInvite is called.
    ui->_inviteButton = screen.PrimaryButton("Invite", "IDS_GUILD_PROFILE_INVITE_BTN").Hidden();
}

void GuildPlayerProfileView::SetupInfo(const PlayerInfo& player,
                                       const Ref<IDatabaseService>& database) const {
    const PlayerPublicInfo& profile = player.PublicInfo();
    // May be null; the portrait is then given null, and the title is left out by the check below.
    const PublicPlayerState* const state = profile.PlayerState.get();
    _profileView->SetGamerId(player.Alias(), player.Tag());
    _profileView->Portrait().Show(state, *database);
    _profileView->SetTitleDisplay(state && state->PlayerTitle
                                      ? database->Get<PlayerProfileTitleData>(state->PlayerTitle->Uid).get()
                                      : nullptr);
    _profileView->SetReputation(profile.HeroReputation);
    // Hands back the index that is selected now, so that filling the profile again doesn't throw
    // the viewer back to another team.
    _profileView->SetPlayerTeams(TeamsOf(profile, database), _profileView->SelectedTeamIndex());
}

void GuildPlayerProfileView::ShowInvite(const Handler<>& invite) const {
    OfferAction(*_inviteButton, invite);
}

}  // namespace Havrel
