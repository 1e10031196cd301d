/*
 * Keeps one payload per class of parameters, not per object, so all fixed parameters share one
 * slot and all others the second.
 */
#include "data/targeting/TargetingPayloads.h"

#include "core/errors/Errors.h"
#include "data/FixedTargetingParameters.h"
#include "data/logging/HvLogger.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {
namespace {

TargetingPayload& PayloadOf(const TargetingParameters& parameters) {
    static TargetingPayload fixed;
    static TargetingPayload linked;
    return Is<FixedTargetingParameters>(parameters) ? fixed : linked;
}

}  // namespace

const TargetingPayload& GetPayload(const TargetingParameters& parameters) { return PayloadOf(parameters); }

void SetPayload(const TargetingParameters& parameters, TargetingPayload payload) {
    TargetingPayload& stored = PayloadOf(parameters);
    // Only a payload that is present locks the slot. An empty vector does so, while nullopt leaves
    // it open for a later call.
    if (stored && Is<FixedTargetingParameters>(parameters)) {
        HvLogger::LogException(ArgumentException("We cannot modify a Fix Target Parameters once it was set"));
        return;
    }
    stored = std::move(payload);
}

}  // namespace Havrel
