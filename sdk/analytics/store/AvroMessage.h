#pragma once

#include "sdk/events/Message.h"

namespace Talvera {

/// An encoded event that waits for its box.
struct AvroMessage {
    /// With a new id.
    static AvroMessage Of(const Events::RecordSchema& schema, std::vector<std::byte> bytes);
    /// Without its bytes yet. None for what is no name of an event's file.
    static std::optional<AvroMessage> FromFileName(std::string_view name);

    /// "<schema id>=<subject>=<id>": all that the file itself doesn't tell.
    std::string FileName() const;

    std::string Id;
    Events::Message Message;
};

}  // namespace Talvera
