/*
 * Builds network errors, each with a reason and a message, and attaches the server's error type or
 * the failed request where there is one.
 */
#include "game/services/app-core/server/HvNetworkError.h"

namespace Havrel {

HvNetworkError HvNetworkError::Refused(std::string serverError) {
    HvNetworkError error(HvNetworkErrorReason::HvError,
                         "Response error of type '" + serverError + "' received.");
    // Moved only now, because the message above still had to be made from it.
    error.HvError = std::move(serverError);
    return error;
}

HvNetworkError HvNetworkError::Unanswered(std::shared_ptr<const OvrinNet::RequestError> cause) {
    HvNetworkError error(HvNetworkErrorReason::Request,
                         "Underlying network error, see the nested error for details.");
    error.RequestError = std::move(cause);
    return error;
}

HvNetworkError HvNetworkError::NotUnique() {
    return {HvNetworkErrorReason::NotUnique, " 'Error reason NotUnique'."};
}

}  // namespace Havrel
