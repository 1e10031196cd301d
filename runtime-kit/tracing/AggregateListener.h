/*
 * Forwards the start and stop of a span to a fixed list of listeners, in list order and on the
 * calling thread.
 */
#pragma once

#include <memory>
#include <vector>

#include "runtime-kit/tracing/ISpan.h"

namespace Brannoc {

/// Passes spans on to several listeners.
class AggregateListener final : public ISpanListener {
public:
    explicit AggregateListener(std::vector<std::shared_ptr<ISpanListener>> listeners) {
        // Null entries are dropped once here, so the loops can call without a check; an empty list
        // is fine.
        std::erase(listeners, nullptr);
        _listeners = std::move(listeners);
    }

    void Start(const ISpanReader& span) override {
        for (const auto& listener : _listeners)
            listener->Start(span);
    }
    void Stop(const ISpanReader& span) override {
        for (const auto& listener : _listeners)
            listener->Stop(span);
    }

private:
    std::vector<std::shared_ptr<ISpanListener>> _listeners;
};

}  // namespace Brannoc
