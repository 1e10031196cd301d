#pragma once

#include <algorithm>

#include "backend/services/request/Request.h"

namespace OvrinNet::WebServices {

/// For a body or response without members.
struct NoFields {
    FieldTable Fields() { return {}; }
};

/// A text that can stand among a template's arguments.
template <std::size_t Size>
struct CommandName {
    constexpr CommandName(const char (&text)[Size]) { std::ranges::copy(text, Text); }

    char Text[Size]{};
};

/// Declares a web command: `using GetVipStatus = Get<"vip", VipBody, VipResponse>;`. The body of a `Get` goes
/// into the address, where it also fills each "{member}" of the name.
template <HttpMethod ItsMethod, CommandName ItsName, class TBody, class TResponse, const Route& ItsRoute>
class Command : public Request<TBody, TResponse> {
public:
    static constexpr const OvrinNet::Route& Route = ItsRoute;
    static constexpr HttpMethod Method = ItsMethod;
    static constexpr std::string_view Name = ItsName.Text;

    explicit Command(TBody body = {})
        : Request<TBody, TResponse>(Route, Method, std::string(Name), std::move(body)) {}
};

template <CommandName Name, class TBody, class TResponse, const Route& ItsRoute = Routes::OutsideServices>
using Get = Command<HttpMethod::Get, Name, TBody, TResponse, ItsRoute>;

template <CommandName Name, class TBody, class TResponse, const Route& ItsRoute = Routes::OutsideServices>
using Post = Command<HttpMethod::Post, Name, TBody, TResponse, ItsRoute>;

}  // namespace OvrinNet::WebServices
