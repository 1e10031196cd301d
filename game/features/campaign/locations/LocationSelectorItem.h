/*
 * Declares a card that shows what its owner tells it: first Initialize, then SetActiveState as the
 * selection changes, or PlayUnlockAnimation in its place when the unlocking is to be seen.
 */
#pragma once

#include "core/events/Event.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Component.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/input/TutorialButton.h"

namespace Havrel {

class LivingWorldLocationModel;

/// The card of a location.
class LocationSelectorItem final : public Component {
public:
    static void Build(Builder<LocationSelectorItem>& ui);

    /// By its button, or anywhere else on it.
    Event<> Pressed;

    void Initialize(const LivingWorldLocationModel& location, bool isUnlocked);
    void SetActiveState(bool active) const;
    // Doesn't touch _isUnlocked, so the card has to be initialized as unlocked already, or the
    // next SetActiveState shows it locked again.
    void PlayUnlockAnimation() const;

private:
    Wired<ImageComponent> _image;
    Wired<TextComponent> _nameText;
    Wired<TextComponent> _starsText;
    Wired<ClipPlayer> _mfx;
    Wired<TutorialButton> _tutorialButton;
    bool _isUnlocked = false;
};

}  // namespace Havrel
