#pragma once

#include "client-kit/components/IInjectableComponent.h"
#include "engine/ui/CanvasGroup.h"
#include "game/features/pvp/hub/PvpCasualTier.h"
#include "game/ui/widgets/lists/VirtualCanvasPanel.h"

namespace Havrel {

/// The tiers around the player's trophies, the highest on top.
class PvpCasualRewardTrackPanel final : public VirtualCanvasPanel<PvpCasualTierInfo, PvpCasualTier>,
                                        public IInjectableComponent {
public:
    using Tiers = std::vector<PvpCasualTierInfo>;

    static void Build(Builder<PvpCasualRewardTrackPanel>& ui);

    /// With the tier's index.
    Event<int> ClaimButtonPressed;
    /// Once for each `AnimateEntries`, however that ends.
    Event<> AnimationDone;

    /// Cuts an animation short.
    void UpdateTiers(const Tiers& tiers);
    /// Moves the player's marker along the paths, from where it is to where these have it.
    void AnimateEntries(Tiers tiers);
    bool IsAnimating() const noexcept { return _goal.has_value(); }
    /// Claims are cumulative.
    void UpdateClaimedRewardEntries(int claimedIndex);
    void ScrollToCurrentTier(bool immediate);
    void SetVisible(bool isVisible) const { _canvasGroup->Alpha = isVisible ? 1 : 0; }

    void Inject(IServiceProvider& services) override;

private:
    void InitializeEntry(const PvpCasualTierInfo& info, PvpCasualTier& entry, int index) override;
    bool IgnoreRepositionOnEnable() const override { return true; }
    /// -1 for none.
    int RowOf(PvpCasualTierVisualState state) const;
    void Redraw(int row);
    void Reach(int row);
    Routine FollowPaths();
    Routine FillPath(int row, int trophies);

    Wired<CanvasGroup> _canvasGroup;
    Ref<IDatabaseService> _database;
    Ref<RosterModel> _roster;
    /// What the animation ends on.
    std::optional<Tiers> _goal;
    NotCloned<std::shared_ptr<Coroutine>> _animation;
};

}  // namespace Havrel
