/*
 * Turns a critical request into the bytes of a file and back. Write puts a checksum behind the
 * name and the packet; Read compares it before parsing anything, and yields a request marked as
 * RetryState::Critical, which SfcCriticalRetry doesn't save a second time.
 */
#include "backend/sfc/critical/StoredRequest.h"

#include "backend/sfc/protocol/Packet.h"
#include "support/bytes/BinaryReader.h"
#include "support/bytes/BinaryWriter.h"
#include "support/bytes/Crc.h"
#include "support/text/Text.h"

namespace OvrinNet {

StoredRequest::StoredRequest(std::string command, CriticalLevel level, LooseMap parameters)
    : SfcRequest({std::move(command), level}), _parameters(std::move(parameters)) {
    Retry = RetryState::Critical;
    // What every request has is made anew when it is sent.
    for (const char* key : {"h", "re", "co", "s"})
        _parameters.Remove(key);
}

FieldTable StoredRequest::Parameters() {
    FieldTable fields;
    for (auto& [key, value] : _parameters)
        fields.emplace_back(key, value, Field::Optional);
    return fields;
}

std::string StoredRequest::Write(SfcRequest<>& request) {
    request.Hash = "";
    std::vector<std::byte> file;
    BinaryWriter writer(file);
    writer.Write(static_cast<std::uint32_t>(request.Id().size()));
    writer.Write(AsBytes(request.Id()));
    writer.Write(EncodePacket({request.Id(), WriteFields(request.Fields(), Dialect::Wire, typeid(request))}));
    // Taken over all that is written so far, before its own four bytes are added.
    writer.Write(Crc::Calculate(file));
    return std::string(AsText(file));
}

std::shared_ptr<StoredRequest> StoredRequest::Read(std::string_view file, CriticalLevel level) {
    constexpr std::size_t CrcSize = sizeof(std::uint32_t);
    if (file.size() < CrcSize) return nullptr;
    const auto content = AsBytes(file).first(file.size() - CrcSize);
    if (BinaryReader(AsBytes(file).last(CrcSize)).Read<std::uint32_t>() != Crc::Calculate(content))
        return nullptr;
    try {
        BinaryReader reader(content);
        // Skips the name, since the packet holds it as well. With a name of four bytes the packet
        // begins at offset 8, behind the length and the name.
        reader.ReadBytes(reader.Read<std::uint32_t>());
        OvrinNet::Command packet = DecodePacket(reader.Rest());
        if (!packet.Payload) return nullptr;
        return std::make_shared<StoredRequest>(std::move(packet.Name), level, std::move(*packet.Payload));
    } catch (const Exception&) {
        // Content that can't be decoded counts as damage even when its checksum matches.
        return nullptr;
    }
}

}  // namespace OvrinNet
