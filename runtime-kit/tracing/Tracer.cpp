/*
 * Makes spans that share one listener, one attribute maximum and the tracer's name and version.
 * Start goes through Create, so the listener hears of a span when its first attributes are in
 * place.
 */
#include "runtime-kit/tracing/Tracer.h"

#include <atomic>

#include "core/errors/Errors.h"
#include "support/text/Text.h"

namespace Brannoc {

namespace {
std::atomic<int> lastSpanId{0};  // one count for all tracers
}

Tracer::Tracer(TracerInformation information, int maxAttributes, std::shared_ptr<ISpanListener> listener,
               std::vector<Attribute> attributes)
    : _information(std::move(information)),
      _maxAttributes(maxAttributes),
      _listener(std::move(listener)),
      _attributes(std::move(attributes)) {
    ThrowIfNull(_listener, "listener");
}

std::shared_ptr<ISpan> Tracer::Start(const std::string& name, const std::vector<Attribute>& attributes) {
    auto span = Create(name, attributes);
    span->Start();
    return span;
}

std::shared_ptr<ISpan> Tracer::Create(const std::string& name, const std::vector<Attribute>& attributes) {
    if (IsBlank(name)) throw ArgumentException("Can't be null, empty or a whitespace.", "name");
    // The increment is atomic, so spans made at once on two threads get different ids; the first
    // gets 1.
    auto span = std::make_shared<Span>(name, ++lastSpanId, _maxAttributes, _listener, _information);
    // The tracer's attributes go first: while there is room, the span's own value replaces one
    // with the same key.
    for (const auto* list : {&_attributes, &attributes}) {
        for (const auto& [key, value] : *list)
            span->SetAttribute(key, value);
    }
    return span;
}

}  // namespace Brannoc
