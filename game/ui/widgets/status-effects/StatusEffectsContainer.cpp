/*
 * Decides which status effects of a character get an icon. An accepted effect is either shown,
 * hidden for lack of room, or covered by another one's icon. Changes to what is shown or to the
 * limit end in `Fit`, which moves effects between shown and hidden and sets the marker. Icons that
 * are taken back wait in a spare list for reuse.
 */
#include "game/ui/widgets/status-effects/StatusEffectsContainer.h"

#include "data/InflictEffect.h"
#include "data/constants/AbilityTags.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Templates.h"
#include "models/battle/abilities/CastAbility.h"
#include "models/battle/abilities/StatusEffect.h"

namespace Havrel {

namespace {

bool HasIcon(const StatusEffect& effect) {
    return effect.DataAs<InflictEffect>() && !effect.HasTag(AbilityTags::HiddenHash) &&
           (effect.HasTag(AbilityTags::PositiveHash) || effect.HasTag(AbilityTags::NegativeHash));
}

// Works one way only: a known effect from a sub-cast covers others of the same ability, while one
// from any other cast covers only itself. Because of the identity check, adding a shown or hidden
// effect again changes nothing.
bool StandsFor(const StatusEffect& known, const StatusEffect& added) {
    return &known == &added ||
           (known.Owner()->IsSubCast() && known.Owner()->AbilityData() == added.Owner()->AbilityData());
}

}  // namespace

void StatusEffectsContainer::Build(Builder<StatusEffectsContainer>& ui) {
    ui.AsRow().Gap(2);
    ui->_moreStatusEffectObject = ui.Number("+").Named("More").FontSize(30).Hidden();
}

void StatusEffectsContainer::Init(std::shared_ptr<const StatusEffectConfig> config, std::size_t mostShown) {
    _config = std::move(config);
    _mostShown = mostShown;
    Reset();
}

void StatusEffectsContainer::SetMostShown(std::size_t count) {
    _mostShown = count;
    Fit();
}

void StatusEffectsContainer::AddStatusEffect(Effect effect, bool withTitle, bool withDescription) {
    if (!HasIcon(*effect)) return;
    if (const StatusEffect* const standIn = FindStandIn(*effect)) {
        // Kept, because it may need an icon of its own once the one that covers it is gone.
        if (standIn != effect.get()) _covered.push_back(std::move(effect));
        return;
    }
    if (_shown.size() < _mostShown) {
        Show(std::move(effect), withTitle, withDescription);
    } else {
        _hidden.push_back(std::move(effect));
    }
    Fit();
}

void StatusEffectsContainer::RemoveStatusEffect(const StatusEffect& effect) {
    RemoveIf([&](const Effect& known) { return known.get() == &effect; });
}

void StatusEffectsContainer::DestroyStatusEffectNotMatchingWith(std::span<const Effect> effects) {
    // Compares pointers, so an equal but separate effect doesn't match; an empty list clears
    // everything.
    RemoveIf([&](const Effect& known) { return std::ranges::find(effects, known) == effects.end(); });
}

void StatusEffectsContainer::UpdateTurnCounters() const {
    for (const auto& icon : _shown)
        icon->UpdateTurnCounter();
}

const StatusEffect* StatusEffectsContainer::FindStandIn(const StatusEffect& effect) const {
    for (const auto& icon : _shown)
        if (StandsFor(*icon->Data(), effect)) return icon->Data().get();
    for (const Effect& known : _hidden)
        if (StandsFor(*known, effect)) return known.get();
    return nullptr;
}

void StatusEffectsContainer::Show(Effect effect, bool withTitle, bool withDescription) {
    if (_spare.empty()) _spare.emplace_back(Instantiate(TemplateOf<StatusEffectIndicator>(), GetTransform()));
    const auto icon = _shown.emplace_back(_spare.back());
    _spare.pop_back();
    Activate(icon);
    icon->Init(std::move(effect), *_config, withTitle, withDescription);
    icon->GetTransform()->SetAsLastSibling();
    // Keeps the marker behind the newest icon.
    _moreStatusEffectObject->GetTransform()->SetAsLastSibling();
}

void StatusEffectsContainer::TakeBack(const Ref<StatusEffectIndicator>& icon) {
    Activate(icon, false);
    _spare.push_back(icon);
}

void StatusEffectsContainer::RemoveIf(const std::function<bool(const Effect&)>& isGone) {
    std::erase_if(_hidden, isGone);
    std::erase_if(_shown, [&](const auto& icon) {
        if (!isGone(icon->Data())) return false;
        TakeBack(icon);
        return true;
    });
    std::erase_if(_covered, isGone);
    for (Effect& effect : std::exchange(_covered, {}))
        AddStatusEffect(std::move(effect));
    Fit();
}

void StatusEffectsContainer::Fit() {
    // With A, B and C shown and a limit of 1, C and then B move to `_hidden`; at a limit of 2, B
    // comes back first, which restores the order. It returns without title or description.
    for (; _shown.size() > _mostShown; _shown.pop_back()) {
        _hidden.push_back(_shown.back()->Data());
        TakeBack(_shown.back());
    }
    for (; _shown.size() < _mostShown && !_hidden.empty(); _hidden.pop_back())
        Show(_hidden.back(), false, false);
    _moreStatusEffectObject->SetActive(!_hidden.empty());
}

}  // namespace Havrel
