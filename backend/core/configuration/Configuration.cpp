#include "backend/core/configuration/Configuration.h"

#include <fmt/format.h>

#include "engine/log/Debug.h"
#include "support/text/LetterCase.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace OvrinNet {

std::optional<std::string> Configuration::TryGetString(std::string_view key) const {
    const LooseValue* value = key.empty() ? nullptr : _settings.Find(key);
    if (!value || value->IsNull()) return std::nullopt;
    return ToScalarText(*value);
}

std::optional<int> Configuration::TryGetInteger(std::string_view key) const {
    return TryParse<int>(GetString(key));
}

std::optional<double> Configuration::TryGetDouble(std::string_view key) const {
    return TryParse<double>(GetString(key));
}

std::optional<bool> Configuration::TryGetBoolean(std::string_view key) const {
    const std::string text = ToLower(Trim(GetString(key)));
    if (text != "true" && text != "false") return std::nullopt;
    return text == "true";
}

std::optional<TimeSpan> Configuration::TryGetTimeSpan(std::string_view key) const {
    const auto milliseconds = TryGetInteger(key);
    if (!milliseconds) return std::nullopt;
    return std::chrono::milliseconds(*milliseconds);
}

std::string Configuration::GetString(std::string_view key, std::string fallback) const {
    return TryGetString(key).value_or(std::move(fallback));
}

std::string Configuration::GetRequired(std::string_view key) const {
    std::string text = GetString(key);
    if (text.empty()) throw InvalidDataException(fmt::format("{} is undefined", key));
    return text;
}

std::optional<int> Configuration::GetInteger(std::string_view key) const {
    return FromJsonValue<std::optional<int>>(_settings.TryGet(key).value_or(LooseValue()));
}

void Configuration::ReportMistyped(std::string_view key, const Exception& error) {
    Debug::LogError(fmt::format("The setting \"{}\" can't be read: {}", key, error.what()));
}

}  // namespace OvrinNet
