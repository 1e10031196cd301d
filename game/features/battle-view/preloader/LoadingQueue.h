#pragma once

#include <deque>
#include <memory>
#include <string>
#include <unordered_set>

#include "core/life/Trackable.h"
#include "core/routines/Routine.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"
#include "runtime-kit/hook/EnumeratorPromise.h"
#include "runtime-kit/hook/PromiseBase.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

/// Runs loads one at a time, and remembers by their ids all that it was ever given. A load that fails counts
/// as done.
class LoadingQueue final : public Trackable {
public:
    using Element = std::shared_ptr<PromiseBase>;

    LoadingQueue() { RuntimeHook::OnUpdate += Bind<&LoadingQueue::TryStartNext>(this); }

    /// Starts at once if the queue is idle.
    Element Add(std::string id, Routine load) {
        const auto element = std::make_shared<EnumeratorPromise<>>(ToRecursive(std::move(load)));
        _ids.insert(std::move(id));
        _elements.push_back(element);
        TryStartNext();
        return element;
    }

    bool CheckIfElementAdded(const std::string& id) const { return _ids.contains(id); }
    bool IsIdle() const noexcept {
        return _elements.empty() && (!_currentElement || _currentElement->IsDone());
    }

private:
    void TryStartNext() {
        if (_elements.empty() || (_currentElement && !_currentElement->IsDone())) return;
        _currentElement = std::move(_elements.front());
        _elements.pop_front();
        _currentElement->StartProcessing();
    }

    std::deque<std::shared_ptr<EnumeratorPromise<>>> _elements;
    std::unordered_set<std::string> _ids;
    std::shared_ptr<EnumeratorPromise<>> _currentElement;
};

}  // namespace Havrel
