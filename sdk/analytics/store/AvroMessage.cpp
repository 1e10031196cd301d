#include "sdk/analytics/store/AvroMessage.h"

#include <fmt/format.h>

#include "support/bytes/Guid.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Talvera {

AvroMessage AvroMessage::Of(const Events::RecordSchema& schema, std::vector<std::byte> bytes) {
    return {
        Guid::New().ToString(),
        {.AvroSchemaId = schema.Id, .AvroBytes = std::move(bytes), .Subject = std::string(schema.Subject)}};
}

std::optional<AvroMessage> AvroMessage::FromFileName(std::string_view name) {
    const std::vector<std::string_view> parts = Split(name, '=');
    const std::optional<int> schemaId = parts.size() == 3 ? TryParse<int>(parts[0]) : std::nullopt;
    if (!schemaId) return std::nullopt;
    AvroMessage message{std::string(parts[2]), {.AvroSchemaId = *schemaId, .Subject = std::string(parts[1])}};
    // Under any other spelling its file would never be found again, and be sent with every start.
    if (message.FileName() != name) return std::nullopt;
    return message;
}

std::string AvroMessage::FileName() const {
    return fmt::format("{}={}={}", Message.AvroSchemaId, Message.Subject.value_or(""), Id);
}

}  // namespace Talvera
