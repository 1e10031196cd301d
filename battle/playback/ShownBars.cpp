#include "battle/playback/ShownBars.h"

#include "models/battle/enemies/IEnemyElementModel.h"

namespace Havrel {

void ShownBars::Register(std::shared_ptr<FeedbackBattleAction> action) {
    if (const auto* const hit = action->As<ChangeHealthAndArmorAction>()) {
        _shown[hit->Target].Health = hit->DamageInfo.TargetHealth;
        _shown[hit->Target].Armor = hit->DamageInfo.TargetArmor;
    } else if (const auto* const change = action->As<ChangeHealthAction>()) {
        _shown[change->Target].Health = change->DamageInfo.TargetHealth;
    } else if (const auto* const health = action->As<UpdateHealthAction>()) {
        _shown[health->Target].Health = health->TargetValue;
    } else if (const auto* const armor = action->As<ChangeArmorAction>()) {
        _shown[armor->Target].Armor = armor->TargetValue;
    } else if (const auto* const special = action->As<UpdateSpecialAction>()) {
        _shown[special->Target].Special = special->TargetValue;
    } else if (const auto* const status = action->As<ChangeStatusEffectAction>()) {
        _shown[status->Target].Special = status->CurrentSpecialValue;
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
    return corrections;
}

}  // namespace Havrel
