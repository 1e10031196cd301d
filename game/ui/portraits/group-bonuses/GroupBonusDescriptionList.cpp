/*
 * Lists the tiers of a group bonus, one row for each team size from 2 up. Build makes the rows
 * hidden, and Show fills and switches on those that have an ability to describe. A row's place
 * fixes its number of members, in Build as in Show: index 0 stands for 2, index 1 for 3.
 */
#include "game/ui/portraits/group-bonuses/GroupBonusDescriptionList.h"

#include "data/AbilityData.h"
#include "data/GroupBonusData.h"
#include "data/constants/GameConstants.h"
#include "data/database/DataExtensionMethods.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/characters/AbilityLocalizationUtils.h"

namespace Havrel {

void GroupBonusDescriptionEntry::Build(Builder<GroupBonusDescriptionEntry>& ui) {
    ui.AsRow().On(Surface::Well);
    ui->_bonusIcon = ui.Icon("account-multiple", IconSize::Small);
    ui->_levelText = ui.Number().Named("Members");
    ui->_descriptionText = ui.Paragraph().Named("Description").Grow();
}

void GroupBonusDescriptionEntry::Initialize(int level, const AbilityData& ability, bool isOwned) const {
    _levelText->SetText(level);
    AbilityLocalizationUtils::ShowAbilityDescription(*_descriptionText, ability, 0, nullptr);
    const Color color = isOwned ? Theme::Text : Theme::FaintText.WithAlpha(0.6f);
    _levelText->SetColor(color);
    _descriptionText->SetColor(color);
    _bonusIcon->SetColor(color);
}

void GroupBonusDescriptionList::Build(Builder<GroupBonusDescriptionList>& ui) {
    ui.AsColumn().Gap(Space::Tiny);
    for (int members = 2; members <= GameConstants::MaxCharactersInTeam; ++members)
        ui->_groupBonusDescriptionList.push_back(ui.Add<GroupBonusDescriptionEntry>("Tier").Hidden());
}

void GroupBonusDescriptionList::Show(const GroupBonusData& groupBonus, int nbOwnedCharacters,
                                     const IDatabaseService& database) const {
    // Hides the rows first, so that a bonus with fewer tiers leaves none of the former one's
    // behind.
    Hide();
    GetGameObject()->SetActive(true);
    for (std::size_t tier = 0;
         tier < std::min(groupBonus.Abilities.size(), _groupBonusDescriptionList.size()); ++tier) {
        const auto ability = GetData<AbilityData>(groupBonus.Abilities[tier], database);
        // The row of a skipped tier stays hidden, and those after it keep their own numbers.
        if (!ability || ability->LevelDatas.empty()) continue;
        // With 3 characters owned, tiers 0 and 1 need 2 and 3 members and are lit, while tier 2
        // needs 4 and is faint.
        const int members = static_cast<int>(tier) + 2;
        Activate(_groupBonusDescriptionList[tier]);
        _groupBonusDescriptionList[tier]->Initialize(members, *ability, members <= nbOwnedCharacters);
    }
}

void GroupBonusDescriptionList::Hide() const {
    GetGameObject()->SetActive(false);
    for (const auto& row : _groupBonusDescriptionList)
        Activate(row, false);
}

}  // namespace Havrel
