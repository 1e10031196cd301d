#pragma once

#include <string>
#include <vector>

#include "data/ObjectiveActionType.h"
#include "data/ObjectiveParameterType.h"
#include "models/objectives/ObjectiveParameter.h"

namespace Havrel {

class IDatabaseService;
struct BaseParametersObject;
struct ObjectiveScoringRuleObject;
struct TaskObject;

/// The parameters that a task or a rule sets.
class BaseParametersModel {
public:
    explicit BaseParametersModel(const BaseParametersObject& object)
        : _parameters(ObjectiveParameter::AllOf(object)) {}

    const std::vector<ObjectiveParameter>& Parameters() const noexcept { return _parameters; }
    /// Null when it isn't set.
    const ObjectiveParameter* GetParameter(ObjectiveParameterType type) const;

private:
    std::vector<ObjectiveParameter> _parameters;
};

/// So many points for each action that has the parameter.
class ObjectiveScoringRuleModel : public BaseParametersModel {
public:
    explicit ObjectiveScoringRuleModel(const ObjectiveScoringRuleObject& rule);

    /// Null when the rule doesn't set it.
    const ObjectiveParameter* Parameter() const { return GetParameter(ParameterType); }

    ObjectiveParameterType ParameterType;
    int Points;
};

/// What the player has to do for a quest or a milestone. Only the server counts it.
class TaskModel : public BaseParametersModel {
public:
    explicit TaskModel(const TaskObject& task);

    /// The text with its parameters in place of their placeholders.
    std::string Describe(std::string text, const IDatabaseService& database) const;

    ObjectiveActionType ActionType;
    std::vector<ObjectiveScoringRuleModel> ScoringRules;
};

}  // namespace Havrel
