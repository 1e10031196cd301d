/*
 * Decodes an upload in two passes: the body by the schema of the box itself, then the bytes of
 * each message by the schema that its id and subject name together. Events are appended as they
 * decode, so a message that fails leaves those before it in the list.
 */
#include "stand-in/collector/CollectedBox.h"

#include "core/errors/Errors.h"
#include "sdk/events/MessageBox.h"
#include "stand-in/collector/AvroDecoder.h"
#include "support/text/Text.h"

namespace StandIn {
namespace {

using namespace Ovrin;
using Talvera::Events::RecordSchema;

const RecordSchema& SchemaOf(const LooseValue& message) {
    for (const RecordSchema* schema : Talvera::Events::AllSchemas()) {
        // An id of 0 is passed over, so a message that carries 0 finds no schema even if its
        // subject fits.
        if (schema->Id != 0 && message["avroSchemaId"] == schema->Id && message["subject"] == schema->Subject)
            return *schema;
    }
    throw InvalidDataException("No schema has this id and this subject.");
}

}  // namespace

std::string CollectedEvent::EventUuid() const {
    const std::string* id = Fields["eventUUID"].If<std::string>();
    return id ? *id : "";
}

void CollectedBox::Decode() {
    if (Headers.TryGet("Content-Type") != "x-talvera-avro/994") throw InvalidDataException("This is no box.");
    const LooseValue box = DecodeAvro(Talvera::Events::MessageBox::Schema, Body);
    MasksIpAddress = box["maskIpAddress"] == true;
    for (const LooseValue& message : *box["messages"].If<LooseList>()) {
        const RecordSchema& schema = SchemaOf(message);
        const std::string bytes(AsText(*message["avroBytes"].If<LooseValue::Bytes>()));
        Events.push_back({schema.Id, std::string(schema.Name), bytes, DecodeAvro(schema, bytes)});
    }
}

}  // namespace StandIn
