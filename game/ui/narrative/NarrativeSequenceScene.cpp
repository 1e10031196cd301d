/*
 * Sets a stage with character puppets and a background, and moves the puppets as the lines pass.
 * `Initialize` loads everything side by side and then fades the cover out. `MoveCharactersForNode`
 * brings the speaker to the front and sends others back or out, by the side they stand on and by
 * who spoke before. It only begins the moves; `OnUpdate` advances them frame by frame and keeps
 * the background wide enough for the camera.
 */
#include "game/ui/narrative/NarrativeSequenceScene.h"

#include <algorithm>
#include <fmt/format.h>

#include "client-kit/assets/BundledReference.h"
#include "data/BattleCharacterData.h"
#include "data/CharacterData.h"
#include "data/GameObjectDataRef.h"
#include "data/NarrativeNode.h"
#include "data/NarrativeScene.h"
#include "data/NarrativeSceneCharacter.h"
#include "data/NarrativeSceneObjectPosition.h"
#include "data/NarrativeSequenceData.h"
#include "data/RaidBossData.h"
#include "data/SpriteDataRef.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/CharacterBodyTypeViewScaler.h"
#include "engine/loop/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"

namespace Havrel {

using enum SceneCharacterPosition;

namespace {

constexpr float FadeInSeconds = 0.33f;

std::shared_ptr<const BattleCharacterData> RecordOf(const NarrativeSceneCharacter& entry,
                                                    const IDatabaseService& database) {
    // Raid bosses are stored under a record type of their own; both types serve as a
    // `BattleCharacterData`.
    if (entry.IsRaidBoss) return database.Get<RaidBossData>(entry.CharacterUid);
    return database.Get<CharacterData>(entry.CharacterUid);
}

}  // namespace

// The arguments are held by value, which keeps the sequence's data alive while the routine waits.
Routine NarrativeSequenceScene::Initialize(std::shared_ptr<const NarrativeSequenceData> sequence,
                                           Ref<IDatabaseService> database) {
    std::vector<Routine> loads;
    for (const auto& entry : sequence->NarrativeScene->NarrativeSceneCharacters)
        loads.push_back(ToRecursive(LoadCharacter(entry, database)));
    loads.push_back(ToRecursive(LoadBackground(sequence)));
    // The fade waits for the slowest load, so no puppet pops up on an open stage.
    co_yield WaitForAll(loads);
    co_yield PlayFadeInAnim();
}

Routine NarrativeSequenceScene::LoadCharacter(std::shared_ptr<const NarrativeSceneCharacter> entry,
                                              Ref<IDatabaseService> database) {
    const auto record = RecordOf(*entry, *database);
    // A character without a record or a puppet is left off the stage, and the others still load.
    if (!record) co_return;
    GameObjectBundledRef asset = entry->PuppetOverride;
    if (asset.ReferenceIsNull()) asset = record->BattlePuppetPrefab;
    const auto load = asset.Load();
    co_yield load;
    if (!load->Payload()) {
        HvLogger::LogError(
            fmt::format("The puppet of {} is missing: {}", entry->CharacterUid, load->FailReason()));
        co_return;
    }

    GameObject& puppet = *Instantiate(load->Payload().Get(), AnchorOf(entry->Position, Out));
    if (const auto* scaler = puppet.GetComponent<CharacterBodyTypeViewScaler>()) {
        // Multiplies the prefab's own scale. A master scale of 2, an offset of 0.1, a body type of
        // 0.9 and no modifier give 2 * (0.1 + 0.9) * 1 = 2. A puppet without a scaler keeps its
        // size, whatever the record's modifier.
        const float factor =
            _bodyTypeSettings->MasterBattleCharacterScale *
            (scaler->ScaleOffset + _bodyTypeSettings->GetBodyTypeConfig(scaler->CharacterBodyType).Scale) *
            record->NarrativeSequenceScaleModifier.value_or(1);
        puppet.GetTransform()->SetLocalScale(puppet.GetTransform()->LocalScale() * factor);
    }
    _characters.Set(entry->CharacterUid, SceneCharacter(entry->Position, puppet));
}

Routine NarrativeSequenceScene::LoadBackground(std::shared_ptr<const NarrativeSequenceData> sequence) {
    const SpriteBundledRef picture = sequence->NarrativeScene->Background;
    // With no picture named, or one that fails to load, the background keeps the sprite it has.
    if (!_background || picture.AssetName().empty()) co_return;
    const auto load = picture.Load();
    co_yield load;
    if (load->Payload()) _background->SetSprite(load->Payload());
}

void NarrativeSequenceScene::FillViewWithBackground() const {
    if (!_background) return;
    constexpr float horizon = BackgroundSize.Y * 0.2f;  // above the middle
    Transform& place = *_background->GetTransform();
    const float z = place.LocalPosition().Z;
    // The width that the camera sees at the background's depth. The scale grows to cover it but
    // doesn't fall below 1.
    const float view = _camera->ViewSizeAt(z - _camera->GetTransform()->LocalPosition().Z).X;
    const float scale = std::max(1.f, view / BackgroundSize.X);
    _background->Size = BackgroundSize * scale;
    // Scaling about the middle would lift the horizon, and this shift holds it in place. With a
    // horizon at 200 and a scale of 1.5 it would rise to 300, and 200 * (1 - 1.5) = -100 brings it
    // back.
    place.SetLocalPosition({0, horizon * (1 - scale), z});
}

Routine NarrativeSequenceScene::PlayFadeInAnim() {
    if (!_fadeInRenderer) co_return;
    // Runs on the share of the time that has passed: a frame of 0.033 seconds adds 0.1, so the
    // first alpha is 0.9. A first frame longer than the whole fade skips straight to hiding the
    // cover.
    for (float t = Time::FrameTime() / FadeInSeconds; t < 1; t += Time::FrameTime() / FadeInSeconds) {
        _fadeInRenderer->SetAlpha(1 - t);
        co_yield NextFrame;
    }
    _fadeInRenderer->GetGameObject()->SetActive(false);
}

void NarrativeSequenceScene::MoveCharactersForNode(const NarrativeNode& node) {
    for (auto& [uid, character] : _characters)
        character.Arrive();
    SceneCharacter* const speaker = _characters.Find(node.CharacterUid);
    // A line whose speaker has no puppet moves nobody to a new place, and the focus stays with the
    // last speaker found.
    if (!speaker) return;

    // If A speaks on the left and then B on the right, A steps back. If C then speaks on the left,
    // B steps back and A, who stands on C's side, goes out. Had D spoken on the right instead, B
    // would have gone out at once to make room.
    const bool isSameSide = _previousNodePosition == node.NarrativeNodePosition;
    for (auto& [uid, character] : _characters) {
        if (&character == speaker) continue;
        if (uid == _focusedCharacter) {
            MoveSceneObject(character, isSameSide ? Out : Back, node.ShouldAnimate);
        } else if (character.CurrentPosition != Out && character.Side == speaker->Side) {
            MoveSceneObject(character, Out, node.ShouldAnimate);
        }
    }
    // A speaker who goes on talking is in front already and doesn't move again.
    if (speaker->CurrentPosition != Front) MoveSceneObject(*speaker, Front, node.ShouldAnimate);
    // Updated after the loop, which needs the previous line's speaker and side.
    _focusedCharacter = node.CharacterUid;
    _previousNodePosition = node.NarrativeNodePosition;
}

void NarrativeSequenceScene::MoveSceneObject(SceneCharacter& character, SceneCharacterPosition position,
                                             bool shouldAnimate) const {
    const bool speaks = position == Front;
    // Only those who step back are dimmed; a puppet that leaves goes out in full colour.
    character.Begin(position, {.Destination = AnchorOf(character.Side, position),
                               .NewColor = position == Back ? _characterUnfocusedColor : Color::White(),
                               .Curve = speaks ? &_fadeInCurve : &_fadeOutCurve,
                               .Duration = _animDuration});
    character.ToggleAnimation(speaks, shouldAnimate);
    character.ToggleParticles(speaks);
}

Transform* NarrativeSequenceScene::AnchorOf(NarrativeSceneObjectPosition side,
                                            SceneCharacterPosition position) const {
    const Anchors& anchors = side == NarrativeSceneObjectPosition::Left ? _leftAnchors : _rightAnchors;
    // The position's value is the index, so the anchors of both sides must follow the order of the
    // enum.
    return anchors[static_cast<std::size_t>(position)].Get();
}

std::optional<SceneCharacterPosition> NarrativeSequenceScene::PositionOf(
    std::string_view characterUid) const {
    const SceneCharacter* const character = _characters.Find(characterUid);
    // Empty for a character who isn't in the scene or whose puppet didn't load.
    return character ? std::optional(character->CurrentPosition) : std::nullopt;
}

void NarrativeSequenceScene::OnUpdate() {
    // Repeated per frame, so the background follows a change in what the camera sees.
    FillViewWithBackground();
    for (auto& [uid, character] : _characters)
        character.Advance(Time::FrameTime());
}

}  // namespace Havrel
