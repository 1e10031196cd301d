/*
 * Looks up texts through one accessor that the whole program shares and that can be replaced at
 * any time. Until one is set, Localize returns keys in brackets and Contains says no.
 */
#include "data/localization/LocalizationUtil.h"

#include <atomic>
#include <fmt/format.h>

#include "data/localization/ILocalizationAccessor.h"
#include "support/text/Text.h"

namespace Havrel {

namespace {

// Never destroyed: other threads read texts to the very end.
auto& accessor = *new std::atomic<std::shared_ptr<const ILocalizationAccessor>>;

}  // namespace

void LocalizationUtil::SetAccessor(std::shared_ptr<const ILocalizationAccessor> newAccessor) {
    accessor = std::move(newAccessor);
}

std::string LocalizationUtil::Localize(std::string_view key) {
    // The local copy shares ownership, so the accessor stays alive through the lookup even if
    // another thread replaces it meanwhile.
    const auto current = accessor.load();
    auto text = current ? current->Find(key) : std::nullopt;
    return text ? *std::move(text) : fmt::format("[{}]", key);
}

bool LocalizationUtil::Contains(std::string_view key) {
    const auto current = accessor.load();
    return current && current->Find(key);
}

std::string LocalizationUtil::SetLocalizationVariable(std::string_view text, std::string_view name,
                                                      std::string_view value) {
    // Doubled braces stand for literal ones in the format, so the name "Count" becomes "${Count}".
    return ReplaceAll(text, fmt::format("${{{}}}", name), value);
}

std::string LocalizationUtil::NextParagraph(std::string_view precedent, std::string_view nextParagraph) {
    return fmt::format("{}<br><br>{}", precedent, nextParagraph);
}

}  // namespace Havrel
