/*
 * Places and moves pooled effect objects for six kinds of timeline clip. Each behaviour borrows
 * objects through its base and poses them by the transforms in its binding. Beam, charge, overlay
 * and projectile borrow when play starts, the firearm borrows as it fires, and the mood effect
 * already borrows in its constructor. Behaviours that keep pointers to borrowed objects drop them
 * in `OnPool`, just before the base returns the objects.
 */
#include "game/ui/timelines/VfxClips.h"

#include <algorithm>
#include <cstdint>
#include <utility>
#include <vector>

#include "core/life/Ref.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/MoodVfx.h"
#include "engine/loop/Time.h"
#include "engine/math/DrawGenerator.h"
#include "engine/math/GlobalRandom.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Scalar.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "game/ui/timelines/FlipVfxComponent.h"
#include "runtime-kit/extensions/TransformExtensions.h"
#include "support/random/GetRandomlySelected.h"
#include "support/random/Random.h"

namespace Havrel {

namespace {

float ShareOf(const TimelineFrame& frame) {
    // A clip without length counts as finished, which also avoids a division by zero.
    return frame.Duration > 0 ? static_cast<float>(frame.Time / frame.Duration) : 1;
}

// A missing node gives the zero position, so callers that need a real place must check the node
// themselves.
Vector3 PositionOf(const Ref<Transform>& node) { return node ? node->Position() : Vector3{}; }

template <class Clip>
class BehaviourOf : public CustomTimelineBehaviour {
public:
    BehaviourOf(const Clip& settings, const VfxBinding& binding)
        : CustomTimelineBehaviour(binding), Settings(settings) {}

protected:
    // Null when the pool has nothing to lend, so each caller checks the result.
    Transform* TakeVfx() {
        GameObject* const vfx = GetVfx();
        return vfx ? vfx->GetTransform() : nullptr;
    }

    // Refers to the clip itself, which must outlive the behaviour. The binding, in contrast, is
    // copied into the base.
    const Clip& Settings;
};

class BeamBehaviour final : public BehaviourOf<BeamClip> {
public:
    using BehaviourOf::BehaviourOf;

    void OnPlay(const TimelineFrame&) override {
        // Both ends are checked before `TakeVfx`, so nothing is borrowed for a beam that can't be
        // aimed.
        if (!Bound.Origin || !Bound.Target || !(_vfx = TakeVfx())) return;
        _vfx->SetPosition(Bound.Origin->Position());
        Aim();
        _vfx->SetRotation(Locked(_vfx->Rotation()));
    }

    void ProcessFrame(const TimelineFrame& frame) override {
        // Follows moving ends during the clip. Once the time reaches the duration, the beam keeps
        // its last pose.
        if (_vfx && Bound.Origin && Bound.Target && frame.Time < frame.Duration) Aim();
    }

private:
    void Aim() const {
        const Vector3 way = Bound.Target->Position() - Bound.Origin->Position();
        _vfx->SetRotation(Quaternion::LookRotation(way));
        // Stretches the effect along Z, its viewing direction after `LookRotation`. A distance of
        // twice `StartSizeXMultiplier` gives a Z scale of 2.
        _vfx->SetLocalScale({1, 1, way.Length() / BeamClip::StartSizeXMultiplier});
        // Has to follow `SetLocalScale`, which sets X back to 1 and would wipe out the mirroring.
        Mirror(*_vfx->GetGameObject(), Bound.FlipVfx);
    }

    Quaternion Locked(Quaternion turn) const {
        const Vector3 axis{Settings.LockXAxis ? 0 : turn.X, Settings.LockYAxis ? 0 : turn.Y,
                           Settings.LockZAxis ? 0 : turn.Z};
        // Dropping components shortens the quaternion, so the rest is scaled back to length 1.
        // With X locked, (0.5, 0.5, 0.5, 0.5) has length 0.866 left, and the others become about
        // 0.577. If nothing is left, the default rotation avoids a division by zero.
        const float length = std::hypot(axis.Length(), turn.W);
        return length > 0 ? Quaternion{axis.X / length, axis.Y / length, axis.Z / length, turn.W / length}
                          : Quaternion{};
    }

    void OnPool() override { _vfx = nullptr; }

    Ref<Transform> _vfx;
};

class ChargeBehaviour final : public BehaviourOf<ChargeClip> {
public:
    using BehaviourOf::BehaviourOf;

