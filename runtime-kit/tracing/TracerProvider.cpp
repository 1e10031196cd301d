/*
 * Builds a new tracer on each call, which shares the provider's listener and attribute maximum.
 */
#include "runtime-kit/tracing/TracerProvider.h"

#include "core/errors/Errors.h"
#include "runtime-kit/tracing/Tracer.h"

namespace Brannoc {

TracerProvider::TracerProvider(std::shared_ptr<ISpanListener> listener, int maxAttributes)
    : _listener(std::move(listener)), _maxAttributes(maxAttributes) {
    // A null listener fails here at set-up, not at the first tracer.
    ThrowIfNull(_listener, "listener");
}

std::shared_ptr<ITracer> TracerProvider::CreateTracer(std::string name, std::string version,
                                                      std::vector<Attribute> attributes) {
    // A blank name or version is accepted; the spans then lack the library attribute.
    return std::make_shared<Tracer>(TracerInformation{std::move(name), std::move(version)}, _maxAttributes,
                                    _listener, std::move(attributes));
}

}  // namespace Brannoc
