/*
 * Turns a character model into a list of ability items, for a roster character or for one in
 * battle. Both `Initialize` overloads append through `AddItem`, which hands out items left from
 * earlier showings before it creates more. Neither clears the list, so `Reset` has to run first,
 * or the new abilities land below the old ones. Raid bosses take a detour through
 * `SetupBossMoves`, because they have a list of power moves.
 */
#include "game/shell/tooltips/characters/AbilitiesTooltipSection.h"

#include "data/AbilityData.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Templates.h"
#include "models/battle/characters/BattleCharacterModel.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"
#include "models/characters/RaidBossDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

void AbilitiesTooltipSection::Build(Builder<AbilitiesTooltipSection>& ui) { ui.AsColumn(); }

void AbilitiesTooltipSection::Initialize(const RosterCharacterModel& model,
                                         const IDatabaseService& database) {
    const ICharacterDataWrapper& data = *model.Data();
    const CharacterState& state = *model.RemoteCharacterState();
    // The roster has no running charge, so one is made from the Speed stat; the item reads the
    // speed back as the charge's maximum.
    const DoubleStatModel charge(model.GetComputedStat(CharacterStatType::Speed));
    const auto* const boss = dynamic_cast<const RaidBossDataWrapper*>(&data);
    if (boss) SetupBossMoves(*boss, boss->BasicAttackAbility().get(), charge, database);
    if (const auto move = data.PowerMoveAbility())
        AddItem().InitializePowerMove(*move, state.PowerMoveAbilityLevel, charge, database);
    if (const auto bonus = data.GroupBonus())
        AddItem().InitializeGroupBonusPassive(*bonus, database, 0, true);
    // A boss's moves and passive are passed with level 0 here, not with a level from the roster
    // state.
    SetupCharacterPassive(data.PassiveAbility().get(), boss ? 0 : state.PassiveAbilityLevel, database);
}

void AbilitiesTooltipSection::Initialize(const IBattleCharacterModel& model, const IDatabaseService& database,
                                         int nbGroupBonusMembers) {
    const auto* const part = dynamic_cast<const RaidBossPartModel*>(&model);
    const auto* const boss = dynamic_cast<const RaidBossDataWrapper*>(model.Data().get());
    // In battle the boss moves are added only for a part that has a basic attack of its own.
    if (part && boss && part->BasicAttackAbility())
        SetupBossMoves(*boss, part->BasicAttackAbility().get(), model.Special(), database);
    if (const auto move = model.PowermoveAbility())
        AddItem().InitializePowerMove(*move, model.PowerMoveAbilityLevel(), model.Special(), database);
    if (model.HasGroupBonus() && nbGroupBonusMembers > 1)
        AddItem().InitializeGroupBonusPassive(*model.GroupBonus(), database, nbGroupBonusMembers, false);
    SetupCharacterPassive(model.PassiveAbility().get(), model.PassiveAbilityLevel(), database);
}

void AbilitiesTooltipSection::SetupBossMoves(const RaidBossDataWrapper& boss, const AbilityData* basicAttack,
                                             const DoubleStatModel& charge,
                                             const IDatabaseService& database) {
    if (basicAttack) AddItem().InitializePowerMove(*basicAttack, 0, DoubleStatModel(), database);
    for (const auto& move : boss.PowerMoves()) {
        // The basic attack may also be among the power moves. Comparing the Uid keeps it from
        // being listed twice.
        if (move && !(basicAttack && move->Uid == basicAttack->Uid))
            AddItem().InitializePowerMove(*move, 0, charge, database);
    }
}

void AbilitiesTooltipSection::SetupCharacterPassive(const AbilityData* passive, int level,
                                                    const IDatabaseService& database) {
    // A passive without a name or without level data gets no item, so it can't make `HasContent`
    // true.
    if (passive && !passive->NameKey.value_or("").empty() && !passive->LevelDatas.empty())
        AddItem().InitializePassive(*passive, level, database);
}

AbilitiesTooltipSectionItem& AbilitiesTooltipSection::AddItem() {
    // `_shown` counts the items in use, and those from that index on are spare. With 3 items and
    // `_shown` at 2, the third is reused; at 3, a fourth is created.
    if (_shown == _items.size())
        _items.emplace_back(Instantiate(TemplateOf<AbilitiesTooltipSectionItem>(), GetTransform()));
    Activate(_items[_shown]);
    return *_items[_shown++];
}

void AbilitiesTooltipSection::Reset() {
    // Items are only deactivated, and stay in `_items` for the next showing.
    for (const auto& item : _items)
        Activate(item, false);
    _shown = 0;
}

}  // namespace Havrel