    void OnPlay(const TimelineFrame&) override {
        // Without a target nothing is borrowed.
        Transform* const vfx = Bound.Target ? TakeVfx() : nullptr;
        if (!vfx) return;
        SetParentReset(*vfx, Bound.Target.Get());
        // Read after parenting, because the world scale then includes that of the target, which is
        // what has to be cancelled out.
        if (Bound.ResetScaleForUi) vfx->SetLocalScale(Unscale(Vector3::One(), vfx->WorldScale()));
    }
};

class OverlayBehaviour final : public BehaviourOf<OverlayClip> {
public:
    OverlayBehaviour(const OverlayClip& settings, const VfxBinding& binding)
        : BehaviourOf(settings, binding) {
        // Stored at creation, so `UseInitialPosition` means where the targets stood then, even if
        // they have moved by the time of play. A missing target gets an entry too, which keeps the
        // indices equal to those of `TargetTransforms`.
        for (const auto& target : Bound.TargetTransforms)
            _initialPositions.push_back(PositionOf(target));
    }

    void OnPlay(const TimelineFrame&) override {
        for (std::size_t i = 0; i < _initialPositions.size(); ++i) {
            Transform* const vfx = TakeVfx();
            if (!vfx) {
                HvLogger::LogWarning("A vfx object has been destroyed while accessing it");
                // Only this target goes without an effect; the others are still tried.
                continue;
            }
            const Ref<Transform>& target = Bound.TargetTransforms[i];
            Mirror(*vfx->GetGameObject(), Bound.FlipVfx);
            vfx->SetRotation(Quaternion::Euler(0, 0, static_cast<float>(Bound.RotationOnZAxis)));
            // A target that is gone falls back to its stored position.
            vfx->SetPosition(Bound.UseInitialPosition || !target ? _initialPositions[i] : target->Position());
        }
    }

private:
    std::vector<Vector3> _initialPositions;
};

class ProjectileTweenBehaviour final : public BehaviourOf<ProjectileTweenClip> {
public:
    using BehaviourOf::BehaviourOf;

    void OnPlay(const TimelineFrame&) override {
        if (!(_vfx = TakeVfx())) return;
        _vfx->SetRotation(Quaternion::LookRotation(_end - _start, Vector3::Forward()));
        _vfx->SetPosition(_start);
    }

    void ProcessFrame(const TimelineFrame& frame) override {
        if (!_vfx) return;
        const float share = ShareOf(frame);
        const bool isNormalised = IsCustomCurveNormalised();
        // Checked and logged on each frame. With such a curve the effect stays at its start, moved
        // only by the offsets.
        if (!isNormalised)
            HvLogger::LogError("Custom Curve is not normalised. Curve must start at 0,0 and end at 1,1.");
        const Vector3 offset{Settings.XOffsetCurve.Evaluate(share, _factors.X),
                             Settings.YOffsetCurve.Evaluate(share, _factors.Y)};
        // The curve gives the progress along the straight line, and the offset is added on top.
        // From X 0 to 10, progress 0.3 and an offset of 0.5 give 3.5.
        _vfx->SetPosition(Lerp(_start, _end, isNormalised ? Settings.TweenCurve.Evaluate(share) : 0) +
                          offset);
    }

private:
    bool IsCustomCurveNormalised() const {
        const auto& keys = Settings.TweenCurve.Keys();
        const auto isAt = [](const AnimationCurve::Key& key, float at) {
            return Approximately(key.Time, at) && Approximately(key.Value, at);
        };
        // Only the first and last keys are tested, so the curve may overshoot in between. A curve
        // without keys fails.
        return !keys.empty() && isAt(keys.front(), 0) && isAt(keys.back(), 1);
    }

    void OnPool() override { _vfx = nullptr; }

    // Both ends are fixed at creation, so the projectile doesn't follow a target that moves later.
    // The base is constructed before these members, so `Bound` can be read here.
    const Vector3 _start = PositionOf(Bound.Origin);
    const Vector3 _end = PositionOf(Bound.Target);
    // Drawn once per behaviour: flights differ from one another, but a single flight doesn't
    // jitter between frames.
    const Vector2 _factors{GlobalRandom::Range(0, 1), GlobalRandom::Range(0, 1)};
    Ref<Transform> _vfx;
};

class FirearmBehaviour final : public BehaviourOf<FirearmClip> {
public:
    using BehaviourOf::BehaviourOf;

    void ProcessFrame(const TimelineFrame& frame) override {
        if (!Bound.Origin || !Bound.Target) return;
        // At most one round is fired per frame, however long the frame was.
        if (_delay <= 0 && _fired < Settings.ShotCount && !Fire(frame.Time)) return;
        // A landed shot only leaves this list. Its object stays borrowed, and is returned with the
        // others when the clip ends.
        std::erase_if(_shots, [&](const Shot& shot) {
            const double share =
                Settings.TweenTime > 0 ? (frame.Time - shot.StartTime) / Settings.TweenTime : 1;
            if (shot.Vfx) shot.Vfx->SetPosition(Lerp(_start, shot.Target, static_cast<float>(share)));
            return share >= 1;
        });
        // Also runs in the frame that fired. A delay of 0.1 with frames of 0.04 goes to 0.06, 0.02
        // and -0.02, so the next round comes three frames later.
        _delay -= Time::FrameTime();
    }

private:
    struct Shot {
        Ref<Transform> Vfx;
        Vector3 Target;
        double StartTime;
    };

