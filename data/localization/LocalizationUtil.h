#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

class ILocalizationAccessor;

/// What players read is a key in the data; this turns it into their language.
class LocalizationUtil {
public:
    static void SetAccessor(std::shared_ptr<const ILocalizationAccessor> accessor);

    /// The key in square brackets when there is no text for it.
    static std::string Localize(std::string_view key);

    /// The text with the value wherever it has "${name}".
    static std::string SetLocalizationVariable(std::string_view text, std::string_view name,
                                               std::string_view value);
    static std::string NextParagraph(std::string_view precedent, std::string_view nextParagraph);
    static bool Contains(std::string_view key);
};

/// The text of one key, looked up when it is first asked for.
class LocalizedText {
public:
    explicit LocalizedText(std::string key) : _text(std::move(key)) {}

    const std::string& Get() const {
        std::call_once(_isLocalized, [this] { _text = LocalizationUtil::Localize(_text); });
        return _text;
    }

private:
    mutable std::once_flag _isLocalized;
    mutable std::string _text;  // the key until then
};

}  // namespace Havrel
