/*
 * Splits a name at its separator and decides whether the real one is shown. Alias() and Tag()
 * start from what GamerId() returns, so they follow that decision too.
 */
#include "game/services/social/players/PublicGamerInfo.h"

#include "data/localization/LocalizationUtil.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "support/text/LetterCase.h"
#include "support/text/Text.h"

namespace Havrel {

PlayerText PublicGamerInfo::DefaultGamerId() {
    return PlayerText(LocalizationUtil::Localize("IDS_NAMEGEN_DEFAULT_TITLE"));
}

PlayerText PublicGamerInfo::GetAliasFromGamerId(std::string_view gamerId) {
    // Without a separator, find gives npos and substr takes the whole name.
    return PlayerText(std::string(gamerId.substr(0, gamerId.find(TagSeparator))));
}

PlayerText PublicGamerInfo::GetTagFromGamerId(std::string_view gamerId) {
    const auto parts = Split(gamerId, TagSeparator);
    // "Robin#0042" splits into "Robin" and "0042", and the separator is put back to give "#0042".
    return parts.size() < 2 ? PlayerText() : PlayerText(TagSeparator + std::string(parts[1]));
}

bool PublicGamerInfo::IsNamesakeOf(const PublicGamerInfo& other) const {
    const auto aliasOf = [](std::string_view gamerId) {
        return gamerId.substr(0, gamerId.find(TagSeparator));
    };
    // Reads the stored names, since with GamerId() all who are shown as the default name would be
    // namesakes.
    return EqualsIgnoreCase(aliasOf(_gamerId), aliasOf(other._gamerId));
}

PlayerText PublicGamerInfo::GamerId() const {
    return CoppaGdprUtil::GetCoppaAndGdprDisabled() ? PlayerText(_gamerId) : DefaultGamerId();
}

}  // namespace Havrel
