#pragma once

#include <vector>

#include "game/ui/puppets/Showroom.h"
#include "game/ui/puppets/effects/BaseMfx.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/progress/StarTierComponent.h"

namespace Havrel {

class StrongholdModel;

/// The stage behind a stronghold's screen.
class StrongholdScene final : public Showroom {
public:
    static void Build(Builder<StrongholdScene>& ui);

    Event<> RecruitSequenceDoneAction;

    void ApplyStateData(const StrongholdModel& stronghold);
    void ShowStars(int starRating);
    void ShowBeautyShot(bool isActive) const {
        _animator->SetTrigger(isActive ? "in" : "out");
        Activate(_sign, isActive);
    }

    void PlayLevelUpMfx(Handler<> endCallback) const;
    void PlayStarRankUpMfx(int newStarRating);
    void PlayTierUpMfx() const { _tierUpMfx->Play(); }
    void StopMfx() const;

    /// It rises from the ground, and its stars appear over it.
    void ShowRecruitAnimation() const { _animator->SetBool("recruit", true); }
    void HideRecruitSequence() const { _animator->SetBool("recruit", false); }

private:
    void BuildSign(const Node& room);
    void PlayRecruitStarMfx(int index);

    Wired<Animator> _animator;
    /// For when the screen in front has hidden its own.
    Wired<GameObject> _sign;
    Wired<TextComponent> _strongholdName;
    Wired<StarTierComponent> _stars;
    Wired<BaseMfx> _evolveMfx;
    Wired<BaseMfx> _levelUpMfx;
    Wired<BaseMfx> _tierUpMfx;
    std::vector<Wired<GameObject>> _recruitStarMfx;
    int _starRating = 0;
};

}  // namespace Havrel
