#pragma once

#include <cstdint>
#include <exception>
#include <memory>
#include <string>

#include "backend/values/Values.h"
#include "support/time/MonotonicTime.h"

namespace OvrinNet {

/// What every answer of the game server has. One with more lists that in `Parameters`.
struct SfcResponse {
    virtual ~SfcResponse() = default;

    /// Whether the server has done what was asked. If not, `Error` may tell why.
    virtual bool IsValid();

    /// Takes the parameters of a packet. Unless the server has refused, all that are required have to be
    /// there.
    void Read(LooseMap& parameters);

    FieldTable Fields();
    virtual FieldTable Parameters() { return {}; }

    bool Ok = false;
    std::int64_t SequenceId = 0;
    std::string Retry;
    /// By which the server's log finds the failure.
    std::string ErrorUuid;
    /// When the command may be sent again, in the server's milliseconds; 0 for at once.
    std::int64_t NextCallTime = 0;

    std::exception_ptr Error;
    MonotonicTime TimeReceived;
};

using SfcResponsePtr = std::shared_ptr<SfcResponse>;

}  // namespace OvrinNet
