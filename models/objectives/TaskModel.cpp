/*
 * Builds a task and its scoring rules from their design objects, finds parameters by type, and
 * puts their localized values into the task's text.
 */
#include "models/objectives/TaskModel.h"

#include <algorithm>

#include "data/database/IDatabaseService.h"
#include "data/live-events/objectives/TaskObject.h"
#include "support/text/Text.h"

namespace Havrel {

const ObjectiveParameter* BaseParametersModel::GetParameter(ObjectiveParameterType type) const {
    const auto found = std::ranges::find(_parameters, type, &ObjectiveParameter::ParameterType);
    // Points into this model's own vector, so it is good only while the model lives; of
    // duplicates, the first wins.
    return found == _parameters.end() ? nullptr : &*found;
}

ObjectiveScoringRuleModel::ObjectiveScoringRuleModel(const ObjectiveScoringRuleObject& rule)
    : BaseParametersModel(rule), ParameterType(rule.ParameterType), Points(rule.Points) {}

TaskModel::TaskModel(const TaskObject& task)
    : BaseParametersModel(task),
      ActionType(task.ActionType),
      ScoringRules(task.ScoringRules.begin(), task.ScoringRules.end()) {}

std::string TaskModel::Describe(std::string text, const IDatabaseService& database) const {
    // Each pass works on the result of the last, so a later parameter also replaces its
    // placeholder in text that an earlier one put in.
    for (const auto& parameter : Parameters())
        text = ReplaceAll(text, parameter.GetLocalizationId(), parameter.GetLocalizedString(database));
    return text;
}

}  // namespace Havrel
