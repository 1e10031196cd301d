#pragma once

#include <string_view>

#include "backend/sfc/messages/SfcRequest.h"

namespace OvrinNet {

/// A critical request as it comes back from its file: a name and parameters, whatever class it once had.
///
/// The file is the length of the name in four bytes, the name, the packet, and the CRC-32 of all that. Both
/// numbers have their least significant byte first.
class StoredRequest final : public SfcRequest<SfcResponse> {
public:
    StoredRequest(std::string command, CriticalLevel level, LooseMap parameters);

    static std::string Write(SfcRequest<>& request);
    /// Empty for a file that is damaged.
    static std::shared_ptr<StoredRequest> Read(std::string_view file, CriticalLevel level);

    FieldTable Parameters() override;

private:
    LooseMap _parameters;
};

}  // namespace OvrinNet
