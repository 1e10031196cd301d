/*
 * Translates between wire parameters and what handlers work with: a platform request is read field
 * by field, while the JSON of a game command travels as a list of pieces under "data", joined on
 * arrival and cut again for the answer.
 */
#include "stand-in/world/Commands.h"

#include <fmt/format.h>

#include "backend/values/WireEncoding.h"

namespace StandIn {

void Commands::ReadRequest(SfcRequest<>& request, LooseMap& parameters) {
    // The missing fields are gathered first, so that one error names them all.
    const auto missing = ReadFields(request.Fields(), parameters, Dialect::Wire);
    if (!missing.empty())
        throw InvalidDataException(fmt::format("The request lacks {}.", fmt::join(missing, ", ")));
}

std::string Commands::JoinData(LooseMap parameters) {
    const auto pieces = FromValue<std::vector<std::string>>(std::move(parameters["data"]), Dialect::Wire);
    return fmt::to_string(fmt::join(pieces, ""));
}

LooseMap Commands::CutIntoData(std::string_view json) {
    return {{"data", ToValue(CutIntoWireTexts(json), Dialect::Wire)}};
}

}  // namespace StandIn
