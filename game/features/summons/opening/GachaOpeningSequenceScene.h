#pragma once

#include "client-kit/sound/HvSoundController.h"
#include "core/events/Event.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "engine/animation/Animator.h"
#include "engine/cameras/Camera.h"
#include "engine/objects/Component.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The capsule that a summon comes in. Its light tells whether there is somebody rare inside.
class GachaOpeningSequenceScene final : public Component {
public:
    static void Build(Builder<GachaOpeningSequenceScene>& ui);

    /// Once: at the end of the opening, or when that is skipped.
    Event<> OpenCapsuleDone;

    Ostrel::Camera& Camera() const { return *_camera; }

    void SetRarities(bool has4Stars, bool has5Stars);
    void SetCurrency(PseudoEnums::CurrencyType currencyType) const;
    void OpenCapsule();
    void SkipOpening();
    void StopSounds() const;

    void OnStarted() override;

private:
    Routine WaitForCapsuleOpenDone();
    void PlayOpenSound() const;

    Wired<Ostrel::Camera> _camera;
    Wired<Animator> _animator;
    /// One for each kind of capsule piece.
    std::vector<Wired<GameObject>> _currencies;
    NotCloned<std::shared_ptr<Coroutine>> _opening;
    int _rarity = 3;
};

}  // namespace Havrel
