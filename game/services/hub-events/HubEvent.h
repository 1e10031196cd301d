#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "core/tasks/Task.h"
#include "data/assets/AssetReferences.h"
#include "data/time/TimeUtil.h"
#include "engine/textures/Sprite.h"
#include "models/events/HubEventModel.h"

namespace Havrel {

class Context;

enum class EventState { Live, Preview, Review, EndingSoon };

/// The stretch of time that an event's countdown shows, with the keys of the countdown's text and of the
/// status.
struct EventPhase {
    std::string_view TimerText;
    std::string_view StatusText;
    std::int64_t StartTimestamp = 0;
    std::int64_t EndTimestamp = 0;
};

/// A live event as the player is shown it: its model, its texts and its two pictures.
class HubEvent : public Trackable {
public:
    /// The key is that of its state on the server, and the one by which screens ask for it.
    HubEvent(std::string key, std::shared_ptr<HubEventModel> model, Ref<Context> root);

    /// A picture has come, or has failed to.
    Event<> EventLoaded;

    const std::string& Key() const noexcept { return _key; }
    HubEventModel& Model() const noexcept { return *_model; }
    int Priority() const noexcept { return _model->HubEvent().Priority; }
    std::int64_t ReviewBegin() const noexcept { return _model->Event()->ReviewBegin(); }

    const std::string Title;
    const std::string Tag;
    const std::string Description;
    const std::string RewardDescription;

    /// Fetches the pictures. An event of which one fails is invalid until it is loaded again.
    void Load();
    bool IsValid() const noexcept { return _isValid; }
    bool IsLoaded() const noexcept { return _isLoaded; }
    // Null until they have come
    const std::shared_ptr<const Sprite>& EventSprite() const noexcept { return _eventSprite; }
    const std::shared_ptr<const Sprite>& BadgeSprite() const noexcept { return _badgeSprite; }

    virtual bool CanShow() const { return _isValid && IsRequirementMet(); }
    bool IsRequirementMet() const;

    /// Takes over what the player's stored state says of it.
    virtual void ApplyStoredState() {}
    /// Takes away the dot that it has while it is new.
    virtual void MarkAsSeen() {}

    /// At this moment. It stays in review after its end.
    EventState State() const;
    bool IsRunning() const { return State() == EventState::Live || State() == EventState::EndingSoon; }
    EventPhase Phase() const;
    /// A key.
    std::string_view GetStatusText() const;

    /// Of a `TimerComponent`, which lies above this library.
    void SetUpTimer(const auto& timer) const {
        const EventPhase phase = Phase();
        if (State() == EventState::Review) return timer.SetTimerEnded(phase.TimerText);
        timer.SetTimer(phase.EndTimestamp - TimeUtil::GetUtcUnixTimestampMs(),
                       phase.EndTimestamp - phase.StartTimestamp, phase.TimerText);
    }

protected:
    Context& Root() const { return *_root; }
    bool HasBegunTutorial() const;

private:
    Task<> LoadPicture(std::string path, std::shared_ptr<const Sprite> HubEvent::*picture);

    const std::string _key;
    const std::shared_ptr<HubEventModel> _model;
    const Ref<Context> _root;
    std::shared_ptr<const Sprite> _eventSprite;
    std::shared_ptr<const Sprite> _badgeSprite;
    bool _isValid = false;
    bool _isLoaded = false;
};

}  // namespace Havrel
