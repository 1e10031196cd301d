/*
 * Builds immutable tables of texts from JSON. The loaders differ only in where the JSON comes from
 * and all end in `Parse`, which turns the members of the root object into texts. Failures leave as
 * exceptions, so a caller doesn't get a null or half-filled table.
 */
#include "client-kit/localization/Localization.h"

#include <fmt/core.h>

#include "engine/application/Application.h"
#include "engine/bundles/AssetBundle.h"
#include "engine/bundles/TextAsset.h"
#include "engine/files/ReadFile.h"
#include "serialization/json/JsonReader.h"
#include "serialization/loose/LooseJson.h"
#include "support/text/Numbers.h"

namespace Brannoc {

namespace {

// Moves a string out of the value, which is spent afterwards. A null becomes an empty text, so its
// key still counts as present; what is left, such as a nested object, becomes indented JSON.
std::string TextOf(LooseValue& value) {
    if (auto* const text = value.If<std::string>()) return std::move(*text);
    if (const bool* const flag = value.If<bool>()) return ToText(*flag);
    if (const double* const number = value.If<double>()) return ToText(*number);
    return value.IsNull() ? std::string() : ToIndentedJson(value);
}

}  // namespace

Localization::Table Localization::Parse(std::string_view json) {
    JsonReader reader(json);
    LooseValue root = ReadLooseValue(reader);
    LooseMap* const members = root.If<LooseMap>();
    if (!members) throw FormatException("A table of texts has to be a JSON object.");

    Texts texts;
    texts.reserve(members->size());
    for (auto& [key, value] : *members)
        texts.Add(key, TextOf(value));
    return std::make_shared<Localization>(std::move(texts));
}

Localization::Table Localization::LoadFile(const std::string& filePath) {
    const auto json = ReadFile(filePath);
    if (!json) throw IOException(fmt::format("There is no file '{}'.", filePath));
    return Parse(*json);
}

Localization::Table Localization::LoadFromStreamingAssets(const std::string& filePath) {
    return LoadFile(Application::DataPath() + "/" + filePath);
}

Localization::Table Localization::Load(const std::shared_ptr<const TextAsset>& asset) {
    ThrowIfNull(asset, "asset");
    return Parse(asset->Text);
}

Localization::Table Localization::Load(AssetBundle& bundle, std::string_view assetName) {
    // A null asset is caught by the check in the other overload.
    return Load(bundle.LoadAsset<TextAsset>(assetName));
}

}  // namespace Brannoc
