/*
 * Remembers for each character what feedback has put on its bars, and finds where that differs
 * from the model. Register notes an action's feedback and passes the action on to the wrapped
 * facade; Show starts a record afresh from the model. CorrectionsFor compares record and model and
 * returns the feedback that would close the gap, without changing the record.
 */
#include "battle/playback/ShownBars.h"

#include <algorithm>

#include "models/battle/enemies/IEnemyElementModel.h"

namespace Havrel {

void ShownBars::Register(std::shared_ptr<FeedbackBattleAction> action) {
    // Noted first, because the action is moved away below and the facade may complete it within
    // the call.
    std::visit([this](const auto& feedback) { Note(feedback); }, action->Feedback);
    _facade.Register(std::move(action));
}

/// What comes late for a former body reaches the bars of the next.
ShownBars::Bars& ShownBars::BarsOf(const IBattleCharacterModel* body) {
    // Moves on only to a body that has a record. If A turns into B, a late hit on A changes A's
    // record until B is shown, and B's from then on.
    while (_shown.contains(body->TransformationTarget))
        body = body->TransformationTarget;
    return _shown[body];
}

void ShownBars::Note(const ChangeHealthAndArmorAction& hit) {
    Bars& bars = BarsOf(hit.Target);
    bars.Health = BarAfter(bars.Health, hit.DamageInfo.TargetHealth, false);
    bars.Armor = BarAfter(bars.Armor, hit.DamageInfo.TargetArmor, false);
}

void ShownBars::Note(const ChangeHealthAction& change) {
    int& health = BarsOf(change.Target).Health;
    health = BarAfter(health, change.DamageInfo.TargetHealth, change.DamageInfo.Damage < 1);
}

void ShownBars::Note(const ChangeStatusEffectAction& change) {
    Bars& bars = BarsOf(change.Target);
    bars.Special = change.CurrentSpecialValue;
    // Removed even before an addition, so an effect that is reported twice is still listed once.
    std::erase(bars.Statuses, change.Effect);
    if (change.Add) bars.Statuses.push_back(change.Effect);
}

void ShownBars::Note(const ShowAbilityReadyAction& ready) {
    BarsOf(ready.CharacterModel).LooksReady = ready.CharacterModel->CanUseAbility();
}

void ShownBars::Note(const SpawnEnemyAction& spawn) { Show(*spawn.Model); }

// Replaces the whole record and leaves its statuses empty, so afflictions that the character
// already has come up as additions in CorrectionsFor.
void ShownBars::Show(const IBattleCharacterModel& character) {
    _shown[&character] = {character.Health().Current(), character.Armor().Current(),
                          character.Special().Current(), character.CanUseAbility()};
}

std::vector<Feedback> ShownBars::CorrectionsFor(IBattleCharacterModel& character) const {
    const auto shown = _shown.find(&character);
    if (shown == _shown.end()) return {};

    const Bars& bars = shown->second;
    std::vector<Feedback> corrections;
    // If the bar was left at 80 and the model has 75, the correction carries 75, the final value
    // and not the difference.
    if (const int health = character.Health().Current(); health != bars.Health)
        corrections.push_back(UpdateHealthAction{&character, health});
    // The last field tells the direction: true when the model has more armor than the bar shows.
    if (const int armor = character.Armor().Current(); armor != bars.Armor)
        corrections.push_back(ChangeArmorAction{&character, armor, armor > bars.Armor});
    if (const double special = character.Special().Current(); special != bars.Special)
        corrections.push_back(UpdateSpecialAction{&character, special, character.CanUseAbility()});

    // Those who are linked look ready for more than that.
    if (character.IsOnPlayerTeam() && !character.IsInSynergyGroup() &&
        character.CanUseAbility() != bars.LooksReady)
        corrections.push_back(ShowAbilityReadyAction{&character});

    const auto& effects = character.StatusEffectsModel().AllEffects();
    const auto change = [&](const std::shared_ptr<StatusEffect>& effect, bool add) {
        corrections.push_back(ChangeStatusEffectAction{&character, effect, add, character.Special().Current(),
                                                       character.CanUseAbility()});
    };
    // Effects are matched by pointer, so one replaced by an equal but new object is removed here
    // and, if an affliction, added below.
    for (const auto& effect : bars.Statuses) {
        if (std::ranges::count(effects, effect) == 0) change(effect, false);
    }
    for (const auto& effect : effects) {
        // Only afflictions are added, whereas the loop above removes any listed effect that the
        // model has lost.
        if (effect->IsAffliction() && std::ranges::count(bars.Statuses, effect) == 0) change(effect, true);
    }
    return corrections;
}

}  // namespace Havrel
