#pragma once

#include <string>
#include <vector>

#include "serialization/loose/LooseValue.h"
#include "support/text/LetterCase.h"

namespace StandIn {

struct CollectedEvent {
    /// By the schema's names: `event["game"]["market"]`.
    const Ovrin::LooseValue& operator[](std::string_view field) const { return Fields[field]; }
    /// As `UUID::ToString` gives it.
    std::string EventUuid() const;

    int SchemaId;
    /// Of the record: "ItemAction".
    std::string Name;
    std::string Bytes;
    Ovrin::LooseValue Fields;
};

/// One upload.
struct CollectedBox {
    /// Fills the rest from body and headers. What a real collector would refuse is an `InvalidDataException`.
    void Decode();

    std::string Body;
    Ovrin::OrderedDictionary<std::string, std::string, Ovrin::IgnoreCase> Headers;
    /// Its events count: it decoded, and the collector wasn't told to answer with a failure.
    bool IsKept = false;
    bool MasksIpAddress = false;
    std::vector<CollectedEvent> Events;
};

}  // namespace StandIn
