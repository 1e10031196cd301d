/*
 * Builds cache keys, named after a type or after the hash of an address.
 */
#include "backend/storage/cache/CacheKey.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/TypeName.h"
#include "support/bytes/Base64.h"
#include "support/bytes/HashWriter.h"

namespace OvrinNet {

CacheKey CacheKey::OfType(const std::type_info& type) {
    const std::string name = TypeName(type);
    // "A.B.C" gives the module "A.B" and the stored type "A.B.C, A.B".
    const std::string_view module = std::string_view(name).substr(0, name.rfind('.'));
    return {.Name = name, .StoredType = fmt::format("{}, {}", name, module)};
}

CacheKey UrlCacheKey(std::string_view url, CacheBehavior behavior) {
    HashWriter hash(HashAlgorithm::Sha256);
    hash.Write(url);
    std::string name = ToBase64(hash.Finish());
    // The name is also a file name, where a slash from Base64 would split the path.
    std::ranges::replace(name, '+', '-');
    std::ranges::replace(name, '/', '_');
    return {.Name = std::move(name),
            .StoredType = "OvrinNet.HttpResponse, OvrinNet",
            .DeclaredHandler = CacheHandler{behavior}};
}

}  // namespace OvrinNet
