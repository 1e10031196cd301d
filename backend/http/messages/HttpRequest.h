#pragma once

#include "backend/http/messages/HttpHeaders.h"
#include "backend/http/messages/HttpMethod.h"
#include "backend/http/messages/MessageType.h"
#include "backend/http/messages/Route.h"
#include "support/text/Text.h"
#include "support/text/UrlUtility.h"

namespace OvrinNet {

enum class RequestFlags {
    None = 0,
    CancelInsteadOfQueue = 1,
    Critical = 2,
    ConnectedSend = 32,
    DisconnectedRefreshableSend = 64,
    DisconnectedSend = 128,
    ModifyToken = 256
};

constexpr RequestFlags operator|(RequestFlags left, RequestFlags right) noexcept {
    return static_cast<RequestFlags>(static_cast<int>(left) | static_cast<int>(right));
}
constexpr bool HasFlag(RequestFlags flags, RequestFlags flag) noexcept { return (flags | flag) == flags; }

/// A command for one of the backend's web services.
struct HttpRequest {
    template <class TResponse, class TBody>
    static HttpRequest Make(const OvrinNet::Route& route, HttpMethod method, std::string command,
                            const TBody& body) {
        return {.Route = &route,
                .Method = method,
                .Command = std::move(command),
                .Body = ToJsonValue(body),
                .PrintedBody = Print(body),
                .BodyType = &MessageTypeOf<TBody>(),
                .ResponseType = &MessageTypeOf<TResponse>()};
    }

    /// None when the query is blank.
    std::optional<QueryParameters> TryGetQueryParameters() const {
        if (Trim(Query).empty()) return std::nullopt;
        return UrlUtility::ParseQueryString(Query);
    }

    const OvrinNet::Route* Route = nullptr;
    HttpMethod Method = HttpMethod::Get;
    std::string Command{};
    /// Without the question mark.
    std::string Query{};
    HttpHeaders Headers{};
    LooseValue Body{};
    /// For logs, without its secrets.
    std::string PrintedBody{};
    RequestFlags Flags = RequestFlags::None;
    const MessageType* BodyType = nullptr;
    const MessageType* ResponseType = nullptr;
};

}  // namespace OvrinNet
