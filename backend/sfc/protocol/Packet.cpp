/*
 * Turns commands into packet bodies and back. Both encoders share Encode for the outer map, and
 * DecodePacket checks that map before it takes out the name and parameters. The action and
 * controller must be present and of the right kind, but their values are not compared with
 * anything.
 */
#include "backend/sfc/protocol/Packet.h"

#include "backend/values/Scalars.h"
#include "backend/values/ValueExceptions.h"
#include "backend/values/WireEncoding.h"

namespace OvrinNet {

namespace {

std::vector<std::byte> Encode(std::int16_t action, std::uint8_t controller, LooseMap payload) {
    LooseMap packet{{"a", action}, {"c", controller}};
    packet.Add("p", std::move(payload));
    std::vector<std::byte> body;
    EncodeValue(std::move(packet), body);
    return body;
}

// The reference points into the map, so it lasts only as long as the map does. A missing key and a
// value of the wrong kind throw different exceptions.
template <class T>
T& Required(LooseMap& map, std::string_view key, const char* whenMissing) {
    LooseValue* value = map.Find(key);
    if (!value) throw MissingNonOptionalParameterException(whenMissing);
    if (!value->Is<T>()) ThrowWrongKind(*value);
    return *value->If<T>();
}

}  // namespace

std::vector<std::byte> EncodePacket(Command command) {
    LooseMap payload{{"c", std::move(command.Name)}};
    if (command.Payload) payload.Add("p", std::move(*command.Payload));
    payload.Add("r", std::int64_t{1});  // the room, of which there is only one
    return Encode(13, 1, std::move(payload));
}

std::vector<std::byte> EncodeHandshake() {
    // The values lie directly under "p", without the name and parameters that a command has there.
    return Encode(0, 0, {{"api", "0.6.0"}, {"bin", true}, {"cl", "OstrelPlayer::"}});
}

Command DecodePacket(std::span<const std::byte> body) {
    LooseValue root = DecodeValue(body);
    auto* packet = root.If<LooseMap>();
    if (!packet) throw TypeMismatchException("Root value is not an object");
    Required<std::int16_t>(*packet, "a", "Packet was missing action ID.");
    Required<std::uint8_t>(*packet, "c", "Packet was missing controller ID.");
    auto& data = Required<LooseMap>(*packet, "p", "Packet was missing command data.");

    // The name and payload are moved out of root, which is local and not used again.
    Command command{std::move(Required<std::string>(data, "c", "Command was missing name."))};
    if (LooseValue* payload = data.Find("p"); payload && payload->Is<LooseMap>())
        command.Payload = std::move(*payload->If<LooseMap>());
    return command;
}

}  // namespace OvrinNet
