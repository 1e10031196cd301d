/*
 * Installs a table of texts as the localization accessor and removes it again when the object goes
 * out of scope.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "data/localization/ILocalizationAccessor.h"
#include "data/localization/LocalizationUtil.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// The player's language while it exists: it has these texts and no others.
class FixedTexts {
public:
    explicit FixedTexts(OrderedDictionary<std::string, std::string> texts) {
        const auto table = std::make_shared<Table>();
        table->Texts = std::move(texts);
        LocalizationUtil::SetAccessor(table);
    }
    // Sets no accessor rather than the former one, so two of these must not overlap.
    ~FixedTexts() { LocalizationUtil::SetAccessor(nullptr); }
    // A copy's destructor would take the texts away while the original still stands.
    FixedTexts(const FixedTexts&) = delete;
    FixedTexts& operator=(const FixedTexts&) = delete;

private:
    struct Table final : ILocalizationAccessor {
        std::optional<std::string> Find(std::string_view key) const override { return Texts.TryGet(key); }
        OrderedDictionary<std::string, std::string> Texts;
    };
};

}  // namespace Havrel
