#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "core/events/Event.h"
#include "engine/animation/ClipRun.h"
#include "engine/animation/ClipWait.h"
#include "engine/animation/Pose.h"
#include "engine/objects/NotCloned.h"

namespace Ostrel {

/// Plays one clip at a time, in game time, and leaves the objects as its last frame shows them.
///
///     co_yield _player->Play("Out");
///     _player->Play(_unlockClip, Bind<&Sector::OnUnlocked>(this));
///
/// Every play ends, and tells so exactly once: at the clip's end, or else within a frame after the clip turns
/// out to be missing, is replaced or stopped, or the player is switched off or destroyed. Neither that nor
/// any event of the clip happens within a call of these functions.
class ClipPlayer final : public Component {
public:
    using Clip = std::shared_ptr<const AnimationClip>;
    using Wait = std::shared_ptr<ClipWait>;

    /// Makes it known by its name. The first one becomes the default.
    ClipPlayer& Add(Clip clip);
    /// None for an unknown name.
    Clip Find(std::string_view name) const;

    /// Shows the first frame at once.
    Wait Play(Clip clip, Handler<> onEnded = {});
    Wait Play(std::string_view name, Handler<> onEnded = {}) { return Play(Find(name), std::move(onEnded)); }
    Wait Play() { return Play(DefaultClip); }
    /// After what plays or is queued now.
    Wait PlayQueued(Clip clip, Handler<> onEnded = {});
    /// Also drops what is queued.
    void Stop();

    bool IsPlaying() const noexcept { return _current.Waiting != nullptr; }
    bool IsPlaying(std::string_view name) const noexcept {
        return IsPlaying() && _run.Clip()->Name() == name;
    }

    /// Of the clip that plays, in seconds. Events before a new time are skipped, those after it come again.
    float Time() const noexcept { return _run.ClipTime(); }
    void SetTime(float seconds);

    /// Shows one moment of a clip without playing it.
    void Sample(const Clip& clip, float seconds) { _pose.Show(clip, *GetGameObject(), seconds); }
    /// Gives the objects the values that they had before any clip.
    void RestoreOriginals() { _pose.Restore(); }

    Clip DefaultClip;
    bool PlaysOnActivation = false;
    float Speed = 1;

    Event<const AnimationEvent&> EventReached;

    void OnAnimate() override;

private:
    struct Request {
        ClipPlayer::Clip Clip;
        Wait Waiting;
    };

    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

    void Begin(Request request);
    static void EndLater(Wait wait);

    std::vector<Clip> _clips;
    NotCloned<Request> _current;
    NotCloned<std::vector<Request>> _queue;
    NotCloned<ClipRun> _run;
    NotCloned<Pose> _pose;
};

}  // namespace Ostrel
