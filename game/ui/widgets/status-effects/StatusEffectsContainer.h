#pragma once

#include <span>
#include <vector>

#include "game/ui/widgets/status-effects/StatusEffectIndicator.h"

namespace Havrel {

/// The buffs and debuffs of one character. Those that don't fit wait behind a marker.
class StatusEffectsContainer final : public Component {
public:
    using Effect = std::shared_ptr<StatusEffect>;
    static constexpr std::size_t NoLimit = SIZE_MAX;

    static void Build(Builder<StatusEffectsContainer>& ui);

    /// Empties it.
    void Init(std::shared_ptr<const StatusEffectConfig> config, std::size_t mostShown = NoLimit);
    void SetMostShown(std::size_t count);
    int GetStatusEffectCount() const noexcept { return static_cast<int>(_shown.size()); }

    /// Only what is inflicted, is good or bad, and isn't tagged as hidden gets an icon.
    void AddStatusEffect(Effect effect, bool withTitle = false, bool withDescription = false);
    void RemoveStatusEffect(const StatusEffect& effect);
    void DestroyStatusEffectNotMatchingWith(std::span<const Effect> effects);
    void Reset() { DestroyStatusEffectNotMatchingWith({}); }
    void UpdateTurnCounters() const;

private:
    const StatusEffect* FindStandIn(const StatusEffect& effect) const;
    void Show(Effect effect, bool withTitle, bool withDescription);
    void TakeBack(const Ref<StatusEffectIndicator>& icon);
    void RemoveIf(const std::function<bool(const Effect&)>& isGone);
    void Fit();

    Wired<GameObject> _moreStatusEffectObject;
    std::shared_ptr<const StatusEffectConfig> _config;
    std::size_t _mostShown = NoLimit;
    std::vector<Ref<StatusEffectIndicator>> _shown;
    std::vector<Ref<StatusEffectIndicator>> _spare;
    std::vector<Effect> _hidden;  // the last comes back first
    /// Those for which another one's icon stands.
    std::vector<Effect> _covered;
};

}  // namespace Havrel
