/*
 * Shows how far a guild raid attack has come, first as a title and then as one card for each tier
 * fought. Init works out the number of beaten tiers, sets the texts and starts ShowResults, which
 * creates a card, waits for its animation and goes on to the next. The battle is shared with that
 * coroutine, because it runs on long after Init has returned.
 */
#include "game/features/battle-view/results/GuildRaidBossBattleResultScreen.h"

#include "data/BattleResults.h"
#include "data/GuildRaidBossProgressionTierData.h"
#include "data/PhaseData.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPartData.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "engine/objects/Instantiate.h"
#include "game/features/battle-view/hud/HudLayout.h"
#include "game/features/battle-view/results/GuildRaidBossBattleResult.h"
#include "game/ui/widgets/builder/Templates.h"
#include "models/battle-definitions/GuildRaidBossDataWrapper.h"
#include "models/battle/BattleModel.h"

namespace Havrel {

void GuildRaidBossBattleResultScreen::Build(Builder<GuildRaidBossBattleResultScreen>& ui) {
    using Self = GuildRaidBossBattleResultScreen;
    const auto page = HudLayout::ResultPage(ui, Theme::Warning);
    page.Icon("shape shield fill=#FFB05C,#C2451F icon=swords", IconSize::Huge)
        .AlignX(Align::Center)
        .Plays(Pop(0.4f));
    ui->_resultTitle = page.Display().Named("Title");
    ui->_resultSubTitle = page.Paragraph().Named("SubTitle").Centered();
    ui->_damageLayoutGroup = page.ScrollList("Tiers").Content();
    const auto buttons = page.Row().ContentX(Align::Stretch);
    buttons.SecondaryButton("Roster", "IDS_RAID_BOSS_IMPROVE_BTN").OnClick(&Self::OnRosterPressed);
    buttons.PrimaryButton("Exit", "IDS_BATTLE_EXIT_BTN").OnClick(&Self::ExitButtonPressed);
}

void GuildRaidBossBattleResultScreen::Init(std::shared_ptr<const BattleModel> battle) {
    GetGameObject()->SetActive(true);
    // ShowResults casts the same data without a check and relies on this one.
    const auto* const raid = dynamic_cast<const GuildRaidBossDataWrapper*>(battle->Data.get());
    if (!raid)
        return HvLogger::LogError(
            "Trying to show the guild raid boss battle results but it wasn't a guild raid.");

    const int reached = static_cast<int>(battle->DamagePerRaidBossTier.size());
    // The last one that he has reached stands, unless he has beaten them all.
    const bool isWon = battle->BattleResults && battle->BattleResults->BattleWon;
    // With damage in three tiers, a lost battle has beaten two and a won one three.
    const int defeated = isWon ? reached : reached - 1;
    // Also covers a battle with no damage entries, where a loss gives -1.
    const bool isWounded = defeated <= 0;
    // Matches the numbers on the cards, which count from TierIndex plus one. With an index of 4
    // and two beaten tiers both this and the second card say 6.
    _resultSubTitle->SetVariable("RaidTier", raid->TierIndex() + defeated);
    _resultTitle->SetLocalizationKey(isWounded ? "IDS_RAID_BOSS_WOUND_TITLE"
                                               : "IDS_RAID_BOSS_TIER_DEFEATED_TITLE");
    _resultSubTitle->SetLocalizationKey(isWounded ? "IDS_RAID_BOSS_WOUND_DESC"
                                                  : "IDS_RAID_BOSS_TIER_DEFEATED_DESC");
    // Moved last, as raid points into the battle's data.
    StartCoroutine(ShowResults(std::move(battle)));
}

// Takes the pointer by value so that the coroutine itself keeps the battle alive. The two
// references below point into it and are used again after each yield.
Routine GuildRaidBossBattleResultScreen::ShowResults(std::shared_ptr<const BattleModel> battle) {
    const auto& raid = static_cast<const GuildRaidBossDataWrapper&>(*battle->Data);
    const IDatabaseService& database = *battle->DatabaseService;
    // A card needs both a damage entry and a phase, so the shorter list decides: four entries and
    // three phases give three cards.
    const int count =
        static_cast<int>(std::min(battle->DamagePerRaidBossTier.size(), raid.PhasesData().size()));
    for (int i = 0; i < count; ++i) {
        const std::string& uid = raid.GetRaidBossData(raid.TierIndex() + i).RaidBossData.Uid;
        const auto boss = database.Get<RaidBossData>(uid);
        // The first part stands for the whole boss. A boss that isn't found or has no parts costs
        // only its own card, and the loop goes on.
        const auto mainPart =
            boss && !boss->Parts.empty() ? database.Get<RaidBossPartData>(boss->Parts.front().Uid) : nullptr;
        if (!mainPart) {
            HvLogger::LogError("Raid boss data " + uid + " does not contain any parts");
            continue;
        }
        const PhaseData& phase = *raid.PhasesData()[static_cast<std::size_t>(i)];
        // The phase's own stats take precedence over those of the part, and the first of them is
        // used.
        const auto& stats = phase.StatsOverrideForExtendedTier ? *phase.StatsOverrideForExtendedTier->front()
                                                               : mainPart->Stats;
        // Without a health stat the maximum is 0, which the card shows as a share of zero.
        const double maxHealth = stats.TryGet(CharacterStatType::Health).value_or(0);
        // What the boss had left when the battle began. Without it the tier starts at full health.
        const auto& healthLeft = phase.RaidBossHealthOverride;
        auto* const card = Instantiate(TemplateOf<GuildRaidBossBattleResult>(), _damageLayoutGroup.Get());
        // Waits until the card is done, so the next one isn't created before. A tier without a
        // damage entry shows 0, and the last argument keeps the final card from being pushed back.
        co_yield card->Show(
            {boss->NameKey, raid.TierIndex() + i + 1, battle->DamagePerRaidBossTier.TryGet(i).value_or(0),
             healthLeft ? *healthLeft : maxHealth, maxHealth},
            i == count - 1);
    }
}

}  // namespace Havrel
