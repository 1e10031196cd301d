#pragma once

#include <functional>
#include <optional>
#include <span>

#include "sdk/common/logging/Logger.h"
#include "serialization/loose/LooseValue.h"

namespace Talvera {

/// What a validator has against a merged map.
template <class KeyType, class ValueType>
struct DictionaryAccumulatorError {
    std::optional<KeyType> Key;
    std::optional<ValueType> Value;
    std::string Error;
    std::optional<Talvera::LogLevel> LogLevel;
};

/// How keys and values read in the log.
std::string EntryText(const LooseValue& value);
template <class T>
std::string EntryText(const T& value) {
    return KeyText(value);
}
template <class T>
std::string EntryText(const std::optional<T>& value) {
    return value ? EntryText(*value) : "";
}

/// A handler for an accumulator's errors that logs each.
struct DictionaryAccumulatorValidationLogger {
    template <class Key, class Value>
    void operator()(std::span<const DictionaryAccumulatorError<Key, Value>> errors) const {
        for (const auto& error : errors) {
            Write(error.LogLevel.value_or(DefaultLogLevel), error.Key ? EntryText(error.Key) : Text(),
                  error.Value ? EntryText(error.Value) : Text(), error.Error);
        }
    }

    std::string Prefix;
    LogLevel DefaultLogLevel = LogLevel::Error;
    Logger Log{"Talvera.CommonSdk.Collections.DictionaryAccumulatorValidationLogger"};

private:
    using Text = std::optional<std::string>;

    void Write(LogLevel level, const Text& key, const Text& value, const std::string& error) const;
};

}  // namespace Talvera
