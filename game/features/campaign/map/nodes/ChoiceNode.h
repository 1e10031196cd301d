#pragma once

#include "core/events/Handler.h"
#include "engine/objects/Transform.h"
#include "game/features/campaign/map/nodes/MapNode.h"
#include "game/ui/widgets/animation/AnimationStateController.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Prop.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "models/campaign/ChoiceNodeModel.h"

namespace Havrel {

struct CameraTransform;

/// The mark over a landmark where the scanner has found something, with its title and the time that is left.
class ChoiceNode final : public MapNode {
public:
    static ChoiceNode* Make(Prop root);

    Ref<ChoiceNodeModel> Model;

    void Initialize(Ref<ChoiceNodeModel> model);
    void UpdateTimer() const;
    void UpdateRotation(const CameraTransform& camera) const;
    void PlaySpawnAnimation();
    // Asked again while it is leaving, it goes on as it is.
    void PlayCompleteAnimation(Handler<> callback) {
        Leave(ChoiceNodeStatus::JustCompleted, std::move(callback));
    }
    void PlayExpireAnimation(Handler<> callback) {
        Leave(ChoiceNodeStatus::JustExpired, std::move(callback));
    }

    void OnEnabled() override;

private:
    void PlayIdle();
    void Leave(ChoiceNodeStatus how, Handler<> callback);

    Wired<TimerComponent> _timer;
    Wired<TextComponent> _missionTitle;
    Wired<Transform> _rotationRoot;
    AnimationStateController<ChoiceNodeStatus> _animation;
    bool _isLeaving = false;
};

}  // namespace Havrel
