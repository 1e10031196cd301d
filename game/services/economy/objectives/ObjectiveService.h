#pragma once

#include "core/life/Ref.h"
#include "core/tasks/Task.h"

namespace Havrel {

class Context;
class IObjectiveModel;
class PlayerStateService;
class ServerDispatcher;
struct ObjectivesChangesPayload;

/// Carries the progress of quests and milestone events from the server's replies into states, models and
/// badges, and asks for new quests when their day or week is over.
class ObjectiveService final : public Trackable {
public:
    static constexpr double UpdateQuestCapInSeconds = 7;

    ObjectiveService(Ref<Context> root, Ref<PlayerStateService> states, Ref<ServerDispatcher> dispatcher);

    /// Whether it is unlocked, and can be completed.
    bool IsObjectiveActive(const IObjectiveModel& model) const;

    /// Once the models are there. They run for as long as this exists.
    void StartQuestCountdowns();
    /// Ends at once, unless the quests here are those of a day or week that is over: then when the new ones
    /// have come. False when they can't be had.
    Task<bool> AwaitPresentQuests();

    /// For changes that come by another road. They may be null.
    void HandleServerResponse(const ObjectivesChangesPayload* changes);
    /// Decides anew which quests are active, and counts those that can be claimed.
    void UpdateQuestNotifications() const;

private:
    void UpdateQuests(const ObjectivesChangesPayload* changes);
    void UpdateMilestoneEvents(const ObjectivesChangesPayload* changes);
    Task<> UpdateQuestCountdowns();
    bool AreQuestsOver() const;
    void TryResetQuests();
    Task<> ResetQuests();
    Task<> FetchQuests();

    const Ref<Context> _root;
    const Ref<PlayerStateService> _states;
    const Ref<ServerDispatcher> _dispatcher;
    Task<> _reset = CompletedTask();
    /// Above 0 while the quests of a new day or week have yet to come: how often the server may still refuse
    /// them. After that, what the answer to the reset had of them must do.
    int _refusalsLeft = 0;
    /// How many answers have changed quests.
    int _questChanges = 0;
};

}  // namespace Havrel
