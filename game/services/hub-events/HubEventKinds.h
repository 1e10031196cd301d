#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/life/Ref.h"
#include "game/services/hub-events/HubEvent.h"
#include "game/services/hub-events/MissionHubEvent.h"
#include "models/events/ChallengeEventModel.h"
#include "models/events/CharacterEventModel.h"
#include "models/events/FriendInviteEventModel.h"
#include "models/events/MilestoneEventModel.h"

namespace Havrel {

class Context;
class EventMissionModel;
struct EventsState;
struct InviteState;

// `Part` is the part of the player's state that an event follows. The `EventsModel` gives the milestones
// theirs, as it tells of those that are reached.

/// Missions that can be won only so often.
class ChallengeHubEvent final : public MissionHubEvent {
public:
    using Part = EventsState;
    using MissionHubEvent::MissionHubEvent;

    ChallengeEventModel& Model() const noexcept {
        return static_cast<ChallengeEventModel&>(HubEvent::Model());
    }

    void ApplyStoredState() override;
    EventMissionModel& MissionAt(int index) const override;
    int StarsEarned(int index) const override;
    bool HasWinsRemaining() const override { return Model().GetWinsRemaining() > 0; }
    /// The last that is completed.
    int GetActiveMissionIndex() const override;

private:
    int& LastSeenStars(int index) override;
};

/// The story of a character, or one chapter of it.
class CharacterHubEvent final : public MissionHubEvent {
public:
    using Part = EventsState;
    using MissionHubEvent::MissionHubEvent;

    CharacterEventModel& Model() const noexcept {
        return static_cast<CharacterEventModel&>(HubEvent::Model());
    }

    bool CanShow() const override { return HubEvent::CanShow() && HasBegunTutorial(); }
    void ApplyStoredState() override;
    void MarkAsSeen() override;
    EventMissionModel& MissionAt(int index) const override;
    int StarsEarned(int index) const override;
    /// The last that can be played.
    int GetActiveMissionIndex() const override;

private:
    int& LastSeenStars(int index) override;
};

class MilestoneHubEvent final : public HubEvent {
public:
    MilestoneHubEvent(std::string key, const std::shared_ptr<MilestoneEventModel>& model, Ref<Context> root)
        : HubEvent(std::move(key), model, std::move(root)), Objective(model) {}

    const std::shared_ptr<MilestoneEventModel> Objective;
    MilestoneEventModel& Model() const noexcept { return *Objective; }

    void ApplyStoredState() override;
    /// None when all are claimed.
    std::optional<int> FirstUnclaimedThreshold() const;
};

class FriendInviteHubEvent final : public HubEvent {
public:
    using Part = InviteState;
    using HubEvent::HubEvent;

    FriendInviteEventModel& Model() const noexcept {
        return static_cast<FriendInviteEventModel&>(HubEvent::Model());
    }

    /// Not while the first tutorial runs.
    bool CanShow() const override;
    void ApplyStoredState() override;
    void MarkAsSeen() override;
};

class MultipliedRewardHubEvent final : public HubEvent {
public:
    using HubEvent::HubEvent;

    bool CanShow() const override { return HubEvent::CanShow() && HasBegunTutorial(); }
};

}  // namespace Havrel
