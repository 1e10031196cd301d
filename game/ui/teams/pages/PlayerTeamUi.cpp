/*
 * Fills a fixed row of portraits from a team and passes their presses on as events. Both setups
 * end in `SetTeamMember`, which resets a portrait before it fills it and connects its actions. The
 * bonus updates go by the models that the portraits hold, so they belong after the setup.
 */
#include "game/ui/teams/pages/PlayerTeamUi.h"

#include <fmt/core.h>

#include "core/events/SetListener.h"
#include "data/GroupBonusData.h"
#include "data/constants/GameConstants.h"
#include "data/logging/HvLogger.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

void PlayerTeamUi::Build(Builder<PlayerTeamUi>& ui) {
    ui.AsRow().Gap(12).Centered();
    for (int slot = 0; slot < GameConstants::MaxCharactersInTeam; ++slot)
        ui->_teamMembers.push_back(
            ui.Add<CharacterPortraitPrebattlePlayer>(fmt::format("Slot{}", slot)).Size(174, 256));
}

void PlayerTeamUi::SetupTeam(std::span<const Character> members, const TeamSlotActions& actions) {
    // Runs over the portraits, so members beyond the last slot are ignored.
    for (int slot = 0; slot < std::ssize(_teamMembers); ++slot)
        SetTeamMember(slot, slot < std::ssize(members) ? members[slot] : nullptr, actions);
}

void PlayerTeamUi::SetupRestrictedTeam(std::span<const Character> members, const TeamSlotActions& actions) {
    // Stops at the shorter of the two lists. A null member becomes an ordinary empty slot, not a
    // guest, and so keeps its tap action.
    for (int slot = 0; slot < std::min(std::ssize(members), std::ssize(_teamMembers)); ++slot)
        SetTeamMember(slot, members[slot], actions, members[slot] != nullptr);
}

void PlayerTeamUi::SetTeamMember(int index, const Character& member, const TeamSlotActions& actions,
                                 bool isGuest) {
    CharacterPortraitPrebattlePlayer& portrait = Slot(index);
    // Compared before the portrait is refilled, because the animation depends on who was there
    // until now. Setting up the same character again refreshes the portrait without an animation.
    const bool hasChanged = portrait.Model() != member;
    portrait.ResetView();
    if (member) {
        portrait.Initialize(member, false, true);
        if (isGuest) portrait.ShowAsGuest();
    } else {
        portrait.ShowAsEmptySlot(actions.IsEditable);
    }
    // Comes after the new content is in place. A swap of one character for another counts as
    // equipping; only a slot that has become empty plays the other animation.
    if (hasChanged) member ? portrait.PlayEquipAnimation() : portrait.PlayUnequipAnimation();

    if (!isGuest) portrait.SetOnClickAction(actions.Tapped);
    portrait.SetOnGroupPressAction(actions.GroupPressed);
    portrait.SetOnLongPressAction(Bind<&PlayerTeamUi::OnCharacterInspected>(this));
    SetListener(portrait.BonusIconPressedAction, Bind<&PlayerTeamUi::OnCharacterBonusPressed>(this));
}

void PlayerTeamUi::UpdateGroupBonuses(std::span<const std::pair<Character, int>> counts) const {
    for (const auto& [character, count] : counts) {
        // Matches by Uid, so another model object of the same character is found too. Empty
        // portraits are passed over, but the characters in `counts` must not be null.
        const auto slot = std::ranges::find_if(_teamMembers, [&](const auto& portrait) {
            return portrait->Model() && portrait->Model()->Uid() == character->Uid();
        });
        if (slot == _teamMembers.end())
            return HvLogger::LogWarning(fmt::format("Character {} is not in PlayerTeamUi _teamMembers",
                                                    character->Data()->FriendlyName()));
        (*slot)->UpdateGroupBonuses(count);
    }
}

void PlayerTeamUi::UpdateGroupBonuses(const TeamGroupBonuses& bonuses) const {
    for (const auto& portrait : _teamMembers) {
        const auto carried = portrait->Model() ? portrait->Model()->Data()->GroupBonus() : nullptr;
        // The size is checked because `CalculateTeamGroupBonuses` also lists groups with a single
        // member. An empty slot, or a character without a bonus, is always unlit.
        portrait->UpdateGroupBonus(carried && std::ranges::any_of(bonuses, [&](const auto& bonus) {
                                       return bonus.first->Uid == carried->Uid && bonus.second.size() > 1;
                                   }));
    }
}

}  // namespace Havrel
