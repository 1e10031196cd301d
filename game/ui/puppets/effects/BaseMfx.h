#pragma once

#include "data/presentation/sounds/Sound.h"
#include "engine/animation/ClipPlayer.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Plays a clip, and calls back at its marks. It is switched off while it has nothing to show, also when its
/// screen was hidden before the end.
class BaseMfx : public Component {
public:
    /// A flash over its parent, for screens.
    static void Build(Builder<BaseMfx>& ui);

    Wired<ClipPlayer> Animation;
    Event<> MidAction;
    Event<> EndAction;

    /// As the only listener of `EndAction`.
    void SetEndAction(Handler<> action);
    void Play() { PlayClip(Animation->DefaultClip); }
    void Stop();
    bool IsPlaying() const { return Animation->IsPlaying(); }
    void OnDisabled() override { GetGameObject()->SetActive(false); }

    // Called by clips
    void PlaySound(Sound sound);

protected:
    void PlayClip(ClipPlayer::Clip clip);
    void PlayClip(std::string_view name) { PlayClip(Animation->Find(name)); }
};

/// A pillar of light with sparks, in a scene.
class StageMfx : public BaseMfx {
public:
    static void Build(Builder<StageMfx>& ui);
};

/// A bar's pulse, and its flash at a new level.
class TrainProgressMfx : public BaseMfx {
public:
    static void Build(Builder<TrainProgressMfx>& ui);

    void PlayBump() { PlayClip("Bump"); }
    void PlayLevelUp() { PlayClip("LevelUp"); }
};

/// A large star that drops into a rating.
class StarEvolvedMfx : public BaseMfx {
public:
    static void Build(Builder<StarEvolvedMfx>& ui);

    int NewStarIndex() const noexcept { return _newStarIndex; }
    void Play(int newStarIndex);

    void OnShowEvolution() { MidAction(); }
    void OnEvolutionEnd() { EndAction(); }

private:
    int _newStarIndex = 0;
};

}  // namespace Havrel
