/*
 * Picks the two colours to recommend for a battle. One pass over the phases counts the enemies'
 * colours and looks for a boss; a raid boss is consulted when no enemy qualifies. ColorUtil turns
 * the colours found into the ones recommended against them.
 */
#include "game/features/pre-battle/missions/RecommendedColors.h"

#include "data/BattleEnemyData.h"
#include "data/CharacterData.h"
#include "data/PhaseData.h"
#include "data/PreBattleData.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPartData.h"
#include "data/database/DataExtensionMethods.h"
#include "game/ui/widgets/texts/ColorUtil.h"
#include "models/battle-definitions/IBattleDataWrapper.h"

namespace Havrel {

namespace {

std::shared_ptr<const RaidBossPartData> GetRaidBossInBattle(const IBattleDataWrapper& battle,
                                                            const IDatabaseService& database) {
    for (const auto& phase : battle.PhasesData()) {
        // The first phase with a raid boss decides. If its data or parts can't be found the result
        // is null, even if a later phase names another boss.
        if (IsReferenceNull(phase->RaidBoss)) continue;
        const auto boss = GetData<RaidBossData>(phase->RaidBoss, database);
        return boss && !boss->Parts.empty() ? GetData<RaidBossPartData>(boss->Parts.front(), database)
                                            : nullptr;
    }
    return nullptr;
}

}  // namespace

RecommendedColors RecommendColors(const IBattleDataWrapper& battle, const IDatabaseService& database) {
    using ColorUtil::GetMostUsedColor, ColorUtil::GetRecommendedColor;
    const auto face = battle.PreBattleData() ? battle.PreBattleData()->MiddleEnemy : std::nullopt;
    RecommendedColors colors;
    const auto hasBoss = [&] { return colors.BossColor != ColorType::NoColor; };

    OrderedDictionary<ColorType, int> counts;
    for (const auto& phase : battle.PhasesData()) {
        for (const auto& enemy : phase->Enemies) {
            const auto character = GetData<CharacterData>(enemy->EnemyCharacterRef, database);
            if (!character) continue;
            ++counts.GetOrAdd(character->Color);
            // The first match wins: an enemy flagged as boss, or the one shown in the middle
            // before the battle.
            if (!hasBoss() && (enemy->Boss || enemy->EnemyCharacterRef == face))
                colors.BossColor = GetRecommendedColor(character->Color);
        }
    }
    if (const auto part = hasBoss() ? nullptr : GetRaidBossInBattle(battle, database))
        colors.BossColor = GetRecommendedColor(part->Color);
    // With no enemies counted, a raid boss may still have set BossColor, while BestColor stays
    // NoColor.
    if (counts.empty()) return colors;

    const ColorType mostUsed = GetMostUsedColor(counts);
    colors.BestColor = GetRecommendedColor(mostUsed);
    // Without a boss, three enemies of one colour and one of another make the first colour decide
    // BestColor and the second BossColor. A single colour leaves BossColor at NoColor.
    if (hasBoss() ? colors.BossColor == colors.BestColor : counts.size() > 1) {
        counts.Remove(mostUsed);
        colors.BossColor = GetRecommendedColor(GetMostUsedColor(counts));
    }
    return colors;
}

}  // namespace Havrel
