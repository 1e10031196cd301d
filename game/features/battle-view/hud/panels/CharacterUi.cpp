/*
 * Keeps the bars of a battle character in step with the fight, for enemies and heroes alike. Init
 * binds a model and gives the bars their starting values; afterwards ChangeResource sends one bar
 * towards a value that the caller supplies. An enemy's equipment, if there is a bar for it, takes
 * the place of health and armour until it runs empty. Init has to come before ChangeResource,
 * since the model pointer starts out null.
 */
#include "game/features/battle-view/hud/panels/CharacterUi.h"

#include <cmath>

#include "core/errors/EnumName.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "game/features/battle-view/hud/HudSound.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "models/battle/enemies/IEnemyModel.h"

namespace Havrel {

namespace {

int Rounded(double value) { return static_cast<int>(std::nearbyint(value)); }

}  // namespace

void CharacterUi::Init(IBattleCharacterModel& model, std::shared_ptr<const StatusEffectConfig> config) {
    // The pointer is null on the first Init, so the bars then start at the model's own ratio
    // instead of gliding.
    const bool isReplacing = std::exchange(_model, &model) != nullptr;
    const IEnemyModel* const enemy = model.AsEnemy();
    _equipment = enemy && _equipmentHealthBar ? enemy->Equipment : nullptr;
    _statusEffectsContainer->Init(std::move(config), UsualStatusEffectCount);
    InitBars(isReplacing);
    for (const auto& graphic : _coloredAssets)
        graphic->SetColor(
            ColorSwatches::CharacterPortrait::GetCharacterPortraitColorBg(EnumName(model.Color())));
}

void CharacterUi::InitBars(bool glides) {
    const auto init = [glides](Bar& bar, const auto& gauge, Handler<> onEmpty) {
        const int max = Rounded(gauge.Max());
        // The points on show are measured against the new maximum. A bar showing 300 that now gets
        // a character with 200 of 600 starts at 0.5 and heads for 0.33. A maximum of 0 takes the
        // other branch, which avoids the division.
        const float shown = glides && max > 0
                                ? static_cast<float>(bar.CurrentVisibleValue()) / static_cast<float>(max)
                                : gauge.FilledRatio();
        bar.Init(max, shown, gauge.FilledRatio(), std::move(onEmpty));
    };
    _healthBar->UseMultiColor = _model->IsOnPlayerTeam();
    init(*_healthBar, _model->Health(), {});
    init(*_armorBar, _model->Armor(), {});
    init(*_specialBar, _model->Special(), {});
    if (_equipment)
        init(*_equipmentHealthBar, _equipment->Health(), Bind<&CharacterUi::HideEquipmentBar>(this));
    ShowBars();
}

void CharacterUi::ShowBars() const {
    Activate(_equipmentHealthBar, HasEquipment());
    Activate(_healthBar, !HasEquipment());
    Activate(_armorBar, !HasEquipment() && _armorBar->TargetRatio() > 0);
    Activate(_specialBar, _model->Special().HasMax());
}

void CharacterUi::HideEquipmentBar() {
    // Cleared before ShowBars, which picks the bars by HasEquipment.
    _equipment = nullptr;
    ShowBars();
    PlayHudSound(Sound::EquipmentDestroyed);
}

Bar* CharacterUi::GetBar(UIStat stat) const noexcept {
    switch (stat) {
        case UIStat::Health:
            return _healthBar.Get();
        case UIStat::Armor:
            return _armorBar.Get();
        case UIStat::Special:
            return _specialBar.Get();
        case UIStat::EquipmentHealth:
            return _equipmentHealthBar.Get();
    }
    return nullptr;
}

double CharacterUi::MaxOf(UIStat stat) const {
    switch (stat) {
        case UIStat::Health:
            return _model->Health().Max();
        case UIStat::Armor:
            return _model->Armor().Max();
        case UIStat::Special:
            return _model->Special().Max();
        case UIStat::EquipmentHealth:
            // Equipment that is gone counts as 0, which makes ChangeResource empty its bar instead
            // of dividing.
            return _equipment ? _equipment->Health().Max() : 0;
    }
    return 0;
}

int CharacterUi::TargetValue(UIStat stat) const {
    const Bar* const bar = GetBar(stat);
    // The bar stores a ratio: 0.25 of a maximum of 400 gives 100 points.
    return bar ? Rounded(static_cast<double>(bar->TargetRatio()) * bar->MaxValue()) : 0;
}

void CharacterUi::ChangeResource(UIStat stat, double value) {
    Bar* const bar = GetBar(stat);
    if (!bar) return;
    // The model may have lost by now the armour that is only just being shown.
    const double max = stat == UIStat::Armor ? std::max(MaxOf(stat), value) : MaxOf(stat);
    if (stat == UIStat::Armor && value > 0 && !HasEquipment()) bar->SetActive(true);
    // While the model is transforming, the health bar keeps a minimum of 1.
    if (stat == UIStat::Health) bar->MinValue = _model->IsTransforming ? 1 : 0;
    bar->SetMaxValue(Rounded(max));
    bar->SetNextTargetValue(max > 0 ? static_cast<float>(value / max) : 0);
}

void CharacterUi::SetBarTargetFilledPercentageForDefeat() {
    // Equipment is left out because its bar may be missing, and the result of GetBar is used here
    // without a check.
    for (const UIStat stat : {UIStat::Health, UIStat::Armor, UIStat::Special})
        GetBar(stat)->SetNextTargetValue(0);
}

}  // namespace Havrel
