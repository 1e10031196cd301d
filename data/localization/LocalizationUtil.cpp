#include "data/localization/LocalizationUtil.h"

#include <atomic>
#include <fmt/format.h>

#include "data/localization/ILocalizationAccessor.h"

namespace Havrel {

namespace {

// Never destroyed: other threads read texts to the very end.
auto& accessor = *new std::atomic<std::shared_ptr<const ILocalizationAccessor>>;

}  // namespace

void LocalizationUtil::SetAccessor(std::shared_ptr<const ILocalizationAccessor> newAccessor) {
    accessor = std::move(newAccessor);
}

std::string LocalizationUtil::Localize(std::string_view key) {
    const auto current = accessor.load();
    auto text = current ? current->Find(key) : std::nullopt;
    return text ? *std::move(text) : fmt::format("[{}]", key);
}

bool LocalizationUtil::Contains(std::string_view key) {
    const auto current = accessor.load();
    return current && current->Find(key);
}

}  // namespace Havrel
