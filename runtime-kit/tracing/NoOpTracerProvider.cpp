/*
 * Supplies tracing that does nothing: one provider hands out one tracer, and that hands out one
 * span, whatever the arguments.
 */
#include "runtime-kit/tracing/NoOpTracerProvider.h"

#include "runtime-kit/tracing/ISpan.h"

namespace Brannoc {

namespace {

class NoOpSpan final : public ISpan {
    void Start() override {}
    void Stop() override {}
    void SetAttribute(const AttributeKey&, AttributeValue) override {}
};

class NoOpTracer final : public ITracer {
    std::shared_ptr<ISpan> Start(const std::string&, const std::vector<Attribute>&) override { return _span; }
    std::shared_ptr<ISpan> Create(const std::string&, const std::vector<Attribute>&) override {
        return _span;
    }

    // One span can serve all callers and threads because it has no state.
    const std::shared_ptr<ISpan> _span = std::make_shared<NoOpSpan>();
};

}  // namespace

NoOpTracerProvider& NoOpTracerProvider::Instance() {
    // Made on first use and never deleted, so it can still be used while other statics are
    // destroyed at exit.
    static auto* const instance = new NoOpTracerProvider;
    return *instance;
}

NoOpTracerProvider::NoOpTracerProvider() : _tracer(std::make_shared<NoOpTracer>()) {}

std::shared_ptr<ITracer> NoOpTracerProvider::CreateTracer(std::string, std::string, std::vector<Attribute>) {
    return _tracer;
}

}  // namespace Brannoc
