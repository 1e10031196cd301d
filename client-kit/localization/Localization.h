#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "support/collections/OrderedDictionary.h"

namespace Ostrel {
class AssetBundle;
class TextAsset;
}  // namespace Ostrel

namespace Brannoc {

/// One table of texts by their keys. It never changes, so any thread may read it.
class Localization {
public:
    using Table = std::shared_ptr<const Localization>;
    using Texts = OrderedDictionary<std::string, std::string>;

    explicit Localization(Texts data) : _data(std::move(data)) {}

    /// Reads a JSON object; values of other kinds become their texts. Fails as the JSON reader does.
    static Table Parse(std::string_view json);
    static Table LoadFile(const std::string& filePath);
    static Table LoadFromStreamingAssets(const std::string& filePath);
    static Table Load(const std::shared_ptr<const TextAsset>& asset);
    static Table Load(AssetBundle& bundle, std::string_view assetName);

    const Texts& Data() const noexcept { return _data; }

private:
    Texts _data;
};

}  // namespace Brannoc
