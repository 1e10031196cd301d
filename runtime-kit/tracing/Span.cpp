/*
 * Times a piece of work and tells a listener when it starts and stops. The state moves one way,
 * from Undefined through Recording to Completed, and calls that don't fit it are ignored. One lock
 * covers the state and times; the attributes have their own.
 */
#include "runtime-kit/tracing/Span.h"

#include "core/errors/Errors.h"
#include "support/text/Text.h"

namespace Brannoc {

const AttributeKey SpanAttributes::InstrumentationLibrary{"instrumentation_library", &typeid(SpanAttributes)};

Span::Span(std::string name, int spanId, int maxAttributes, std::shared_ptr<ISpanListener> listener,
           const TracerInformation& tracer)
    : _name(std::move(name)), _spanId(spanId), _maxAttributes(maxAttributes), _listener(std::move(listener)) {
    if (IsBlank(_name)) throw ArgumentException("Can't be null, empty or spaces.", "name");
    if (spanId < 0) throw ArgumentOutOfRangeException("spanId", "Can't be a negative number.");
    ThrowIfNull(_listener, "listener");
    // Set directly, past the limit in SetAttribute, so it is there even with a maximum of 0, yet
    // it counts towards the maximum. Name "net" and version "1.2" give "net:1.2".
    if (!IsBlank(tracer.Name) && !IsBlank(tracer.Version)) {
        _attributes.Set(SpanAttributes::InstrumentationLibrary, tracer.Name + ":" + tracer.Version);
    }
}

Span::~Span() {
    try {
        // Reports a span that is still recording; the listener mustn't keep the reference, as the
        // object is going.
        Stop();
    } catch (...) {
        // Whoever wants to know of a listener's failure stops the span.
    }
}

void Span::Start() {
    {
        const std::lock_guard lock(_lock);
        if (_state != SpanState::Undefined) return;
        _startTime = MonotonicTime::Now();
        _state = SpanState::Recording;
    }
    // Called without the lock, because a listener may read State or StartTime, which lock the same
    // non-recursive mutex.
    _listener->Start(*this);
}

void Span::Stop() {
    {
        const std::lock_guard lock(_lock);
        // A span that never started isn't reported as stopped either.
        if (_state != SpanState::Recording) return;
        _endTime = MonotonicTime::Now();
        _state = SpanState::Completed;
    }
    _listener->Stop(*this);
}

void Span::SetAttribute(const AttributeKey& key, AttributeValue value) {
    // Index 0 is monostate, which holds no value.
    if (value.index() == 0 || IsBlank(key.Value)) return;
    if (static_cast<std::int64_t>(_attributes.Count()) >= _maxAttributes || State() == SpanState::Completed)
        return;
    _attributes.Set(key, std::move(value));
}

SpanState Span::State() const {
    const std::lock_guard lock(_lock);
    return _state;
}

MonotonicTime Span::StartTime() const {
    const std::lock_guard lock(_lock);
    return _startTime;
}

MonotonicTime Span::EndTime() const {
    const std::lock_guard lock(_lock);
    return _endTime;
}

}  // namespace Brannoc
