#pragma once

#include "backend/http/connections/HttpConnectionDecorator.h"

namespace OvrinNet::WebServices {

/// Sends the session's latest cookie back, whole.
class CookieHandler final : public HttpConnectionDecorator {
public:
    Task<> InitializeAsync() override;
    Task<ResponseInstruction> SendAsync(RequestInstruction instruction, CancellationToken token) override;

private:
    std::string _cookie;
};

}  // namespace OvrinNet::WebServices
