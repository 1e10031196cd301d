#pragma once

#include <functional>
#include <string>

#include "core/Namespaces.h"

namespace OvrinNet {

/// Gives an address that may become known, or change, while the client runs. Empty while there is none.
using UrlProvider = std::function<std::string()>;

inline UrlProvider ImmutableUrlProvider(std::string url) {
    return [url = std::move(url)] { return url; };
}

inline UrlProvider TransformUrlProvider(UrlProvider parent,
                                        std::function<std::string(std::string)> transform) {
    return [parent = std::move(parent), transform = std::move(transform)] { return transform(parent()); };
}

}  // namespace OvrinNet
