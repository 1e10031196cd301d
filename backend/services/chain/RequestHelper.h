#pragma once

#include <map>
#include <string>

#include "backend/http/messages/HttpMethod.h"
#include "serialization/loose/LooseValue.h"

// How a command's body becomes an address, and how a call is signed.

namespace OvrinNet::WebServices::RequestHelper {

/// Sorted by name. The values aren't encoded.
using Parameters = std::map<std::string, std::string>;

/// One parameter for each member of the body; a list has commas between its items.
Parameters GetParameters(const LooseValue& body);

enum class PathValues { Raw, Encoded };

/// Fills each "{name}" with the parameter of that name, which it takes out.
std::string ReplacePathParameters(std::string_view command, Parameters& parameters, PathValues form);

std::string AddQueryParameters(std::string command, const Parameters& parameters);

/// `body` is null for a call that has none.
std::string MakeHash(HttpMethod method, std::string_view command, const Parameters& query,
                     const LooseValue& body, std::string_view keyWord, std::int64_t serverTime);

}  // namespace OvrinNet::WebServices::RequestHelper
