#include "backend/http/connections/HttpConnectionDecorator.h"

#include <fmt/format.h>

#include "core/errors/TypeName.h"

namespace OvrinNet {

Task<ResponseInstruction> HttpConnectionDecorator::SendAsync(RequestInstruction instruction,
                                                             CancellationToken token) {
    if (!_inner) {
        throw InvalidOperationException(
            fmt::format("The decorated {} doesn't have inner value.", ShortTypeName(typeid(*this))));
    }
    return _inner->SendAsync(std::move(instruction), std::move(token));
}

}  // namespace OvrinNet
