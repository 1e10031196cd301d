#pragma once

#include "backend/http/messages/HttpResponse.h"
#include "support/time/MonotonicTime.h"

namespace OvrinNet {

/// A response on its way up a chain of connections.
struct ResponseInstruction {
    static ResponseInstruction Cached(LooseValue data) {
        return {HttpResponse::Cached(std::move(data)), 200};
    }

    bool IsSuccess() const noexcept { return ResponseCode >= 200 && ResponseCode <= 299; }

    HttpResponse Response{};
    std::int64_t ResponseCode = 0;
    /// What the body of an error has said.
    std::string ErrorMessage{};
    std::string ErrorCode{};
    MonotonicTime HeadersTime{};
    MonotonicTime ResponseTime{};
};

}  // namespace OvrinNet
