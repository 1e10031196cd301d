#pragma once

#include "backend/http/limits/LimiterKey.h"
#include "backend/services/request/Routes.h"

namespace OvrinNet::WebServices {

/// A command of one service, as its rate limit names it.
struct CommandMethodPair : LimiterKey {
    CommandMethodPair(std::string uri, HttpMethod method, ServiceType server)
        : LimiterKey(std::move(uri), method), Server(server) {}

    std::string ToString() const { return LimiterKey::ToString() + '-' + EnumName(Server); }

    friend bool operator==(const CommandMethodPair&, const CommandMethodPair&) = default;

    ServiceType Server;
};

}  // namespace OvrinNet::WebServices
