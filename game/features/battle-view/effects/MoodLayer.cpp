/*
 * Decides which mood effect is on show, which wait and when each fades. Requests come in through
 * `SetupMood`, which starts, merges, queues or drops them; `KillMood` ends one once the pending
 * casts are through, and the next in the queue follows. Fades run as coroutines on the scene and
 * hold their own share of the mood, so an old one can fade out while `_current` is already the
 * next.
 */
#include "game/features/battle-view/effects/MoodLayer.h"

#include <algorithm>
#include <utility>

#include "data/GameObjectDataRef.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/FadeSettingsAsset.h"
#include "engine/loop/Time.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "game/features/battle-view/stage/BattleScene.h"

namespace Havrel {

namespace {

const std::string& GuidOf(const MoodLayer::Request& request) {
    return request.Data->GlobalMoodVfxAsset->Guid;
}

}  // namespace

MoodLayer::MoodLayer(Ref<BattleScene> scene) : _scene(std::move(scene)) {}

void MoodLayer::SetupMood(Request request, bool isFinalAttack, bool isForceAttack) {
    if (isForceAttack) _forceAttackData = request.Data;
    // A copy, as the request may be moved away before the last line uses the guid.
    const std::string guid = GuidOf(request);
    const bool toBeReplaced = _toBeReplaced[guid];
    // A static mood pushes out one that isn't. The queue is not advanced, because this request
    // takes the free place itself.
    if (_current && request.Data->IsStaticMood && !_current->Of.Data->IsStaticMood) StopMood(false);

    if (!_current) {
        StartNextMoodVfx(std::move(request));
    } else if (toBeReplaced) {
        // The last request for this template was a final hit, so this one is a new showing and
        // waits its turn instead of merging.
        _queue.push_back(std::move(request));
    } else if (guid == GuidOf(_current->Of)) {
        // The effect runs on undisturbed, but from now on only the newer data will match when it
        // is to be killed.
        _current->Of.Data = request.Data;
    } else if (const auto waiting = std::ranges::find(_queue, guid, GuidOf); waiting != _queue.end()) {
        *waiting = std::move(request);
    } else {
        // A different mood doesn't interrupt the current one. It is dropped, and its flag stays as
        // it was.
        return;
    }
    _toBeReplaced[guid] = isFinalAttack;
}

void MoodLayer::StartNextMoodVfx(Request request) {
    const Ref<GameObject> instance = request.Pool->Get();
    auto* const mood = instance->GetComponent<MoodVfx>();
    if (!mood) {
        Destroy(instance);
        HvLogger::LogError("[VFX] The template of a mood must carry a MoodVfx component");
        // Each try takes one request off the queue, so a row of faulty templates comes to an end.
        return TryStartNextMoodVfx();
    }
    // The position is read from the request before it is moved into `Shown`.
    mood->GetTransform()->SetPosition(MoodPosition(request));
    mood->GetTransform()->SetRotation({});
    _current = std::make_shared<Shown>(Shown{std::move(request), mood});
    _scene->StartCoroutine(FadeOvertime(_current, true));
}

void MoodLayer::TryStartNextMoodVfx() {
    if (_queue.empty()) return;
    Request next = std::move(_queue.front());
    _queue.pop_front();
    StartNextMoodVfx(std::move(next));
}

Vector3 MoodLayer::MoodPosition(const Request& request) const {
    const Vector3 back = _scene->Objects.BgMoodVfxTarget->Position();
    // Only a single target on the stage draws the mood to itself; its `ImpactTargets` must not be
    // empty.
    if (request.Data->IsStaticMood || request.Targets.size() != 1 || request.Targets[0].IsUiTarget)
        return back;
    const Ref<Transform>& node = request.Targets[0].ImpactTargets.front().Node;
    const Vector3 camera = _scene->SceneCamera().GetTransform()->Position();
    const Vector3 sight = (node ? node->Position() : back) - camera;
    // The length is divided by below.
    if (sight.SquaredLength() == 0) return {0, 0, back.Z};
    const auto along = [&](float height) {
        return Dot(sight, {sight.X, sight.Y + height, back.Z - camera.Z}) / sight.SquaredLength();
    };
    // With the camera at (0, 0, -10), the background at (0, 0, 5) and the node at (2, 0, 5), both
    // factors are 229 / 229, which gives (2, 0, 5).
    return {sight.X * along(back.Y), sight.Y * along(-back.Y), back.Z};
}

void MoodLayer::StopMood(bool startNextInQueue) {
    // Emptied first, so that the next mood can take its place at the end. There must be a current
    // one.
    const auto mood = std::exchange(_current, nullptr);
    _scene->StartCoroutine(FadeOvertime(mood, false));
    if (mood->Of.Data == _forceAttackData) _forceAttackData = nullptr;
    // Otherwise the queue could bring back the mood that was just stopped.
    std::erase_if(_queue, [&](const Request& waiting) { return waiting.Data == mood->Of.Data; });
    if (startNextInQueue) TryStartNextMoodVfx();
}

Routine MoodLayer::FadeOvertime(std::shared_ptr<Shown> mood, bool isIn) {
    // A fade-in is number 1; when the fade-out makes it 2, the older loop sees the change and
    // leaves the intensity alone.
    const int fade = ++mood->Fades;
    if (const auto info = mood->Of.Data->GlobalMoodFadeInfo) {
        const float seconds = isIn ? info->FadeInDuration : info->FadeOutDuration;
        for (float elapsed = 0; elapsed < seconds && mood->Instance && mood->Fades == fade;
             elapsed += Time::FrameTime()) {
            mood->Instance->SetInterpolatedIntensityForEachMaterial(
                (isIn ? info->FadeInCurve : info->FadeOutCurve).Evaluate(elapsed / seconds));
            co_yield NextFrame;
        }
    }
    // Only the fade-out returns the instance, and without fade settings it does so at once.
    if (!isIn && mood->Instance) mood->Of.Pool->Pool(mood->Instance->GetGameObject());
}

void MoodLayer::KillMood(std::shared_ptr<const BattleAbilityVfxData> data) {
    if (_scene) _scene->StartCoroutine(DoStopMood(std::move(data)));
}

/// Without data it is the mood of the force attack.
Routine MoodLayer::DoStopMood(std::shared_ptr<const BattleAbilityVfxData> data) {
    // At least one frame passes, even with no casts pending.
    do {
        co_yield NextFrame;
    } while (MoodCount > 0);
    // Looked up after the wait, so it is the force attack mood of that moment. If there is none,
    // nothing matches below.
    if (!data) data = std::exchange(_forceAttackData, nullptr);
    if (_current && _current->Of.Data == data) {
        StopMood(true);
    } else {
        std::erase_if(_queue, [&](const Request& waiting) { return waiting.Data == data; });
    }
}

}  // namespace Havrel
