/*
 * Turns the last digit of a report category into a localized reason and passes the report on as a
 * player interaction.
 */
#include "game/services/tracking/facades/GuildAnalytics.h"

#include <fmt/format.h>

#include "data/localization/LocalizationUtil.h"

namespace Havrel {

EventId GuildAnalytics::SendGuildAction(std::string_view category, std::string_view additionalInformation,
                                        std::string_view offenderGamerId) {
    // The empty check has to come first, since back() on an empty view is undefined.
    if (category.empty() || category.back() < '0' || category.back() > '9') return std::nullopt;
    // Only the last character counts: "abuse_3" gives the key IDS_SOCIAL_REPORT_REASON_3_DESC, and
    // "abuse_12" would give reason 2.
    const std::string reason =
        LocalizationUtil::Localize(fmt::format("IDS_SOCIAL_REPORT_REASON_{0}_DESC", category.back()));
    return _interactions->SendReportPlayerEvent("report_player", reason, additionalInformation,
                                                offenderGamerId);
}

}  // namespace Havrel
