#pragma once

#include <typeinfo>

#include "backend/storage/cache/CacheHandler.h"
#include "backend/values/Values.h"

namespace OvrinNet {

/// What an entry is stored under.
struct CacheKey {
    /// The key of all that is of one type, under the type's full name.
    static CacheKey OfType(const std::type_info& type);

    friend bool operator==(const CacheKey& left, const CacheKey& right) { return left.Name == right.Name; }

    /// Also the name of its file.
    std::string Name{};
    /// What its file has to say that it holds.
    std::string StoredType{};
    /// None for what isn't cached, unless the library is given a handler for it.
    std::optional<CacheHandler> DeclaredHandler{};
    /// Throws for an object that can't be read as the key's type.
    void (*CheckObject)(const LooseValue& object) = nullptr;
};

/// The key of a message. Its type says how it is cached with the static members `Cacheable` and, where it
/// needs them, `CacheFormatVersion`, `CacheDataVersion()` and `CacheValidation(metadata)`.
template <class T>
const CacheKey& TypeCacheKey() {
    static const CacheKey key = [] {
        CacheKey made = CacheKey::OfType(typeid(T));
        made.CheckObject = [](const LooseValue& object) { FromJsonValue<T>(object); };
        if constexpr (requires { T::Cacheable; }) {
            CacheHandler& handler = made.DeclaredHandler.emplace(CacheHandler{T::Cacheable});
            if constexpr (requires { T::CacheFormatVersion; }) handler.FormatVersion = T::CacheFormatVersion;
            if constexpr (requires { &T::CacheDataVersion; }) handler.DataVersion = &T::CacheDataVersion;
            if constexpr (requires { &T::CacheValidation; }) handler.Validation = &T::CacheValidation;
        }
        return made;
    }();
    return key;
}

/// The key of what one address has answered.
CacheKey UrlCacheKey(std::string_view url, CacheBehavior behavior = {});

}  // namespace OvrinNet
