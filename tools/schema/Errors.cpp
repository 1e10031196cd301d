#include <algorithm>
#include <fmt/format.h>

#include "tools/schema/Declarations.h"

namespace Schema {

void Errors::Add(const Place& place, std::string_view text) {
    std::string line = fmt::format("{}:{}: error: {}", place.File, place.Line, text);
    // What is wrong in a base shows again in each record below it.
    if (std::ranges::find(_all, line) == _all.end()) _all.push_back(std::move(line));
}

}  // namespace Schema
