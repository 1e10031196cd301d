#pragma once

#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "data/ObjectiveParameterType.h"

namespace Havrel {

class IDatabaseService;
struct BaseParametersObject;

/// One thing that narrows down the actions that count for a task: a faction, a level, a kind of tile.
struct ObjectiveParameter {
    /// Those that are set, in the order in which they fill their placeholders.
    static std::vector<ObjectiveParameter> AllOf(const BaseParametersObject& parameters);

    ObjectiveParameterType ParameterType{};
    /// The uid of a record; those of tags; a number, a flag or the member of an enumeration.
    std::variant<std::string, std::vector<std::string>, int> Value;

    const std::string& Uid() const { return std::get<std::string>(Value); }
    template <class T>
    T As() const {
        return static_cast<T>(std::get<int>(Value));
    }

    /// What stands for it in a description.
    std::string_view GetLocalizationId() const;
    /// Empty for a record that doesn't exist.
    std::string GetLocalizedString(const IDatabaseService& database) const;
    /// A number gets a label here.
    std::string GetScoringRuleLocalizedString(const IDatabaseService& database) const;
};

}  // namespace Havrel
