/*
 * Joins a quest's task, progress and requirements, and words its description. Overrides belong
 * before the state: new thresholds come with a fresh progress model that holds none until
 * ApplyStateData runs again.
 */
#include "models/objectives/QuestModel.h"

#include "data/ObjectiveParameterType.h"
#include "data/ObjectiveState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/objectives/QuestEvent.h"
#include "data/localization/LocalizationUtil.h"
#include "models/campaign/LivingWorldModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

QuestModel::QuestModel(std::string id, const BaseQuestEvent& event, Ref<const IDatabaseService> database)
    : _database(std::move(database)),
      _id(std::move(id)),
      _type(event.QuestType),
      _descriptionKey(event.DescriptionLoc),
      _task(OrEmpty(event.Task)),
      _progress(event.Thresholds),
      _requirements(event.Requirements) {}

void QuestModel::OverrideQuestModel(const BaseQuestEvent& event) {
    // Each part is replaced whole or kept; an empty one in the event means no change, so an
    // override can't clear requirements.
    if (event.Task) _task = TaskModel(*event.Task);
    if (!event.Thresholds.empty()) _progress = ObjectiveProgressModel(event.Thresholds);
    if (!event.Requirements.empty()) _requirements = event.Requirements;
}

void QuestModel::ApplyStateData(std::shared_ptr<ObjectiveState> state) {
    _progress.ApplyState(std::move(state));
    _isInitialized = true;
}

std::string QuestModel::GetLocalizedDescription() const {
    std::string text = LocalizationUtil::Localize(_descriptionKey);
    // The amount is filled in first, then the task fills its own placeholders in the result.
    // Without a current threshold the variable stays in the text.
    if (const auto* threshold = GetCurrentThreshold())
        text = LocalizationUtil::SetLocalizationVariable(text, "NumThreshold",
                                                         std::to_string(threshold->MaxValue));
    return _task.Describe(std::move(text), *_database);
}

bool QuestModel::IsCompletable(const LivingWorldModel& world) const {
    // Comes before the location check, so a reward can be collected even where the location is
    // locked.
    if (GetStateType() == ObjectiveStateType::Claimable || GetStateType() == ObjectiveStateType::Claimed)
        return true;
    const auto* location = _task.GetParameter(ObjectiveParameterType::Location);
    // A task that names no location can be done anywhere.
    return !location || world.IsLocationUnlocked(location->Uid());
}

}  // namespace Havrel