    // Chooses which shot numbers are flipped. The cast cuts off fractions: a share of 0.5 of 5
    // shots asks for 2.
    std::vector<int> PickShots(float share) const {
        std::vector<int> shots;
        for (int shot = 0; shot < Settings.ShotCount; ++shot)
            shots.push_back(shot);
        Random random = DrawGenerator();
        return GetRandomlySelected(
            shots, random, static_cast<std::ptrdiff_t>(share * static_cast<float>(shots.size())), true);
    }

    Transform* CreateActiveShot(Vector3 offset, double time) {
        Transform* const vfx = TakeVfx();
        if (vfx) _shots.push_back({vfx, _target + offset, time});
        return vfx;
    }

    bool Fire(double time) {
        const Vector3 spread{GlobalRandom::Range(-1, 1) * Settings.XSpread,
                             GlobalRandom::Range(-1, 1) * Settings.YSpread};
        Transform* const shot = CreateActiveShot(spread, time);
        if (!shot) return false;
        const auto sign = [this](const std::vector<int>& flipped) {
            // `_fired` is still the number of the current shot here, counted from 0 as in
            // `PickShots`. It must be raised only after the signs are taken.
            return std::ranges::count(flipped, _fired) > 0 ? -1.f : 1.f;
        };
        shot->SetLocalScale(Scale(shot->LocalScale(), {sign(_xFlipped), sign(_yFlipped), 1}));
        // Mirror shots come on top of the round: they don't count towards `ShotCount`, aren't
        // flipped, and are simply left out if the pool has no object for them.
        if (Settings.XMirror) CreateActiveShot({-spread.X, 0}, time);
        if (Settings.YMirror) CreateActiveShot({0, -spread.Y}, time);
        _delay = Settings.ShotDelay;
        ++_fired;
        return true;
    }

    // Without this, a later frame would still move objects that are back in the pool.
    void OnPool() override { _shots.clear(); }

    const Vector3 _start = PositionOf(Bound.Origin);
    const Vector3 _target = PositionOf(Bound.Target);
    // Picked once, so a shot's flip is settled before the first round is fired.
    const std::vector<int> _xFlipped = PickShots(Settings.XFlip);
    const std::vector<int> _yFlipped = PickShots(Settings.YFlip);
    std::vector<Shot> _shots;
    int _fired = 0;
    float _delay = 0;
};

class MoodBehaviour final : public BehaviourOf<MoodClip> {
public:
    MoodBehaviour(const MoodClip& settings, const VfxBinding& binding) : BehaviourOf(settings, binding) {
        Transform* const vfx = TakeVfx();
        if (!vfx) return;
        vfx->SetPosition(PositionOf(Bound.Origin));
        vfx->SetRotation({});
        // Without the component the object stays borrowed until the clip ends, but its intensity
        // isn't animated.
        _mood = vfx->GetGameObject()->GetComponent<MoodVfx>();
        if (!_mood) HvLogger::LogError("The mood effect object must carry a MoodVfx component");
    }

    void ProcessFrame(const TimelineFrame& frame) override {
        if (_mood)
            _mood->SetInterpolatedIntensityForEachMaterial(
                Settings.NormalizedIntensity.Evaluate(ShareOf(frame)));
    }

private:
    void OnPool() override {
        // Restores the materials before the object goes back, so the next borrower doesn't inherit
        // this clip's intensity. The exchange makes a second call do nothing.
        if (const auto mood = std::exchange(_mood, nullptr)) mood->ResetToOriginalItensities();
    }

    Ref<MoodVfx> _mood;
};

}  // namespace

// `CustomTimelineClip::CreateBehaviour` calls this, like its counterparts below, only when the
// play has a `VfxBinding` for the clip.
std::unique_ptr<TimelineBehaviour> BeamClip::Create(const VfxBinding& binding) const {
    return std::make_unique<BeamBehaviour>(*this, binding);
}

std::unique_ptr<TimelineBehaviour> ChargeClip::Create(const VfxBinding& binding) const {
    return std::make_unique<ChargeBehaviour>(*this, binding);
}

std::unique_ptr<TimelineBehaviour> OverlayClip::Create(const VfxBinding& binding) const {
    return std::make_unique<OverlayBehaviour>(*this, binding);
}

std::unique_ptr<TimelineBehaviour> ProjectileTweenClip::Create(const VfxBinding& binding) const {
    return std::make_unique<ProjectileTweenBehaviour>(*this, binding);
}

std::unique_ptr<TimelineBehaviour> FirearmClip::Create(const VfxBinding& binding) const {
    return std::make_unique<FirearmBehaviour>(*this, binding);
}

std::unique_ptr<TimelineBehaviour> MoodClip::Create(const VfxBinding& binding) const {
    return std::make_unique<MoodBehaviour>(*this, binding);
}

}  // namespace Havrel
