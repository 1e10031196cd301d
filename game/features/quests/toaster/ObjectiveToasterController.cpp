/*
 * Announces quests and milestone events that have become claimable, one toaster after another.
 * Updates of either model lead to TryShowToaster, which checks the screen, fills the queue and
 * starts a single coroutine that works through it. _toasterRoutine is set while that runs and
 * blocks a second one. StopToaster ends the run, whether the queue is done or the player has
 * pressed the button, which also leads on to the quests screen.
 */
#include "game/features/quests/toaster/ObjectiveToasterController.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

#include "client-kit/navigation/NavigationModel.h"
#include "core/events/Handler.h"
#include "data/logging/HvLogger.h"
#include "engine/application/SystemLanguage.h"
#include "game/features/quests/toaster/ObjectiveToasterView.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/battle-pass/BattlePassService.h"
#include "game/services/economy/objectives/ObjectiveService.h"
#include "game/services/tracking/facades/GameProgressDi2Analytics.h"
#include "game/ui/navigation/ILandmarkView.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "models/events/EventsModel.h"
#include "models/objectives/QuestModel.h"
#include "models/objectives/QuestsModel.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

ObjectiveToasterController::ObjectiveToasterController(Ref<Context> home) : _home(std::move(home)) {
    // In the next frame, when the reply that has brought them has been applied whole.
    const auto announce = [this](const auto&) {
        RuntimeHook::ExecuteNextFrame(Bind<&ObjectiveToasterController::TryShowToaster>(this));
    };
    // Both models share one handler. If both report in the same frame it runs twice, and the
    // second call returns early if the first has started the routine.
    _home->GetBinding<QuestsModel>()->ClaimableQuestsUpdated += {this, announce};
    _home->GetBinding<EventsModel>()->ClaimableMilestoneEventsUpdated += {this, announce};
}

// Until this is called there is no view, and CanShowToaster refuses.
void ObjectiveToasterController::SetView(Ref<ObjectiveToasterView> view, std::vector<ViewType> backdrops) {
    _view = std::move(view);
    _backdrops = std::move(backdrops);
}

bool ObjectiveToasterController::CanShowToaster() const {
    const NavigationModel& views = _home->GetBinding<NavigationManager>()->Model();
    const auto current = views.TypeOf(views.CurrentView());
    const auto* const landmark = dynamic_cast<const ILandmarkView*>(views.CurrentView().Get());
    // A view with a landmark is judged by that alone, and anything but the top bar will do. Other
    // views must have their type among the backdrops, and a view without a known type is refused.
    const bool hasBackdrop = landmark ? landmark->GetLandmark() != Landmark::TopBar
                                      : current && std::ranges::count(_backdrops, *current) > 0;
    return _view && !_toasterRoutine && hasBackdrop && !_home->GetBinding<TutorialModel>()->IsInTutorial();
}

void ObjectiveToasterController::TryShowToaster() {
    // Checked before the models are asked, so that nothing is taken from them at a time when it
    // couldn't be shown.
    if (!CanShowToaster()) return;
    AddObjectivesToQueue(_home->GetBinding<QuestsModel>()->TakeClaimableQuests());
    AddObjectivesToQueue(_home->GetBinding<EventsModel>()->TakeClaimableMilestoneEvents());
    if (!_objectiveToasterQueue.empty()) _toasterRoutine = RuntimeHook::StartCoroutine(ShowToasters());
}

void ObjectiveToasterController::AddObjectivesToQueue(std::span<const Objective> objectives) {
    const auto service = _home->GetBinding<ObjectiveService>();
    const bool isPassOpen = _home->GetBinding<BattlePassService>()->IsOpen();
    for (const Objective& objective : objectives) {
        const auto* const quest = dynamic_cast<const QuestModel*>(objective.get());
        // Battle pass quests are left out while the pass is closed.
        if (quest && quest->QuestType() == QuestType::BattlePass && !isPassOpen) continue;
        // Compares pointers, so the same object is queued once even if it is handed over twice.
        const bool isQueued = std::ranges::count(_objectiveToasterQueue, objective) > 0;
        if (!isQueued && service->IsObjectiveActive(*objective) && objective->IsClaimable())
            _objectiveToasterQueue.push_back(objective);
    }
}

Routine ObjectiveToasterController::ShowToasters() {
    while (!_objectiveToasterQueue.empty()) {
        // Moved out before the pop, so the routine keeps the objective alive while its toaster is
        // on screen.
        const Objective objective = std::move(_objectiveToasterQueue.front());
        _objectiveToasterQueue.pop_front();
        // The player may have claimed it meanwhile.
        if (!objective->IsClaimable()) continue;
        const auto* const quest = dynamic_cast<const QuestModel*>(objective.get());
        // Whatever isn't a quest is treated as a milestone, which also decides where the button
        // leads.
        const QuestType type = quest ? quest->QuestType() : QuestType::Milestone;

        co_yield _view->ShowToaster(objective, type, {this, [this, type] { OnButtonPressed(type); }});
        // Sent once ShowToaster has finished, and for quests only. An objective skipped above
        // sends nothing.
        if (quest) {
            _home->GetBinding<GameProgressDi2Analytics>()->SendEvent(
                {.TaskType = Tracked::TaskType::Quest,
                 .TaskId = fmt::format("{}_{}", ToString(type), quest->Id()),
                 .Timeline = Tracked::GameTaskTimeline::End});
        }
        co_yield WaitForRealSeconds(ShownSeconds);
        co_yield _view->HideToaster();
    }
    // Sets _toasterRoutine back to null. Otherwise CanShowToaster would refuse every later
    // toaster.
    StopToaster();
}

void ObjectiveToasterController::StopToaster() {
    // The member is null before the stop is carried out, so it no longer names a routine that is
    // ending.
    RuntimeHook::StopCoroutine(std::exchange(_toasterRoutine, nullptr));
    _objectiveToasterQueue.clear();
    if (_view) _view->DeactivateToaster();
}

void ObjectiveToasterController::OnButtonPressed(QuestType type) {
    // Drops the toasters still queued too, so none appears while the views are being closed.
    StopToaster();
    Forget(GoToQuests(type));
}

Task<> ObjectiveToasterController::GoToQuests(QuestType type) {
    // Backing out can be refused by an exception. It is caught here because the task is forgotten
    // by its caller, and the player then stays where they are.
    try {
        co_await _home->GetBinding<NavigationManager>()->BackOutUntilTopBar();
    } catch (const InvalidOperationException& aborted) {
        // The player is asked something first.
        co_return HvLogger::LogWarning(aborted.what());
    }
    // Reached only when backing out has succeeded, so the quests open from the top bar.
    _home->GetBinding<IHomeNavigationController>()->GoToQuests(type);
}

}  // namespace Havrel
