#pragma once

#include "sdk/common/http/HttpRequest.h"

// What requests and responses have in common.

namespace Talvera {

/// For the log: binary types as Base64, texts in the character set that the headers name.
std::string BodyAsString(const std::optional<std::string>& body, const HttpHeaders& headers);
/// "{a:1,b:2}"
std::string HeadersAsString(const HttpHeaders& headers);

/// Base64, or null.
LooseValue BodyToJson(const std::optional<std::string>& body);
std::optional<std::string> BodyFromJson(const LooseValue& json);

}  // namespace Talvera
