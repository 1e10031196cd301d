/*
 * Checks that each override names both the key it replaces and the key that replaces it.
 */
#include "data/live-events/DatabaseEvent.h"

#include "data/live-events/payloads/Verify.h"

namespace Havrel {

bool DatabaseOverrideObject::IsValid(std::string& error) const {
    bool isValid =
        Verify(!OriginalKey.empty(), "Online Options's original key needs to be non-empty.", error);
    // `&=` doesn't short-circuit, so an object with both keys empty gets both reasons.
    isValid &= Verify(!OverrideKey.empty(), "Online Options's override key needs to be non-empty.", error);
    return isValid;
}

bool DatabaseEvent::IsContentValid(std::string& error) const { return ValidateAll(DatabaseOverride, error); }

}  // namespace Havrel
