#pragma once

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "data/live-events/RewardObject.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Image.h"
#include "engine/objects/Component.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/ui/RectTransform.h"
#include "game/ui/missions/rewards/RewardTiles.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "models/battle-pass/BattlePassStanding.h"

namespace Havrel {

/// What one row of the track shows.
struct BattlePassTierEntry {
    BattlePassTierEntry(const BattlePassStanding& standing, const TierProgress& progress, int index);

    int TierIndex;
    RewardObject Prize;
    bool IsClaimed;
    bool IsClaimable;
    /// It needs a pass that the player hasn't got.
    bool IsPremium;
    /// It is reached and unclaimed while the player has no pass, be it free or not.
    bool ClaimableButPremium;
    /// Whether a press offers a skip, or tells that the pass is needed.
    bool CanBeInspected;
    bool IsLast;
    /// Of the way from this row to the next.
    float Share;
};

/// What the rewards of the rows do when they are pressed. Both get the tier's index.
struct TierActions {
    Handler<int> Claim;
    Handler<int, Ref<RectTransform>> Inspect;
};

/// A tier: its number on the line that runs down the track, and its reward.
class BattlePassTier final : public Component {
public:
    static constexpr float Height = 190;
    /// From the left edge to the line.
    static constexpr float LineX = 250;

    static void Build(Builder<BattlePassTier>& ui);

    void Initialize(const BattlePassTierEntry& entry, TierActions actions);
    /// Of the line to the next row.
    void SetProgress(float share) const { _tierProgress->SetFillAmount(share); }
    Routine PlayUnlockTierAnim();

private:
    void ShowReward(const BattlePassTierEntry& entry);
    void OnClaimButtonPressed() { _actions.Claim(int{_tierIndex}); }

    Wired<TextComponent> _tierNumber;
    Wired<TextComponent> _rewardName;
    Wired<RewardTiles> _reward;
    Wired<Image> _tierProgress;
    Wired<Animator> _animator;
    Wired<Animator> _mfxAnimator;
    NotCloned<TierActions> _actions;
    int _tierIndex = 0;
};

}  // namespace Havrel
