#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct RateLimiterStateEntriesResponse {
    /// The name of a command.
    std::string uri{};
    HttpMethod requestMethod = HttpMethod::Get;
    ServiceType requestServer = ServiceType::OutsideServices;
    std::int64_t nextCallTimeMillis = 0;

    CommandMethodPair Key() const { return {uri, requestMethod, requestServer}; }

    FieldTable Fields() {
        return {{"uri", uri},
                {"requestMethod", requestMethod},
                {"requestServer", requestServer},
                {"nextCallTimeMillis", nextCallTimeMillis}};
    }
};

struct RateLimiterStateEntriesBody : NoFields {};

struct RateLimiterStateEntriesResponseList {
    std::vector<RateLimiterStateEntriesResponse> collectionData{};

    FieldTable Fields() { return {{"collectionData", collectionData}}; }
};

/// When each command of one route may next be sent.
class RateLimiterStateEntries final
    : public Request<RateLimiterStateEntriesBody, RateLimiterStateEntriesResponseList> {
public:
    static constexpr const char* Name = "rateLimiterStateEntries";

    explicit RateLimiterStateEntries(const OvrinNet::Route& route) : Request(route, HttpMethod::Get, Name) {}

    /// Empty until the answer has come.
    const std::vector<RateLimiterStateEntriesResponse>& GetLimits() const {
        if (HasPayloadData()) return Payload->data->collectionData;
        return Empty;
    }

private:
    void OnResponseReceived() override {
        for (RateLimiterStateEntriesResponse& entry : Payload->data->collectionData)
            entry.requestServer = Service();
    }
};

}  // namespace OvrinNet::WebServices
