#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "backend/core/configuration/IConfigurationLoader.h"
#include "backend/values/Values.h"
#include "core/life/Ref.h"

namespace OvrinNet {

/// The settings that came with the build. They never change, and any thread may read them.
///
/// A setting that is absent, null or doesn't read as what is asked for gives none. One that is a list or an
/// object where a scalar is asked for is an `InvalidCastException`.
class Configuration final : public Trackable {
public:
    explicit Configuration(LooseMap settings) : _settings(std::move(settings)) {}
    explicit Configuration(Ref<IConfigurationLoader> loader) : Configuration(loader->Load()) {}

    const LooseMap& RawConfiguration() const noexcept { return _settings; }

    std::optional<std::string> TryGetString(std::string_view key) const;
    std::optional<int> TryGetInteger(std::string_view key) const;
    std::optional<double> TryGetDouble(std::string_view key) const;
    std::optional<bool> TryGetBoolean(std::string_view key) const;
    /// From milliseconds.
    std::optional<TimeSpan> TryGetTimeSpan(std::string_view key) const;

    std::string GetString(std::string_view key, std::string fallback = {}) const;

    /// A text without which the client can't work, such as a value that it shares with the servers. An
    /// `InvalidDataException` when it is absent or empty.
    std::string GetRequired(std::string_view key) const;

    /// Throws when it is there and doesn't read as one.
    std::optional<int> GetInteger(std::string_view key) const;

    /// A section as a struct with a field table. What it doesn't name keeps its default, and so does all of
    /// one that is mistyped, which is logged.
    template <class Section>
    Section GetObjectOrDefault(std::string_view key) const {
        try {
            return FromJsonValue<Section>(_settings.TryGet(key).value_or(LooseValue()));
        } catch (const Exception& error) {
            ReportMistyped(key, error);
            return {};
        }
    }

private:
    static void ReportMistyped(std::string_view key, const Exception& error);

    const LooseMap _settings;
};

}  // namespace OvrinNet
