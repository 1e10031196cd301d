#include "backend/http/messages/HttpRequestBuilder.h"

namespace OvrinNet {

HttpRequestBuilder& HttpRequestBuilder::SetRoute(const Route& route) {
    _request.Route = &route;
    return *this;
}

HttpRequestBuilder& HttpRequestBuilder::SetMethod(HttpMethod method) {
    _method = method;
    return *this;
}

HttpRequestBuilder& HttpRequestBuilder::AddHeader(std::string name, std::optional<std::string> value) {
    if (value) _request.Headers.Add(std::move(name), std::move(*value));
    return *this;
}

HttpRequestBuilder& HttpRequestBuilder::AddFlags(RequestFlags flags) {
    _request.Flags = _request.Flags | flags;
    return *this;
}

HttpRequestBuilder& HttpRequestBuilder::Append(std::string_view name, std::string_view encoded) {
    _request.Query += fmt::format("{}{}={}", _request.Query.empty() ? "" : "&", name, encoded);
    return *this;
}

HttpRequest HttpRequestBuilder::Build(const MessageType& responseType) const {
    if (!_request.Route) throw InvalidOperationException("The route of the request was not set.");
    if (!_method) throw InvalidOperationException("The method of the request was not set.");
    if (!_command) throw InvalidOperationException("The command of the request was not set.");
    HttpRequest request = _request;
    request.Method = *_method;
    request.Command = *_command;
    request.ResponseType = &responseType;
    return request;
}

}  // namespace OvrinNet
