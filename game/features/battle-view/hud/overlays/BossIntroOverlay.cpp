/*
 * Slides a card with a boss's name, health, attack and defense across the screen. Show fills the
 * card from the model and plays it in; Hide plays it out and switches the object off when that
 * clip reports its end. Both clips run on one player, so a Show can follow a Hide that hasn't
 * finished.
 */
#include "game/features/battle-view/hud/overlays/BossIntroOverlay.h"

#include "core/errors/EnumName.h"
#include "data/CharacterStatType.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "game/features/battle-view/hud/HudLayout.h"
#include "models/battle/enemies/IEnemyModel.h"

namespace Havrel {

void BossIntroOverlay::Build(Builder<BossIntroOverlay>& ui) {
    const auto card =
        ui.Column("Card").Height(430).Pin(Align::Stretch, Align::End, {0, 292}).Centered().Gap(Space::Small);
    ui->_band = HudLayout::Plate(
        card, "panel fill=#606060,#181818 radius=0 border=#FFFFFF borderWidth=6 shadow=40", 12);
    card.Heading("IDS_BATTLE_BOSS_TITLE").Centered();
    ui->_characterName = card.Display().Named("Name");
    const auto stats = card.Row("Stats").Centered().Gap(Space::Large);
    // Builds one pill with an icon and returns its number label, which Show fills later.
    const auto stat = [&](const char* name, std::string_view icon) {
        const auto pill = stats.Pill(name);
        pill.Icon(icon, 48);
        return pill.Number().FontSize(44);
    };
    ui->_health = stat("Health", "heart");
    ui->_attack = stat("Attack", "swords");
    ui->_defense = stat("Defense", "shield");

    // Far enough to carry the card out of view: it enters from -1200 and leaves towards +1200, so
    // it keeps moving the same way.
    constexpr Vector3 Aside{1200, 0, 0};
    ui->_animator = ui.Clip(ClipBuilder("In", 0.35f).Offset(card, {-Aside, {}}, {.Ease = Ease::Out}))
                        .Clip(ClipBuilder("Out", 0.3f).Offset(card, {{}, Aside}));
}

void BossIntroOverlay::Show(const IEnemyModel& boss) {
    GetGameObject()->SetActive(true);
    _characterName->SetText(boss.Data()->LocalizedName());
    _health->SetText(std::to_string(boss.Health().Max()));
    // The attack stat is asked for by colour, here the boss's own.
    _attack->SetText(std::to_string(boss.GetAttackStat(boss.Color())));
    _defense->SetText(std::to_string(boss.GetStat(CharacterStatType::Defense)));
    _band->SetColor(ColorSwatches::CharacterPortrait::GetCharacterPortraitColorBg(EnumName(boss.Color())));
    _animator->Play("In");
}

void BossIntroOverlay::Hide() { _animator->Play("Out", Bind<&BossIntroOverlay::OnHideAnimationDone>(this)); }

void BossIntroOverlay::OnHideAnimationDone() {
    // If Show has started the card again in the meantime, the object must stay active.
    if (!_animator->IsPlaying()) GetGameObject()->SetActive(false);
}

}  // namespace Havrel
