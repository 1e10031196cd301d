#pragma once

#include <concepts>
#include <fmt/format.h>
#include <ranges>

#include "backend/http/messages/HttpRequest.h"
#include "support/text/Numbers.h"
#include "support/time/DateTime.h"

namespace OvrinNet {

/// A value as it stands in a path or a query.
template <class T>
std::string FormatUrlParameter(const T& value) {
    if constexpr (std::convertible_to<T, std::string_view>) {
        return UrlUtility::EncodeForm(value);
    } else if constexpr (std::same_as<T, DateTime>) {
        return UrlUtility::EncodeForm(ToIsoText(value));
    } else {
        return UrlUtility::EncodeForm(ToText(value));
    }
}

/// Puts a request together step by step. Absent values add nothing.
class HttpRequestBuilder {
public:
    HttpRequestBuilder& SetRoute(const Route& route);
    HttpRequestBuilder& SetMethod(HttpMethod method);
    HttpRequestBuilder& AddHeader(std::string name, std::optional<std::string> value);
    HttpRequestBuilder& AddFlags(RequestFlags flags);

    /// `SetCommand("items/{}", id)`
    template <class... Arguments>
    HttpRequestBuilder& SetCommand(std::string_view format, const Arguments&... arguments) {
        if constexpr (sizeof...(Arguments) == 0) {
            _command = format;
        } else {
            _command = fmt::format(fmt::runtime(format), FormatUrlParameter(arguments)...);
        }
        return *this;
    }

    template <class T>
    HttpRequestBuilder& AddQueryParameter(std::string_view name, const T& value) {
        return Append(name, FormatUrlParameter(value));
    }
    template <class T>
    HttpRequestBuilder& AddQueryParameter(std::string_view name, const std::optional<T>& value) {
        return value ? AddQueryParameter(name, *value) : *this;
    }
    /// Exploded, each value is a parameter of its own; else they are one, with commas between them.
    template <class T>
    HttpRequestBuilder& AddQueryParameter(std::string_view name, const std::vector<std::optional<T>>& values,
                                          bool explode) {
        bool isFirst = true;
        for (const std::optional<T>& value : values) {
            if (!value) continue;
            if (std::exchange(isFirst, false) || explode) {
                AddQueryParameter(name, *value);
            } else {
                _request.Query += ',' + FormatUrlParameter(*value);
            }
        }
        return *this;
    }

    template <class TBody>
    HttpRequestBuilder& SetBody(const TBody& body) {
        _request.Body = ToJsonValue(body);
        _request.PrintedBody = Print(body);
        _request.BodyType = &MessageTypeOf<TBody>();
        return *this;
    }

    template <class TResponse>
    HttpRequest Build() const {
        return Build(MessageTypeOf<TResponse>());
    }

private:
    HttpRequestBuilder& Append(std::string_view name, std::string_view encoded);
    HttpRequest Build(const MessageType& responseType) const;

    HttpRequest _request;
    std::optional<HttpMethod> _method;
    std::optional<std::string> _command;
};

}  // namespace OvrinNet
