#include "battle/playback/ShownBars.h"

#include <algorithm>

#include "models/battle/abilities/CastAbility.h"
#include "models/battle/enemies/IEnemyElementModel.h"

namespace Havrel {

void ShownBars::Register(std::shared_ptr<FeedbackBattleAction> action) {
    if (const auto* const hit = action->As<ChangeHealthAndArmorAction>()) {
        // One that is late doesn't raise a bar.
        Bars& bars = _shown[hit->Target];
        bars.Health = std::min(bars.Health, hit->DamageInfo.TargetHealth);
        bars.Armor = std::min(bars.Armor, hit->DamageInfo.TargetArmor);
    } else if (const auto* const change = action->As<ChangeHealthAction>()) {
        int& health = _shown[change->Target].Health;
        const int value = change->DamageInfo.TargetHealth;
        health = change->DamageInfo.Damage < 1 ? std::max(health, value) : std::min(health, value);
    } else if (const auto* const health = action->As<UpdateHealthAction>()) {
        _shown[health->Target].Health = health->TargetValue;
    } else if (const auto* const armor = action->As<ChangeArmorAction>()) {
        _shown[armor->Target].Armor = armor->TargetValue;
    } else if (const auto* const special = action->As<UpdateSpecialAction>()) {
        _shown[special->Target].Special = special->TargetValue;
    } else if (const auto* const status = action->As<ChangeStatusEffectAction>()) {
        Bars& bars = _shown[status->Target];
        bars.Special = status->CurrentSpecialValue;
        std::erase(bars.Statuses, status->Effect);
        if (status->Add) bars.Statuses.push_back(status->Effect);
    } else if (const auto* const spawn = action->As<SpawnEnemyAction>()) {
        Show(*spawn->Model);
    } else if (const auto* const replacement = action->As<ReplacePlayerCharacterWithAction>()) {
        Show(*replacement->CharacterTakingThePlace);
    }
    _facade.Register(std::move(action));
}

void ShownBars::Show(const IBattleCharacterModel& character) {
    _shown[&character] = {character.Health().Current(), character.Armor().Current(),
                          character.Special().Current()};
}

std::vector<Feedback> ShownBars::CorrectionsFor(IBattleCharacterModel& character) const {
    const auto shown = _shown.find(&character);
    if (shown == _shown.end()) return {};

    const Bars& bars = shown->second;
    std::vector<Feedback> corrections;
    if (const int health = character.Health().Current(); health != bars.Health)
        corrections.push_back(UpdateHealthAction{&character, health});
    if (const int armor = character.Armor().Current(); armor != bars.Armor)
        corrections.push_back(ChangeArmorAction{&character, armor, armor > bars.Armor});
    if (const double special = character.Special().Current(); special != bars.Special)
        corrections.push_back(UpdateSpecialAction{&character, special, character.CanUseAbility()});

    // A status that is over may have kept the icon from one that has taken its place.
    const auto& effects = character.StatusEffectsModel().AllEffects();
    const auto change = [&](const std::shared_ptr<StatusEffect>& effect, bool add) {
        corrections.push_back(ChangeStatusEffectAction{&character, effect, add, character.Special().Current(),
                                                       character.CanUseAbility()});
    };
    std::vector<const AbilityData*> ended;
    for (const auto& effect : bars.Statuses) {
        if (std::ranges::count(effects, effect) > 0) continue;
        change(effect, false);
        ended.push_back(effect->Owner()->AbilityData().get());
    }
    for (const auto& effect : effects) {
        if (effect->IsAffliction() && (std::ranges::count(bars.Statuses, effect) == 0 ||
                                       std::ranges::count(ended, effect->Owner()->AbilityData().get()) > 0))
            change(effect, true);
    }
    return corrections;
}

}  // namespace Havrel
