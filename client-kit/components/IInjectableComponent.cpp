#include "client-kit/components/IInjectableComponent.h"

#include <fmt/core.h>

#include "core/errors/TypeName.h"
#include "data/logging/HvLogger.h"

namespace Havrel {

void IInjectableComponent::ReportMissing(const std::type_info& service, const std::exception& failure) {
    HvLogger::LogError(fmt::format("[Inject] Could not inject service of type '{}' for reason:\n{}",
                                   ShortTypeName(service), failure.what()));
}

}  // namespace Havrel
