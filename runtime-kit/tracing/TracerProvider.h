#pragma once

#include "runtime-kit/tracing/ITracer.h"

namespace Brannoc {

class ISpanListener;

/// Gives out tracers whose spans report to a listener and keep so many attributes at most.
class TracerProvider final : public ITracerProvider {
public:
    TracerProvider(std::shared_ptr<ISpanListener> listener, int maxAttributes);

    std::shared_ptr<ITracer> CreateTracer(std::string name = {}, std::string version = {},
                                          std::vector<Attribute> attributes = {}) override;

private:
    const std::shared_ptr<ISpanListener> _listener;
    const int _maxAttributes;
};

}  // namespace Brannoc
