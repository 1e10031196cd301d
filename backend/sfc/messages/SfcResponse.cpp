/*
 * Fills a response from a packet's parameters and tells whether the server accepted the command.
 */
#include "backend/sfc/messages/SfcResponse.h"

#include <fmt/format.h>

#include "core/errors/TypeName.h"

namespace OvrinNet {

bool SfcResponse::IsValid() {
    // Without an error id the verdict is Ok alone; with one the response is invalid even if Ok is
    // true.
    if (ErrorUuid.empty()) return Ok;
    Error = std::make_exception_ptr(Exception("Error returned from server\n Error UUid: " + ErrorUuid));
    return false;
}

void SfcResponse::Read(LooseMap& parameters) {
    const auto missing = ReadFields(Fields(), parameters, Dialect::Wire);
    // Ok has just been read from this packet, so a refusal may lack fields that a success must
    // have.
    if (!Ok || missing.empty()) return;
    throw MissingNonOptionalParameterException(fmt::format(
        "Expected non optional game server parameter(s) '{}' for command '{}', but was not found in "
        "deserialized packet",
        fmt::join(missing, ", "), ShortTypeName(typeid(*this))));
}

FieldTable SfcResponse::Fields() {
    return FieldTable{{"ok", Ok}, {"s", SequenceId}, {"re", Retry}, {"uu", ErrorUuid}, {"nt", NextCallTime}} +
           Parameters();
}

}  // namespace OvrinNet
