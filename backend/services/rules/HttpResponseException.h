#pragma once

#include <typeindex>

#include "core/errors/Errors.h"
#include "core/errors/TypeName.h"

namespace OvrinNet::WebServices {

/// The server has refused a command. The request's payload holds the reason.
class HttpResponseException : public Exception {
public:
    HttpResponseException(const std::type_info& responseType, const std::string& message)
        : Exception('[' + ShortTypeName(responseType) + "] " + message), ResponseType(responseType) {}

    std::type_index ResponseType;
};

}  // namespace OvrinNet::WebServices
