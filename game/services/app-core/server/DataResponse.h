#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/errors/Errors.h"
#include "core/errors/TypeName.h"

namespace Havrel {

/// Why the game server has refused a command.
struct ServerError {
    std::string Type;
    std::optional<std::string> Message;
};

/// The game server's answer to a command: its record, or an error.
template <class Response>
struct DataResponse {
    bool HasError() const noexcept { return Error.has_value(); }

    /// For who can't go on without the record: throws when there is an error.
    const std::shared_ptr<const Response>& Require() const {
        if (Data) return Data;
        const std::string name = ShortTypeName(typeid(Response));
        if (!Error) throw Exception("Did not receive a " + name + ".");
        throw Exception("Did not receive a valid " + name + ": '" + Error->Type + "'.");
    }

    /// Null with an error.
    std::shared_ptr<const Response> Data;
    std::optional<ServerError> Error;
};

}  // namespace Havrel
