#pragma once

#include <algorithm>
#include <fmt/core.h>
#include <optional>
#include <vector>

#include "core/errors/EnumName.h"
#include "data/logging/HvLogger.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Wired.h"

namespace Havrel {

template <class T>
struct AnimationClipState {
    T State{};
    ClipPlayer::Clip Clip;
    /// What the owner plays when the clip has ended.
    std::optional<T> NextState;
};

/// Plays one clip for each state of an enumeration. It is a member of its owner, whose `Build` fills it.
template <class T>
class AnimationStateController {
public:
    Wired<ClipPlayer> Player;
    std::vector<AnimationClipState<T>> ClipStates;
    T CurrentState{};

    /// The handler is told at the clip's end, unless another state has been played by then. It is dropped
    /// when there is no clip.
    void PlayAnimation(T state, bool rewindIfSameState = false, Handler<> onEnded = {}) {
        const bool rewinds = rewindIfSameState && state == CurrentState;
        CurrentState = state;
        Play(rewinds, std::move(onEnded));
    }
    void PlayCurrentAnimation() { Play(false, {}); }

    /// None for a state that has no entry.
    const AnimationClipState<T>* GetAnimationClip(T state) const {
        const auto found = std::ranges::find(ClipStates, state, &AnimationClipState<T>::State);
        return found == ClipStates.end() ? nullptr : &*found;
    }

    std::optional<T> GetNextState() const {
        const auto* const entry = GetAnimationClip(CurrentState);
        return entry ? entry->NextState : std::nullopt;
    }
    bool PlayNext() const { return GetNextState().has_value(); }

private:
    void Play(bool rewinds, Handler<> onEnded) {
        const auto* const entry = GetAnimationClip(CurrentState);
        if (!entry || !entry->Clip) {
            return HvLogger::LogError(
                fmt::format("No clip {}matched with the {}", entry ? "" : "state ", EnumName(CurrentState)));
        }
        if (!rewinds && !onEnded && _playing == entry->Clip && Player->IsPlaying()) return;
        _playing = entry->Clip;
        _latestPlay = std::make_shared<Handler<>>(std::move(onEnded));
        Player->Play(_playing, [play = std::weak_ptr(_latestPlay)] {
            if (const auto handler = play.lock()) (*handler)();
        });
    }

    ClipPlayer::Clip _playing;
    NotCloned<std::shared_ptr<Handler<>>> _latestPlay;
};

}  // namespace Havrel
