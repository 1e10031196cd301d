#include "backend/services/chain/OutsideServicesProtocolHandler.h"

#include <fmt/format.h>

#include "backend/core/session/AccountInformation.h"
#include "backend/core/session/SfcToken.h"
#include "support/text/Text.h"

namespace OvrinNet::WebServices {
namespace {

std::optional<Payload<LooseValue>> ReadPayload(std::string_view bytes, const MessageType& type) {
    if (bytes.empty()) throw InvalidDataException("Response data is empty.");
    auto payload =
        FromJsonValue<std::optional<Payload<LooseValue>>>(ParseJson(DecodeFile(bytes, InvalidText::Throw)));
    if (payload && payload->data) type.Key.CheckObject(*payload->data);
    return payload;
}

ResponseInstruction MakeResponse(RawHttpResponse raw, const MessageType& type) {
    ResponseInstruction answer{.Response = {std::move(raw.Headers)},
                               .ResponseCode = raw.ResponseCode,
                               .HeadersTime = raw.HeadersTime,
                               .ResponseTime = raw.ResponseTime};
    try {
        answer.Response.Body = ReadPayload(raw.Response, type);
    } catch (const std::exception&) {
        // An error may be a proxy's, with any body or none. Its status says enough.
        if (answer.IsSuccess()) throw;
    }
    return answer;
}

}  // namespace

Task<ResponseInstruction> OutsideServicesProtocolHandler::SendAsync(RequestInstruction instruction,
                                                                    CancellationToken token) {
    token.ThrowIfCancellationRequested();
    const MessageType& type = *instruction.Request.ResponseType;
    co_return MakeResponse(co_await _protocol->SendAsync(MakeRequest(std::move(instruction.Request)),
                                                         std::move(token), instruction.Timeout),
                           type);
}

RawHttpRequest OutsideServicesProtocolHandler::MakeRequest(HttpRequest request) const {
    using namespace RequestHelper;
    RawHttpRequest raw{.Method = request.Method, .Headers = std::move(request.Headers)};
    Call call{request.Method, request.Command};
    std::string command = request.Command;
    if (request.Method == HttpMethod::Get) {
        call.Query = GetParameters(request.Body);
        Parameters query = call.Query;
        call.Command = ReplacePathParameters(command, call.Query, PathValues::Raw);
        command = ReplacePathParameters(command, query, PathValues::Encoded);
        command = AddQueryParameters(std::move(command), query);
    } else {
        raw.Body = ToJson(request.Body);
        call.Body = std::move(request.Body);
    }
    raw.Url = MakeUrl(request.Route->FullPath().value_or(""), command);
    AddHeaders(raw.Headers, call);
    raw.Headers.Add("Caller-Identity", _caller.Account->IdentifierToString());
    return raw;
}

std::string OutsideServicesProtocolHandler::MakeUrl(std::string_view path, std::string_view command) const {
    return fmt::format("{}{}/command/{}", _caller.RootUrl, path, command);
}

void OutsideServicesProtocolHandler::AddHeaders(HttpHeaders& headers, const Call& call) const {
    const std::int64_t time = _caller.Time->CurrentUnixTimestamp();
    const std::string hash =
        RequestHelper::MakeHash(call.Method, call.Command, call.Query, call.Body, _caller.HashWord, time);
    headers.Add("Authorization", fmt::format("token {}-{}-{}", hash, time, _caller.Token->Token()));
    if (!call.Body.IsNull()) headers.Add("Content-Type", "application/json; charset=utf-8");
}

std::string StatusProtocolHandler::MakeUrl(std::string_view path, std::string_view command) const {
    return fmt::format("{}command/{}/{}", _caller.RootUrl, path, command);
}

void StatusProtocolHandler::AddHeaders(HttpHeaders& headers, const Call&) const {
    headers.Add("Authorization", "token " + _caller.Token->Token());
}

}  // namespace OvrinNet::WebServices
