#include "backend/sfc/ISfcSender.h"

#include "core/errors/TypeName.h"

namespace OvrinNet {

std::shared_ptr<const RequestError> ISfcSender::ErrorOf(const SfcRequest<>& request,
                                                        const std::exception_ptr& thrown) {
    const std::exception_ptr& failure = request.IsError() ? request.Error() : thrown;
    if (!failure) return nullptr;
    return std::make_shared<RequestError>(RequestError::Origin{TypeName(typeid(request))},
                                          RequestErrorReason::Unknown, failure);
}

}  // namespace OvrinNet
