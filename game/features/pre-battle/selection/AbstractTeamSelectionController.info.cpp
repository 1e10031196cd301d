// What is told about the current team: its power, its colours and its bonuses.

#include "game/features/pre-battle/selection/AbstractTeamSelectionController.h"

#include <algorithm>

#include "data/ColorConfig.h"
#include "data/GroupBonusData.h"
#include "data/colors/ColorInfos.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/TeamNames.h"
#include "data/logging/HvLogger.h"
#include "game/features/pre-battle/selection/AbstractTeamSelectionView.h"
#include "game/ui/teams/group-bonuses/GroupBonusPopupHandler.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "models/roster/GroupMembers.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/teams/AbstractTeamSelectionModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

// Run after each change of the team or its index. The button check comes last and reads the
// requirements, so callers update those beforehand.
void AbstractTeamSelectionController::SetupTeamInfo() const {
    _view->SetTeamPower(GetPlayerTeamPowerRating());
    SetColorWheel();
    // The index counts from 0 and the name from 1, so the first team is number 1.
    _view->SetTeamName(GetLocalizedTeamIndexText(_model->CurrentTeamIndex() + 1));
    UpdateGroupBonuses();
    _view->CheckForPlayerTeamConditionsMet();
}

// The sum over all members, and 0 for an empty team.
int AbstractTeamSelectionController::GetPlayerTeamPowerRating() const {
    int power = 0;
    for (const Character& member : TeamMembers())
        power += member->GetPowerRating();
    return power;
}

// Adds up the attack of all members by colour and shows the strongest as leading. If one member
// has 100 blue and 50 of another colour, and a second has 80 of that other, it leads with 130 to
// 100.
void AbstractTeamSelectionController::SetColorWheel() const {
    AttackByColor attacks;
    for (const Character& member : TeamMembers()) {
        for (const auto& [stat, value] : member->SortedAttackPowers())
            attacks.GetOrAdd(stat) += value;
    }
    // Nothing can lead without attacks, and the starting value below would otherwise pass for a
    // blue team.
    if (attacks.empty()) return _view->GetColorWheel().SetEmpty();

    // Blue is just a starting value: the lowest int lets the first real sum replace it, even a sum
    // of 0.
    std::pair leading(CharacterStatType::BlueAttack, std::numeric_limits<int>::min());
    for (const auto& [stat, sum] : attacks) {
        // On a tie the colour that comes first in the map stays ahead.
        if (sum > leading.second) leading = {stat, sum};
    }
    const auto colors = _database->GetConfig<ColorConfig>();
    _view->GetColorWheel().Setup(*colors, GetColorType(*colors, leading.first), attacks);
}

// Tells the current page two things: the bonuses of the team as a whole, and the number of
// partners for each member.
void AbstractTeamSelectionController::UpdateGroupBonuses() const {
    const PlayerTeamUi& page = _view->PlayerTeams().Page(_model->CurrentTeamIndex());
    page.UpdateGroupBonuses(CalculateTeamGroupBonuses(TeamMembers()));
    page.UpdateGroupBonuses(GetGroupBonusesPerCharacter());
}

std::vector<std::pair<AbstractTeamSelectionController::Character, int>>
AbstractTeamSelectionController::GetGroupBonusesPerCharacter() const {
    const CharacterList members = TeamMembers();
    std::vector<std::pair<Character, int>> counts;
    for (const Character& member : members) {
        // Each character gets one entry. A second copy in the team is logged and skipped, as the
        // count is meant to be per character.
        if (std::ranges::count(counts, member, [](const auto& each) { return each.first; }) > 0) {
            HvLogger::LogError(member->Data()->FriendlyName() + " is already in the team");
            continue;
        }
        const auto& partners = member->Data()->CharacterSynergyAbilityReferences();
        // Looks at the member's own list of partners, so the count needn't be mutual. In a team of
        // A, B and C, where A lists B alone, A gets 1, and B gets 1 only if it lists A or C.
        counts.emplace_back(member, std::ranges::count_if(members, [&](const Character& mate) {
                                return mate->Uid() != member->Uid() && partners.Contains(mate->Uid());
                            }));
    }
    return counts;
}

// Collects everyone in the roster with a synergy to at least one member, so the edit panel can
// mark them. It depends on the team and has to be redone whenever that changes. An empty team
// gives an empty list.
void AbstractTeamSelectionController::RefreshGroupBonusCache() const {
    const CharacterList members = TeamMembers();
    CharacterList partners;
    for (const auto& [uid, character] : _roster->CharacterModels()) {
        const RosterCharacterModel& candidate = *character;
        if (std::ranges::any_of(members,
                                [&](const auto& member) { return candidate.SynergizesWith(member.get()); }))
            partners.push_back(character);
    }
    _view->GetEditTeamPanel().UpdateGroupBonusesMap(std::move(partners));
}

void AbstractTeamSelectionController::OnCharacterGroupBonusPressed(const Character& character,
                                                                   int count) const {
    // The counts are worked out at the press, so the tooltip tells of the team as it stands then.
    RuntimeHook::StartCoroutine(_context->GetBinding<ITooltipService>()->ShowGroupBonusTooltip(
        character, count, GetGroupBonusesPerCharacter()));
}

void AbstractTeamSelectionController::OnGroupBannerPressed(const std::string& characterUid) const {
    // Tapping a member in the popup does the same as holding a portrait on the screen.
    DisplayGroupBonusPopup(characterUid, _characterLongPressAction);
}

void AbstractTeamSelectionController::DisplayGroupBonusPopup(const std::string& characterUid,
                                                             Handler<std::string> characterSelected) const {
    // A guest may be nobody of the roster's.
    const int slot = _model->GetIndexForCharacter(characterUid).Index;
    // A member of the team is taken from its slot and anyone else from the roster.
    const Character character =
        slot < 0 ? _roster->GetCharacter(characterUid) : _model->CurrentTeamCharacters()[slot].Character;
    const auto bonus = character ? character->Data()->GroupBonus() : nullptr;
    // An unknown character, or one without a group, opens nothing.
    if (!bonus) return;

    GroupBonusPopupInfo info{.EntryPoint = GroupBonusPopupView::EntryPoint::PreBattle,
                             .GroupBonusData = bonus,
                             .CharacterSelected = std::move(characterSelected)};
    // Picks those of the current team who belong to the group, in team order.
    std::ranges::copy_if(TeamMembers(), std::back_inserter(info.CharactersInTeam),
                         [&](const Character& member) { return IsInGroup(*member, *bonus); });
    info.CharactersRecruited = GetGroupMembers(*_roster, *bonus);
    ShowGroupBonusPopup(*_navigation, std::move(info), _context);
}

}  // namespace Havrel
