#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>

#include "data/NarrativeNodePosition.h"
#include "data/presentation/CharacterBodyTypeSettings.h"
#include "engine/cameras/Camera.h"
#include "engine/objects/Wired.h"
#include "engine/rendering/SpriteRenderer.h"
#include "game/ui/narrative/SceneCharacter.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class IDatabaseService;
struct NarrativeNode;
struct NarrativeSceneCharacter;
struct NarrativeSequenceData;

/// The stage of a dialogue: who speaks steps forward, and the others back or out. It knows nothing of words.
class NarrativeSequenceScene final : public Component {
public:
    /// In a battle it is a dark veil, which the battle's camera sees.
    static GameObject* BuildTemplate(bool inBattle);

    /// Loads the puppets and the background, and fades in.
    Routine Initialize(std::shared_ptr<const NarrativeSequenceData> sequence, Ref<IDatabaseService> database);
    /// Those who are still moving for the line before arrive at once.
    void MoveCharactersForNode(const NarrativeNode& node);

    Ref<Ostrel::Camera> Camera() const { return _camera; }
    /// None for somebody who isn't in the scene.
    std::optional<SceneCharacterPosition> PositionOf(std::string_view characterUid) const;

    void OnUpdate() override;

private:
    /// By `SceneCharacterPosition`.
    using Anchors = std::array<Wired<Transform>, 3>;
    /// On a phone. In a wider window it grows from its horizon.
    static constexpr Vector2 BackgroundSize{11.25f, 20};

    Routine LoadCharacter(std::shared_ptr<const NarrativeSceneCharacter> entry,
                          Ref<IDatabaseService> database);
    Routine LoadBackground(std::shared_ptr<const NarrativeSequenceData> sequence);
    void FillViewWithBackground() const;
    Routine PlayFadeInAnim();
    void MoveSceneObject(SceneCharacter& character, SceneCharacterPosition position,
                         bool shouldAnimate) const;
    Transform* AnchorOf(NarrativeSceneObjectPosition side, SceneCharacterPosition position) const;

    Anchors _leftAnchors;
    Anchors _rightAnchors;
    Linked<SpriteRenderer> _fadeInRenderer;
    Linked<SpriteRenderer> _background;
    Wired<Ostrel::Camera> _camera;
    Color _characterUnfocusedColor{0.5f, 0.5f, 0.5f, 1};
    float _animDuration = 0.5f;
    AnimationCurve _fadeInCurve;
    AnimationCurve _fadeOutCurve;
    std::shared_ptr<const CharacterBodyTypeSettings> _bodyTypeSettings;

    OrderedDictionary<std::string, SceneCharacter> _characters;
    std::string _focusedCharacter;
    std::optional<NarrativeNodePosition> _previousNodePosition;
};

}  // namespace Havrel
