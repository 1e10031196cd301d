#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "core/routines/Routine.h"
#include "engine/loop/Coroutine.h"
#include "engine/objects/Component.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/ui/controls/Slider.h"
#include "game/features/battle-pass/tiers/BattlePassTier.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/lists/VirtualCanvasPanel.h"
#include "models/battle-pass/BattlePassStanding.h"

namespace Havrel {

/// The marker that rides down the line of the track, with the points of the tier that is being worked on.
class BattlePassProgressIndicator final : public Component {
public:
    static void Build(Builder<BattlePassProgressIndicator>& ui);

    void Show(const TierProgress& progress) const;

private:
    Wired<TextComponent> _text;
    Wired<Slider> _slider;
};

/// The track. Only the rows in view exist, and the points that are new come in tier by tier.
class BattlePassTiersPanel final : public VirtualCanvasPanel<BattlePassTierEntry, BattlePassTier> {
public:
    static void Build(Builder<BattlePassTiersPanel>& ui);

    void Initialize(const BattlePassStanding& standing, TierActions actions);
    /// At once, and where it is scrolled to.
    void UpdateTierStates(const BattlePassStanding& standing);

    void OnEnabled() override;

private:
    static constexpr float StepSeconds = 0.5f;

    void ShowPoints(const BattlePassStanding& standing);
    void ShowIndicator(const TierProgress& progress) const;
    /// Null unless it is in view.
    BattlePassTier* RowOf(int index) const;

    Routine PlayProgressSequence(BattlePassStanding target);
    Routine ProgressReputation(TierProgress from, std::int64_t to);
    Routine ScrollToTier(int index);
    Routine JumpToTier(int index);

    void InitializeEntry(const BattlePassTierEntry& data, BattlePassTier& entry, int) override {
        entry.Initialize(data, _actions);
    }
    bool IgnoreRepositionOnEnable() const override { return true; }

    Wired<BattlePassProgressIndicator> _progressIndicator;
    NotCloned<TierActions> _actions;
    /// With the points that are shown. It outlasts a visit.
    BattlePassStanding _shown;
    std::optional<std::int64_t> _shownPoints;
    /// With those that come in.
    BattlePassStanding _target;
    NotCloned<std::shared_ptr<Coroutine>> _sequence;
};

}  // namespace Havrel
