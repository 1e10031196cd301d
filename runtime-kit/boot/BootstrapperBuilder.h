#pragma once

#include <concepts>
#include <fmt/format.h>
#include <type_traits>

#include "core/errors/EnumName.h"
#include "runtime-kit/boot/BootGraph.h"
#include "runtime-kit/boot/Bootstrapper.h"
#include "runtime-kit/boot/DelegateBootStep.h"
#include "runtime-kit/boot/EnumeratorBootStep.h"
#include "runtime-kit/boot/ParallelStep.h"
#include "runtime-kit/boot/SequentialStep.h"
#include "runtime-kit/boot/TaskBootStep.h"

namespace Brannoc {

/// Makes the step that suits what the function returns: nothing, a routine or a task.
template <std::invocable Function>
std::shared_ptr<BootStep> MakeBootStep(std::string name, Function function, float weight, StartOn startOn) {
    using Result = std::invoke_result_t<Function>;
    if constexpr (std::derived_from<Result, Task<>>) {
        return std::make_shared<TaskBootStep>(std::move(name), weight, std::move(function), startOn);
    } else if constexpr (std::same_as<Result, Routine>) {
        return std::make_shared<EnumeratorBootStep>(std::move(name), weight, std::move(function));
    } else {
        return std::make_shared<DelegateBootStep>(std::move(name), weight, std::move(function));
    }
}

/// Declares the steps of a start-up. Each row names a step and what it does, and says which ids it waits for
/// and which it makes available to others:
///
///     Bootstrapper::Builder<Dependencies> steps;
///     steps.Add("InitSocial", InitSocial).Fulfills(SocialAvailable);
///     steps.Add("InitPlayerState", InitPlayerState, 5).DependsOn(SocialAvailable, LanguageAvailable);
///
///     auto language = steps.Sequential("InitLanguage");
///     language.Add("LoadLanguage", LoadLanguage).Fulfills(LanguageAvailable);
///     language.Add("LoadFonts", LoadFonts);
///
/// Functions that return a task are called on the thread pool unless told otherwise, all others on the main
/// thread. The weight is the step's share in the progress that the player sees. Ids are values of any type
/// that can be printed, and equal when they print alike.
template <class Id>
class Bootstrapper::Builder : public BootGraph {
public:
    class StepBuilder;
    class MultiStepBuilder;

    template <class Function>
    StepBuilder Add(std::string name, Function function, float weight = 1, StartOn startOn = StartOn::Pool) {
        return {*this, AddTop(MakeBootStep(std::move(name), std::move(function), weight, startOn))};
    }

    /// A group of steps that run side by side.
    MultiStepBuilder Parallel(std::string name, float weight = 1) {
        return {*this, AddTop(std::make_shared<ParallelStep>(std::move(name), weight))};
    }

    /// A group of steps that run one after the other.
    MultiStepBuilder Sequential(std::string name, float weight = 1) {
        return {*this, AddTop(std::make_shared<SequentialStep>(std::move(name), weight))};
    }

private:
    template <class Step>
    Step& AddTop(std::shared_ptr<Step> step) {
        AddStep(step);
        return *step;
    }

    static std::string TextOf(const Id& id) {
        if constexpr (std::is_enum_v<Id>) {
            return EnumName(id);
        } else {
            return fmt::format("{}", id);
        }
    }
};

template <class Id>
class Bootstrapper::Builder<Id>::StepBuilder {
public:
    StepBuilder(Builder& builder, BootStep& step) noexcept : _builder(&builder), _step(&step) {}

    template <std::convertible_to<Id>... Ids>
    StepBuilder Fulfills(const Ids&... dependencies) const {
        (_builder->AddFulfiller(*_step, TextOf(dependencies)), ...);
        return *this;
    }

    template <std::convertible_to<Id>... Ids>
    StepBuilder DependsOn(const Ids&... dependencies) const {
        (_builder->AddDependency(*_step, TextOf(dependencies)), ...);
        return *this;
    }

protected:
    Builder* _builder;

private:
    BootStep* _step;
};

template <class Id>
class Bootstrapper::Builder<Id>::MultiStepBuilder : public StepBuilder {
public:
    MultiStepBuilder(Builder& builder, MultiStep& step) noexcept
        : StepBuilder(builder, step), _multiStep(&step) {}

    template <std::convertible_to<Id>... Ids>
    MultiStepBuilder Fulfills(const Ids&... dependencies) const {
        StepBuilder::Fulfills(dependencies...);
        return *this;
    }

    template <std::convertible_to<Id>... Ids>
    MultiStepBuilder DependsOn(const Ids&... dependencies) const {
        StepBuilder::DependsOn(dependencies...);
        return *this;
    }

    template <class Function>
    StepBuilder Add(std::string name, Function function, float weight = 1,
                    StartOn startOn = StartOn::Pool) const {
        return {*this->_builder,
                AddChild(MakeBootStep(std::move(name), std::move(function), weight, startOn))};
    }

    /// Adds a step and goes on with the group.
    template <class Function>
    MultiStepBuilder ChainAdd(std::string name, Function function, float weight = 1,
                              StartOn startOn = StartOn::Pool) const {
        Add(std::move(name), std::move(function), weight, startOn);
        return *this;
    }

    MultiStepBuilder Parallel(std::string name, float weight = 1) const {
        return {*this->_builder, AddChild(std::make_shared<ParallelStep>(std::move(name), weight))};
    }

    MultiStepBuilder Sequential(std::string name, float weight = 1) const {
        return {*this->_builder, AddChild(std::make_shared<SequentialStep>(std::move(name), weight))};
    }

private:
    template <class Step>
    Step& AddChild(std::shared_ptr<Step> step) const {
        _multiStep->Add(step);
        return *step;
    }

    MultiStep* _multiStep;
};

}  // namespace Brannoc
