#pragma once

#include "backend/services/request/BaseRequest.h"

namespace OvrinNet::WebServices {

/// A web command with its body and, once it has been sent, its answer:
///
///     CreateGuildRequest request({.guildAlias = "Night Owls"});
///     co_await request.SendAsync();    // or, in a routine: co_yield request.Send();
///     if (request.Continue()) Join(request.Payload->data->guildId);
template <class TBody, class TResponse>
class Request : public BaseRequest {
public:
    using BodyType = TBody;
    using ResponseType = TResponse;

    Request(const Route& route, HttpMethod method, std::string command, TBody body = {})
        : BaseRequest(route, method, std::move(command)), Body(std::move(body)) {}

    bool HasPayloadData() const noexcept { return Payload && Payload->data; }
    /// As if it had come from the cache.
    void SetResponse(TResponse response) { Payload = {{}, std::move(response)}; }

    std::optional<DateTime> GetNextCallTime() const {
        return Payload ? std::optional(FromUnixTimestamp(Payload->nextCallTimeMillis)) : std::nullopt;
    }
    std::string Print() const { return OvrinNet::Print(Body); }

    TBody Body;
    /// Also after a refusal, whose reason it holds.
    std::optional<OvrinNet::Payload<TResponse>> Payload;

private:
    HttpRequest ToHttpRequest(const Route& route) const final {
        return HttpRequest::Make<TResponse>(route, GetKey().Method, GetKey().Uri, Body);
    }

    void SetPayload(std::optional<OvrinNet::Payload<LooseValue>> payload) final {
        Payload.reset();
        if (!payload) return;
        auto data = FromJsonValue<std::optional<TResponse>>(std::move(payload->data).value_or(nullptr));
        Payload = {static_cast<Envelope&&>(*payload), std::move(data)};
    }
};

}  // namespace OvrinNet::WebServices
