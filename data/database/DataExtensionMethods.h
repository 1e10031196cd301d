#pragma once

#include <memory>
#include <optional>
#include <string>
#include <typeinfo>

#include "data/DataReference.h"
#include "data/database/IDatabaseService.h"

// Records refer to each other by uid only. These follow such references.

namespace Havrel {

inline bool IsReferenceNull(const DataReference& reference) noexcept { return reference.Uid.empty(); }
inline bool IsReferenceNull(const std::optional<DataReference>& reference) noexcept {
    return !reference || reference->Uid.empty();
}

/// No reference for an empty text.
inline std::optional<DataReference> ToReference(std::string_view uid) {
    if (uid.empty()) return std::nullopt;
    return DataReference(std::string(uid));
}

/// No text for no reference.
inline std::optional<std::string> ToUid(const std::optional<DataReference>& reference) {
    return IsReferenceNull(reference) ? std::nullopt : std::optional(reference->Uid);
}

/// The record that is referred to, as `IDatabaseService::Get` gives it.
template <class T>
std::shared_ptr<const T> GetData(const DataReference& reference, const IDatabaseService& database) {
    return database.Get<T>(reference.Uid);
}
template <class T>
std::shared_ptr<const T> GetData(const std::optional<DataReference>& reference,
                                 const IDatabaseService& database) {
    return reference ? database.Get<T>(reference->Uid) : nullptr;
}

[[noreturn]] void ThrowMissingData(const std::type_info& type, const std::string& uid);

/// The record that is referred to. Fails when there is none.
template <class T>
std::shared_ptr<const T> GetNeededData(const DataReference& reference, const IDatabaseService& database) {
    if (auto data = GetData<T>(reference, database)) return data;
    ThrowMissingData(typeid(T), reference.Uid);
}
template <class T>
std::shared_ptr<const T> GetNeededData(const std::optional<DataReference>& reference,
                                       const IDatabaseService& database) {
    return GetNeededData<T>(reference ? *reference : DataReference(), database);
}

}  // namespace Havrel
