#pragma once

#include <exception>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "backend/storage/directories/DirectoryManager.h"
#include "backend/values/Values.h"

namespace OvrinNet {

class Configuration;

class PreferencesException : public Exception {
public:
    explicit PreferencesException(
        std::exception_ptr inner,
        const std::string& message = "An error occured trying to write preferences.")
        : Exception(message, std::move(inner)) {}
};

class PreferencesInsufficientSpaceException : public PreferencesException {
public:
    explicit PreferencesInsufficientSpaceException(std::exception_ptr inner = nullptr)
        : PreferencesException(std::move(inner), "Insufficient space on the device to save preferences.") {}
};

/// Small values that last from run to run: one JSON object in one file, which is read when the store is made.
/// Changes reach the file with `SaveToDisk`. An encrypted one has a copy beside it: whoever lost the keys to
/// his account would have lost that, too.
class Preferences final : public Trackable {
public:
    static constexpr std::string_view DefaultFilename = "Preferences.json";

    /// The backend's own store, which holds the keys to the player's account. It is encrypted with the
    /// setting "PreferencesKey".
    Preferences(Ref<DirectoryManager> directories, Ref<Configuration> configuration);
    /// Another store, encrypted when there is a key. The name may lead through folders.
    Preferences(Ref<DirectoryManager> directories, std::string filename, std::vector<std::byte> key = {});

    /// Changing it neither loads nor saves.
    std::string Filename;

    /// False, and an empty store, when neither file nor copy can be read. What is damaged is set aside, so
    /// that the next save doesn't destroy what may still be had from it.
    bool LoadFromDisk();
    /// Never throws: see `LastSaveError`.
    void SaveToDisk();
    /// A `PreferencesException`, or none after a save that worked.
    const std::exception_ptr& LastSaveError() const noexcept { return _lastSaveError; }

    bool Exist(std::string_view key) const { return _json.Find(key); }

    /// T's default when the key is absent or null. Throws when the value doesn't convert.
    template <class T>
    T Get(std::string_view key) const {
        const LooseValue* value = _json.Find(key);
        return value && !value->IsNull() ? FromJsonValue<T>(*value) : T();
    }

    /// None when the key is absent or null, or the value doesn't convert.
    template <class T>
    std::optional<T> TryGet(std::string_view key) const {
        try {
            return Get<std::optional<T>>(key);
        } catch (const Exception&) {
            return std::nullopt;
        }
    }

    void Set(std::string_view key, LooseValue value) { _json.Set(key, std::move(value)); }
    /// Anything that a message may hold. An enumeration is stored as its number.
    template <class T>
    void SetStructure(std::string_view key, const T& value) {
        Set(key, ToValue(value, Dialect::Json, Field::AsNumber));
    }

    void Remove(std::string_view key) { _json.Remove(key); }
    void Clean() { _json.clear(); }
    /// Empties the file, too.
    void Reset();

    std::string ToString() const { return ToJson(_json); }

private:
    /// The folder of the file, and its name in there.
    std::pair<std::shared_ptr<IDirectory>, std::string_view> Locate(bool create) const;
    LooseMap Parse(std::string_view contents) const;

    const Ref<DirectoryManager> _directories;
    const std::vector<std::byte> _key;
    LooseMap _json;
    std::exception_ptr _lastSaveError;
};

}  // namespace OvrinNet
