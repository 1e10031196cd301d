/*
 * Keeps one service provider for the whole process and looks services up in it; a second offer is
 * ignored while the first still stands.
 */
#include "backend/core/services/Provider.h"

#include <fmt/format.h>

#include "core/errors/TypeName.h"

namespace OvrinNet {

namespace {

Ref<IServiceProvider> current;

}  // namespace

Ref<IServiceProvider> Provider::Current() { return current; }

void Provider::Offer(Ref<IServiceProvider> provider) {
    if (!current) current = std::move(provider);
}

Ref<Trackable> Provider::Resolve(const std::type_info& type) {
    if (!current) throw InvalidOperationException("There is no current provider.");
    // An empty answer falls through to the exception, so callers needn't check for one.
    if (Ref<Trackable> service = current->GetService(type)) return service;
    throw InvalidOperationException(fmt::format("Cannot resolve service \"{}\".", ShortTypeName(type)));
}

}  // namespace OvrinNet
