#pragma once

#include <deque>
#include <memory>
#include <span>
#include <vector>

#include "client-kit/navigation/ViewType.h"
#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "core/routines/Routine.h"
#include "core/tasks/Task.h"
#include "data/QuestType.h"
#include "engine/loop/Coroutine.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "models/objectives/IObjectiveModel.h"

namespace Havrel {

class Context;
class ObjectiveToasterView;

/// Announces, one after the other, the objectives that have become claimable. A service of the home.
class ObjectiveToasterController final : public Trackable, public IDisposable {
public:
    static constexpr float ShownSeconds = 3;

    explicit ObjectiveToasterController(Ref<Context> home);

    /// It shows over the hub, the map and these.
    void SetView(Ref<ObjectiveToasterView> view, std::vector<ViewType> backdrops);

    /// What can't be announced now waits in the models for the next call.
    void TryShowToaster();
    /// Also drops those that are queued.
    void StopToaster();

    void Dispose() override { StopToaster(); }

private:
    using Objective = std::shared_ptr<IObjectiveModel>;

    bool CanShowToaster() const;
    void AddObjectivesToQueue(std::span<const Objective> objectives);
    Routine ShowToasters();
    void OnButtonPressed(QuestType type);
    Task<> GoToQuests(QuestType type);

    const Ref<Context> _home;
    Ref<ObjectiveToasterView> _view;
    std::vector<ViewType> _backdrops;
    std::deque<Objective> _objectiveToasterQueue;
    std::shared_ptr<Coroutine> _toasterRoutine;
};

}  // namespace Havrel
