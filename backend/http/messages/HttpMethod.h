#pragma once

#include <array>
#include <string_view>

namespace OvrinNet {

enum class HttpMethod { Get, Put, Post, Delete, Patch };

constexpr auto WireTexts(HttpMethod) { return std::array{"Get", "Put", "Post", "Delete", "Patch"}; }

/// As HTTP spells it.
constexpr std::string_view Verb(HttpMethod method) {
    return std::array{"GET", "PUT", "POST", "DELETE", "PATCH"}.at(static_cast<std::size_t>(method));
}

}  // namespace OvrinNet
