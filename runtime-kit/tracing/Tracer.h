/*
 * Declares the tracer that builds listener-backed spans from settings fixed at construction, so
 * that creating spans changes nothing in the tracer itself.
 */
#pragma once

#include "runtime-kit/tracing/ITracer.h"
#include "runtime-kit/tracing/Span.h"

namespace Brannoc {

class Tracer final : public ITracer {
public:
    Tracer(TracerInformation information, int maxAttributes, std::shared_ptr<ISpanListener> listener,
           std::vector<Attribute> attributes);

    std::shared_ptr<ISpan> Start(const std::string& name,
                                 const std::vector<Attribute>& attributes = {}) override;
    std::shared_ptr<ISpan> Create(const std::string& name,
                                  const std::vector<Attribute>& attributes = {}) override;

private:
    const TracerInformation _information;
    const int _maxAttributes;
    // Shared with each span, so the listener outlives the tracer while spans are still around.
    const std::shared_ptr<ISpanListener> _listener;
    const std::vector<Attribute> _attributes;
};

}  // namespace Brannoc
