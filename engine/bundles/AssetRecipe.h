#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/bundles/Asset.h"

namespace Ostrel {

class AssetBundle;

/// What a bundle says of an asset after its name and kind: words, and options written `key=value`. Double
/// quotes keep blanks in either. It only lasts while the asset is made; what doesn't fit is a
/// `FormatException`.
class AssetRecipe {
public:
    AssetRecipe(AssetBundle& bundle, std::string_view name, std::string_view text)
        : _bundle(bundle), _name(name), _text(text) {}

    const AssetBundle& Bundle() const noexcept { return _bundle; }
    /// Without its extension.
    std::string_view Name() const noexcept { return _name; }
    std::string_view Text() const noexcept { return _text; }

    /// Without the options.
    std::vector<std::string_view> Words() const;
    std::optional<std::string_view> Option(std::string_view key) const;
    double Number(std::string_view key, double otherwise) const;

    /// Another asset of the same bundle, which has to be there.
    template <class T>
    AssetPtr<T> Sibling(std::string_view name) const {
        auto sibling = LoadSibling(name).As<T>();
        if (!sibling) ThrowNoSibling(name);
        return sibling;
    }

private:
    Asset LoadSibling(std::string_view name) const;
    [[noreturn]] static void ThrowNoSibling(std::string_view name);

    AssetBundle& _bundle;
    std::string_view _name;
    std::string_view _text;
};

}  // namespace Ostrel
