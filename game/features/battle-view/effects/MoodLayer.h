#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "core/routines/Routine.h"
#include "data/presentation/BattleVfxData.h"
#include "data/presentation/MoodVfx.h"
#include "engine/math/Vector3.h"
#include "game/features/battle-view/effects/VfxTargets.h"
#include "game/ui/timelines/VfxPool.h"

namespace Havrel {

class BattleScene;

/// Shows one mood over the stage at a time, and keeps it up across the hits and casts that share it.
class MoodLayer final : public Trackable {
public:
    struct Request {
        std::shared_ptr<const BattleAbilityVfxData> Data;
        std::shared_ptr<VfxPool> Pool;
        std::vector<VfxTargetInfo> Targets;
    };

    explicit MoodLayer(Ref<BattleScene> scene);

    /// Casts that are still to be played. No mood goes before them.
    int MoodCount = 0;

    void SetupMood(Request request, bool isFinalAttack, bool isForceAttack);
    void KillMood(std::shared_ptr<const BattleAbilityVfxData> data);
    bool HasForceAttackMood() const noexcept { return _forceAttackData != nullptr; }
    void KillForceAttackMood() { KillMood(nullptr); }

private:
    struct Shown {
        Request Of;
        Ref<MoodVfx> Instance;
        int Fades = 0;
    };

    void StartNextMoodVfx(Request request);
    void StopMood(bool startNextInQueue);
    void TryStartNextMoodVfx();
    Vector3 MoodPosition(const Request& request) const;
    Routine FadeOvertime(std::shared_ptr<Shown> mood, bool isIn);
    Routine DoStopMood(std::shared_ptr<const BattleAbilityVfxData> data);

    const Ref<BattleScene> _scene;
    std::shared_ptr<Shown> _current;
    std::shared_ptr<const BattleAbilityVfxData> _forceAttackData;
    std::deque<Request> _queue;
    /// By the guid of the mood's template: its latest request came from a final hit.
    std::map<std::string, bool> _toBeReplaced;
};

}  // namespace Havrel
