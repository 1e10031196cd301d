#pragma once

#include "runtime-kit/tracing/ITracer.h"

namespace Brannoc {

/// Stands in where nobody listens: all its tracers and spans are the same and do nothing.
class NoOpTracerProvider final : public ITracerProvider {
public:
    static NoOpTracerProvider& Instance();

    std::shared_ptr<ITracer> CreateTracer(std::string name = {}, std::string version = {},
                                          std::vector<Attribute> attributes = {}) override;

private:
    NoOpTracerProvider();

    const std::shared_ptr<ITracer> _tracer;
};

}  // namespace Brannoc
