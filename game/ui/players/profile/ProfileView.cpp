/*
 * Shows who a player is and lets his saved teams be paged through. `SetPlayerTeams` stores the
 * teams, fills a page for each and calls `OnTeamIndexChanged` itself for the first one shown,
 * while later page turns reach the same method through the event hooked up in `OnCreated`. Both
 * paths read `_teams`, so an index must fit the teams stored last.
 */
#include "game/ui/players/profile/ProfileView.h"

#include <algorithm>

#include "data/PlayerProfileTitleData.h"
#include "data/localization/LocalizationUtil.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "models/roster/RosterCharacterModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void ProfileView::Build(Builder<ProfileView>& ui) {
    ui.AsColumn().Gap(Space::Medium);
    const auto identity = ui.Card().Row("Identity").Gap(Space::Large);
    ui->_portraitView = identity.Add<PlayerPortraitView>("Portrait").Size(240);
    const auto names = identity.Column().Grow().Gap(Space::Tiny);
    ui->_gamerId = names.Heading().Named("GamerId").ContentX(Align::Start);
    ui->_titleText = names.Text().Named("Title").Tint(Theme::Accent).ContentX(Align::Start);
    const auto reputation = names.Row().Gap(Space::Tiny);
    reputation.Note("IDS_PLAYER_REPUTATION_TITLE");
    ui->_heroReputationText = reputation.Number().Named("Reputation");

    const auto teams = ui.Card("Teams");
    // Kept as a whole, so that `SetPlayerTeams` can hide heading and pages together.
    ui->_teamsCard = teams;
    const auto heading = teams.Row();
    ui->_playerTeamName = heading.Heading().Named("TeamName").Grow().ContentX(Align::Start);
    heading.Icon("sword", IconSize::Tiny).Tint(Theme::Accent);
    ui->_playerTeamPower = heading.Number().Named("Power");
    ui->_playerTeams = teams.Add<PlayerTeamsUi>();
}

// Subscribes once, when the component is created, so that setting teams again doesn't add a second
// handler.
void ProfileView::OnCreated() {
    _playerTeams->OnTeamIndexChanged += Bind<&ProfileView::OnTeamIndexChanged>(this);
    _playerTeams->CharacterInspected += Bind<&ProfileView::OnCharacterInspected>(this);
}

void ProfileView::SetGamerId(const PlayerText& alias, const PlayerText& tag) const {
    // The tag follows the alias in smaller, greyish type. The markup can stay open because nothing
    // comes after it.
    _gamerId->SetText(alias.Markup() + "<size=60%><color=#A5B5BF>" + tag.Markup());
}

// A title that is null or has no key gives an empty text, so that the previous title doesn't stay.
void ProfileView::SetTitleDisplay(const PlayerProfileTitleData* title) const {
    _titleText->SetText(title && title->LocalizationKey ? LocalizationUtil::Localize(*title->LocalizationKey)
                                                        : "");
}

void ProfileView::SetPlayerTeams(std::vector<Team> teams, int selectedIndex) {
    _teams = std::move(teams);
    _teamsCard->SetActive(!_teams.empty());
    // Leaves before the clamp below, whose upper bound would be -1 without teams and so lie under
    // its lower bound.
    if (_teams.empty()) return;

    const int count = static_cast<int>(_teams.size());
    _playerTeams->ShowPages(count);
    // A single team has no other page to scroll to.
    _playerTeams->SetScrollEnabled(count > 1);
    for (int index = 0; index < count; ++index)
        _playerTeams->Page(index).SetupTeam(_teams[index], {});
    // A stored selection may not fit the teams: with three of them, 5 becomes 2 and -1 becomes 0.
    // This call also sets `_currentTeamIndex`, which the next line reads.
    OnTeamIndexChanged(std::clamp(selectedIndex, 0, count - 1));
    _playerTeams->SetSelectedTeamIndex(_currentTeamIndex);
}

// Works everything out anew from the team on that page. The index isn't checked here, so callers
// must keep it within `_teams`.
void ProfileView::OnTeamIndexChanged(int index) {
    _currentTeamIndex = index;
    const Team& team = _teams[index];
    int power = 0;
    std::vector<std::pair<PlayerTeamsUi::Character, int>> synergies;
    for (const auto& member : team) {
        // An empty slot adds no power and gets no entry among the synergies.
        if (!member) continue;
        power += member->GetPowerRating();
        // Counts the partners from this member's side and leaves out empty slots and the member
        // himself. One who synergizes with two others in a team of three gets 2.
        const auto isPartner = [&](const auto& other) {
            return other && other != member && member->SynergizesWith(other.get());
        };
        synergies.emplace_back(member, static_cast<int>(std::ranges::count_if(team, isPartner)));
    }
    // Pages count from 0, but the player reads from 1: page 0 is team 1.
    _playerTeamName->SetVariable("TeamIndex", index + 1);
    _playerTeamName->SetLocalizationKey("IDS_PRE_TEAM_TITLE");
    _playerTeamPower->SetText(power);
    _playerTeams->Page(index).UpdateGroupBonuses(synergies);
}

void ProfileView::OnCharacterInspected(const PlayerTeamsUi::Character& character) {
    RuntimeHook::StartCoroutine(RootServices::Get<ITooltipService>()->ShowCharacterTooltip(character));
}

}  // namespace Havrel
