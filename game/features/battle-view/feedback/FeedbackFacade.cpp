/*
 * Turns each registered feedback into a running Routine or an immediate completion, and drives the
 * running ones from the runtime's update hook, in the order they were registered.
 */
#include "game/features/battle-view/feedback/FeedbackFacade.h"

#include "data/logging/HvLogger.h"
#include "game/features/battle-view/feedback/FeedbackControllers.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

namespace {

// On failure this gives a value-initialised result, an empty Routine or false, and both callers
// read that as ended.
template <class Work>
std::invoke_result_t<Work> Reporting(Work work) {
    try {
        return work();
    } catch (...) {
        HvLogger::LogException(std::current_exception());
        return {};
    }
}

}  // namespace

FeedbackFacade::FeedbackFacade(BattleScreen& screen) : _screen(screen) {
    RuntimeHook::OnUpdate += Bind<&FeedbackFacade::Update>(this);
}

void FeedbackFacade::Register(std::shared_ptr<FeedbackBattleAction> action) {
    const auto show = [&](const auto& values) {
        return FeedbackControllers::Show(_screen, values, action->SoftCompleteCallback());
    };
    if (Routine process = Reporting([&] { return std::visit(show, action->Feedback); })) {
        _playing.push_back({std::move(action), ToRecursive(std::move(process))});
    } else {
        action->Complete();
    }
}

void FeedbackFacade::Update() {
    // By index, as a step may register more.
    for (std::size_t i = 0; i < _playing.size(); ++i) {
        // A copy, because a step that registers more can reallocate _playing and leave a reference
        // dangling.
        Routine process = _playing[i].Process;
        if (!Reporting([&] { return process.MoveNext(); }))
            std::exchange(_playing[i].Action, nullptr)->Complete();
    }
    // Removal waits until here so that indices stay valid during the loop.
    std::erase_if(_playing, [](const Playing& playing) { return !playing.Action; });
}

}  // namespace Havrel
