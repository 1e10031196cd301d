/*
 * Declares the controller behind the quests screen. Open is the only way in; everything else is
 * reached through handlers that it gives to the view, the bottom bar, the models and the tutorial.
 * The controller keeps no quest state of its own, just the context and the view.
 */
#pragma once

#include <memory>
#include <string>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "core/tasks/Task.h"
#include "data/QuestType.h"
#include "game/features/quests/QuestsView.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "game/ui/navigation/home/ScreenContext.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/objectives/QuestModel.h"

namespace Havrel {

class Context;
class TaskModel;

/// Claims what the quests screen offers, and leads to where the rest can be done.
class QuestsViewController final : public Trackable {
public:
    QuestsViewController(Ref<Context> context, Ref<QuestsView> view)
        : _context(std::move(context)), _view(std::move(view)) {}

    void Open(const ScreenRequest& request);

private:
    // Passed to a service as a callback by Open rather than called directly, so it must cope with
    // running more than once.
    void ShowQuests(QuestType tab);
    void ListenToModels();
    void ExecuteQuestButtonAction(const std::string& questId);
    void ExecuteMilestoneGoToButton(const std::shared_ptr<MilestoneHubEvent>& event);
    // The claims take their arguments by value, because a coroutine that is waiting can outlast
    // the caller's references.
    Task<> ClaimReward(std::shared_ptr<QuestModel> quest);
    Task<> ClaimMilestoneReward(std::shared_ptr<MilestoneHubEvent> event, int threshold);
    Task<> ClaimAllQuestsOfType(QuestType type);

    /// Both dispose this controller.
    void GoTo(const TaskModel& task);
    void Leave() const;

    void ShowBattlePassUnavailableFloatingText() const;
    void OnTutorialStartedByRequirementChange(const std::string& tutorialUid) const;

    // The context of this screen; GoTo works with its parent instead.
    const Ref<Context> _context;
    const Ref<QuestsView> _view;
};

using QuestsContext = ScreenContext<QuestsView, QuestsViewController>;

}  // namespace Havrel
