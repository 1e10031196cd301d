#pragma once

#include <array>

#include "core/events/Handler.h"
#include "engine/math/Vector3.h"
#include "engine/rendering/LineRenderer.h"
#include "game/ui/widgets/animation/AnimationStateView.h"
#include "game/ui/widgets/builder/Prop.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "models/campaign/CampaignNodeModel.h"

namespace Havrel {

enum class CampaignPathState { Completed, Active, Uncompleted, RevealUncompleted };

/// The way from a chapter to the next: faint while it lies ahead, golden once it has been gone. Its model is
/// the chapter that it begins at.
class CampaignNodePath final : public AnimationStateView<CampaignNodeModel, CampaignPathState> {
public:
    static CampaignNodePath* Make(Prop root);

    void Initialize(Ref<CampaignNodeModel> start, Vector3 startPosition, Vector3 endPosition);
    void PlayPathReveal(Handler<> callback = {}) {
        PlayAnimation(CampaignPathState::Active, std::move(callback));
    }
    void PlayAnimation(CampaignPathState state, Handler<> callback = {});
    /// 0 hides it.
    void Fade(float ratio) const;

private:
    CampaignPathState GetIdleState() const override;

    std::array<Wired<LineRenderer>, 2> _lines;
};

}  // namespace Havrel
