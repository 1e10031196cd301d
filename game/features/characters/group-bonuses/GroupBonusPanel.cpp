/*
 * Shows a row of buttons for a character's partners and group, with the details of the selected
 * one below. Show rebuilds the row from scratch and picks a selection, Select switches between the
 * partner and group sections, and ShowAlly or ShowGroup fills the one in use. _selectedUid and
 * _entries tie these together, and Hide empties both. The view models have to be set before Show,
 * which reads the roster and the ability costs through them.
 */
#include "game/features/characters/group-bonuses/GroupBonusPanel.h"

#include <algorithm>

#include "data/AbilityData.h"
#include "data/AbilityLevelCost.h"
#include "data/AbilityLevelCostConfig.h"
#include "data/GroupBonusData.h"
#include "data/abilities/AbilityLevelCosts.h"
#include "data/database/IDatabaseService.h"
#include "game/ui/upgrades/AmountTexts.h"
#include "game/ui/widgets/characters/AbilityLocalizationUtils.h"
#include "models/roster/GroupMembers.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/roster/RosterNotificationHelper.h"

namespace Havrel {

void GroupBonusPanel::Build(Builder<GroupBonusPanel>& ui) {
    ui.AsColumn().On(Surface::Panel).Gap(Space::Large);
    ui->_buttons.Parent = ui.Row("Entries").Gap(Space::Large).Centered();

    const auto ally = ui.Well("Ally").Centered();
    ui->_allyGroupBonusPanel = ally;
    ui->_allyName = ally.Heading().Named("Name");
    ui->_allyGroupBonusLevel = ally.Note().Named("Level");
    ui->_allyGroupBonusDesc = ally.Paragraph().Named("Description");
    ui->_findShardsButton =
        ally.SecondaryButton("Find", "IDS_MGMT_FIND_BTN").OnClick(&GroupBonusPanel::OnFindShardsPressed);
    // Belongs to the partner section, so it is out of sight while the group is selected.
    ui->_levelUpAnim = ally.Add<BaseMfx>("LevelUp");

    const auto group = ui.Column("Group");
    ui->_groupBonusPanel = group;
    ui->_groupBonusName = group.Heading().Named("Name");
    ui->_membersText = group.Note("IDS_MGMT_TEAM_MEMBERS_TITLE").Named("Count");
    ui->_groupBonusCharactersSelection = group.ScrollRow(292, "Members").With<CharacterSelectionGroupBonus>();
    ui->_groupBonusDescriptionList = group.Add<GroupBonusDescriptionList>("Tiers");
}

void GroupBonusPanel::Show(std::shared_ptr<const RosterCharacterModel> character, bool refresh,
                           bool ignoreUnrecruitedAllies) {
    // Taken before Hide, which clears _selectedUid.
    std::string selection = refresh ? _selectedUid : "";
    Hide();
    GetGameObject()->SetActive(true);
    _character = std::move(character);
    // Has to be set before Select below, since ShowGroup fills the list.
    _groupBonusCharactersSelection->SetOnIndexVisibleAction(Bind<&GroupBonusPanel::BindMember>(this));

    std::vector<std::string> allies;
    for (const auto& [uid, ability] : _character->Data()->CharacterSynergyAbilityReferences())
        allies.push_back(uid);
    // Sorted by uid, so the buttons and the default selection don't depend on the order of the
    // references.
    std::ranges::sort(allies);
    for (const std::string& uid : allies) {
        const auto ally = _models.RosterModel->GetCharacter(uid);
        if (!ally || (ignoreUnrecruitedAllies && !ally->IsRecruited())) continue;
        // AddAlly stands first so that it runs for every ally that got this far; behind
        // selection.empty() it would stop adding buttons once one was selected.
        if (AddAlly(uid, *ally) && selection.empty()) selection = uid;
    }
    if (const auto group = _character->Data()->GroupBonus()) {
        AddEntry(*group->Uid).Initialize(*group);
        if (selection.empty()) selection = *group->Uid;
    }
    // A kept uid may be gone, for example when unrecruited allies are now left out; then nothing
    // is selected and both sections stay hidden.
    if (_entries.contains(selection)) Select(selection);
}

GroupBonusEntry& GroupBonusPanel::AddEntry(const std::string& uid) {
    GroupBonusEntry& entry = _buttons.Get();
    // Pooled entries come with their former state and handler, so the reset precedes the rest.
    entry.Reset();
    entry.GetGameObject()->SetName(uid);
    entry.OnTapAction += {this, [this, uid] { Select(uid); }};
    _entries[uid] = &entry;
    return entry;
}

bool GroupBonusPanel::AddAlly(const std::string& uid, const RosterCharacterModel& ally) {
    const auto ability = _character->Data()->CharacterSynergyAbilities().TryGet(uid).value_or(nullptr);
    // An ability that is absent or has no levels counts as locked too. If the required level were
    // 10, a character of level 9 would still see the lock.
    const bool isLocked = !ability || ability->LevelDatas.empty() || _character->Level() < RequiredLevel();
    AddEntry(uid).Initialize(ally, LevelWith(uid), isLocked);
    return ally.IsRecruited() && !isLocked;
}

int GroupBonusPanel::LevelWith(const std::string& allyUid) const {
    // A partner without an entry counts as level 0.
    return _character->RemoteCharacterState()->CharacterSynergyAbilityLevels.TryGet(allyUid).value_or(0);
}

int GroupBonusPanel::RequiredLevel() const {
    return GetAbilityLevelCost(*_models.DbService->GetConfig<AbilityLevelCostConfig>(), AbilityType::Synergy,
                               1)
        .LevelRequirement;
}

void GroupBonusPanel::Select(const std::string& uid) {
    const auto group = _character->Data()->GroupBonus();
    const bool isGroup = group && group->Uid == uid;
    // A repeated tap on the group is ignored, while a partner is drawn again. Show isn't stopped
    // by this, as Hide has emptied _selectedUid.
    if (std::exchange(_selectedUid, uid) == uid && isGroup) return;
    for (const auto& [each, entry] : _entries)
        entry->SetSelected(each == uid);
    _allyGroupBonusPanel->SetActive(!isGroup);
    _groupBonusPanel->SetActive(isGroup);
    isGroup ? ShowGroup(*group) : ShowAlly(*_models.RosterModel->GetCharacter(uid));
    // Raised last, when the new details are already in place.
    GroupBonusDetailsUpdated();
}

void GroupBonusPanel::ShowAlly(const RosterCharacterModel& ally) const {
    const auto ability = _character->Data()->CharacterSynergyAbilities().TryGet(ally.Uid()).value_or(nullptr);
    const bool hasLevels = ability && !ability->LevelDatas.empty();
    const bool isTooLow = hasLevels && _character->Level() < RequiredLevel();
    const int level = LevelWith(ally.Uid());
    _allyName->SetText(ally.Data()->LocalizedName());
    _allyGroupBonusLevel->SetText(AmountTexts::WithCharacterLevel("IDS_REQ_CHARLVL_EVENT_DESC", level));
    _findShardsButton->SetActive(!ally.IsRecruited());

    TextComponent& description = *_allyGroupBonusDesc;
    description.SetColor(ally.IsRecruited() && !isTooLow ? Theme::Text : Theme::FaintText);
    description.SetVariable("LevelRequirement", RequiredLevel());
    // The reasons are ranked: not recruited, then character level too low, then no level in the
    // ability; the first that holds is the one shown.
    if (!ally.IsRecruited()) return description.SetLocalizationKey("IDS_MGMT_RECRUIT_LOCKED_DESC");
    if (isTooLow) return description.SetLocalizationKey("IDS_CHAR_SYNERGY_LOCK_DESC");
    if (level == 0 || !hasLevels) return description.SetLocalizationKey("IDS_CHAR_SYNERGY_LOCK_TITLE");
    // Level 1 passes 0 and level 3 passes 2; level 0 has returned above.
    AbilityLocalizationUtils::ShowAbilityDescription(description, *ability, level - 1, nullptr);
}

void GroupBonusPanel::ShowGroup(const GroupBonusData& group) const {
    auto members = GetGroupMembers(*_models.RosterModel, group);
    const auto recruited =
        static_cast<int>(std::ranges::count_if(members, &RosterCharacterModel::IsRecruited));
    _groupBonusName->SetLocalizationKey(OrEmpty(group.LocalizationKey));
    _membersText->SetVariable("numerator", recruited);
    _membersText->SetVariable("denominator", members.size());
    // Writes the text anew after both variables are set, for example 3 and 5 when three of five
    // members are recruited.
    _membersText->UpdateLocalizedText();
    _groupBonusCharactersSelection->InitVirtualCanvas();
    _groupBonusCharactersSelection->UpdateCharacters(members);
    _groupBonusCharactersSelection->SetData();
    _groupBonusDescriptionList->Show(group, recruited, *_models.DbService);
}

void GroupBonusPanel::BindMember(const CharacterPortrait::Character& member,
                                 GroupBonusCharacterPortrait& card) {
    card.ResetView();
    card.Initialize(member);
    // Recruitment is read when the card is bound, so a later change reaches the click only with
    // the next binding.
    card.SetOnClickAction({this, [this, isRecruited = member->IsRecruited()](const std::string& uid) {
                               (isRecruited ? CharacterSelectionAction : CharacterFindAction)(uid);
                           }});
}

void GroupBonusPanel::UpdateAllyGroupBonusNotifications() const {
    const auto costs = _models.DbService->GetConfig<AbilityLevelCostConfig>();
    // Runs over the group's entry as well, under the group's uid. Call it after Show, whose reset
    // hides the badges.
    for (const auto& [uid, entry] : _entries)
        entry->SetNotification({RosterNotificationHelper::CanUpgradeGroupBonusAbility(
            *_character, *_models.ResourceModel, *_models.RosterModel, *costs, uid)});
}

void GroupBonusPanel::PlayLevelUp(Handler<> endAction) const {
    _levelUpAnim->SetEndAction(std::move(endAction));
    _levelUpAnim->Play();
}

void GroupBonusPanel::Hide() {
    GetGameObject()->SetActive(false);
    _allyGroupBonusPanel->SetActive(false);
    _groupBonusPanel->SetActive(false);
    _selectedUid.clear();
    // The entries refer to buttons of the pool, so both are emptied together.
    _entries.clear();
    _buttons.Clear();
}

}  // namespace Havrel
