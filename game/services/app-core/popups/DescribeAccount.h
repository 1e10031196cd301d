#pragma once

#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

struct AccountInfo;

/// The text with the account's "${Name}" and "${Level}".
std::string DescribeAccount(std::string_view key, const AccountInfo& account);

}  // namespace Havrel
