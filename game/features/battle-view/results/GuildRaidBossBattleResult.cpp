/*
 * Shows one raid tier as a card and plays it through: the card appears, its health bar falls by
 * the damage, and it is pushed back unless it is the last. Texts and the bar's start are set
 * before the first yield, so the card never appears unfilled. A caller that waits for Show gets
 * its cards one after another.
 */
#include "game/features/battle-view/results/GuildRaidBossBattleResult.h"

#include <cmath>
#include <fmt/format.h>

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void GuildRaidBossBattleResult::Build(Builder<GuildRaidBossBattleResult>& ui) {
    ui.AsColumn().On(Surface::Card).Gap(Space::Small);
    const auto top = ui.Row();
    ui->_bossName = top.Heading().Grow();
    const auto tier = top.Pill("Tier");
    tier.Text("IDS_RAID_BOSS_TIER_TITLE");
    ui->_tierText = tier.Number().Named("TierNumber");
    ui->_healthBar = ui.Add<HealthBar>().Height(44);
    ui->_damageDoneText = ui.Text().Named("Damage").Tint(Theme::SoftText).ContentX(Align::Start);
    ui->_damageDoneFill = ui.FillBar(Tone::Primary);
    ui->_animator =
        ui.Clip(Pop(0.35f).Named("Appear"))
            .Clip(ClipBuilder("PushBack", 0.3f).Scale(Itself, {1, 0.95f}).Alpha(Itself, {1, 0.7f}));
}

Routine GuildRaidBossBattleResult::Show(Tier tier, bool isLast) {
    // A maximum of zero gives a share of zero instead of a division by it.
    const auto shareOf = [&](double health) { return tier.MaxHealth > 0 ? health / tier.MaxHealth : 0; };
    _bossName->SetLocalizationKey(tier.BossName);
    _tierText->SetText(tier.Number);
    // Rounds the percentage to two decimals: 1 of 3 is 0.3333…, times 10,000 rounds to 3333, and
    // divided by 100 shows 33.33.
    _damageDoneText->SetLocalizedText(
        fmt::format("loc:IDS_RAID_BOSS_DMGDEALT_TITLE: <style=textPrimary>{} ({}%)</style> ", tier.Damage,
                    std::nearbyint(shareOf(tier.Damage) * 10'000) / 100));
    _damageDoneFill->SetFillAmount(static_cast<float>(shareOf(tier.Damage)));
    const auto start = static_cast<float>(shareOf(tier.StartingHealth));
    // The bar takes an int, so a larger maximum is capped. The shares come from the uncapped value
    // and stay right.
    _healthBar->Init(static_cast<int>(std::clamp<double>(tier.MaxHealth, 0, INT_MAX)), start, start);

    co_yield _animator->Play("Appear");
    // Set after the card has appeared, so the fall is seen. With 800 of 1000 left and 300 damage
    // the bar goes from 0.8 to 0.5.
    _healthBar->SetNextTargetValue(static_cast<float>(shareOf(tier.StartingHealth - tier.Damage)));
    co_yield WaitForSeconds(_healthBar->GetLerpTime());
    if (!isLast) co_yield _animator->Play("PushBack");
}

}  // namespace Havrel
