/*
 * Builds the configuration from the platform's JSON file and then sets the host's overrides, which
 * win where a key is in both. Load either returns a complete map or throws.
 */
#include "backend/storage/ConfigurationLoader.h"

#include <fmt/format.h>

#include "serialization/loose/LooseJson.h"
#include "support/text/Text.h"

namespace OvrinNet {

namespace {

// None stands for a missing folder or file, which Load reports as not found. Whatever fails in
// reading or parsing, a root that is no object included, is wrapped with its cause.
std::optional<LooseMap> ReadSettings(IDirectory& data, const std::string& name) {
    try {
        if (!data.Exists(FileType::Directory, "Resources")) return std::nullopt;
        const auto file = data.Open("Resources", false)->Read(name);
        if (!file) return std::nullopt;
        LooseValue settings = ParseJson(DecodeFile(*file));
        if (!settings.Is<LooseMap>()) throw InvalidDataException("The configuration is no JSON object.");
        return std::move(*settings.If<LooseMap>());
    } catch (const Exception&) {
        throw InvalidOperationException("Error loading configuration.", std::current_exception());
    }
}

}  // namespace

LooseMap ConfigurationLoader::Load() const {
    auto settings =
        ReadSettings(*_directories->Data, fmt::format("Configuration_{}.json", _platform->ToConfigSuffix()));
    if (!settings) throw FileNotFoundException("No configuration detected!");
    for (const auto& [key, value] : _host->ConfigurationOverrides)
        settings->Set(key, value);
    return std::move(*settings);
}

}  // namespace OvrinNet
