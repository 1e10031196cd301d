#include "game/services/app-core/server/HvNetworkError.h"

namespace Havrel {

std::string HvNetworkError::Message() const {
    switch (Reason) {
        case HvNetworkErrorReason::HvError:
            return "Response error of type '" + HvError + "' received.";
        case HvNetworkErrorReason::Request:
            return "Underlying network error, see the nested error for details.";
        case HvNetworkErrorReason::NotUnique:
            break;
    }
    return " 'Error reason NotUnique'.";
}

}  // namespace Havrel
