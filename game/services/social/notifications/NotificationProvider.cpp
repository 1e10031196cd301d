/*
 * Turns a push message into a call of those who listen for its kind. The texts of "feature" and
 * "action" are looked up in one constant table, and the row found gives the key into the map of
 * events. A message that lacks either text, matches no row or has no listener is dropped with a
 * warning, not kept for later.
 */
#include "game/services/social/notifications/NotificationProvider.h"

#include <algorithm>
#include <fmt/format.h>
#include <fmt/ranges.h>

#include "core/errors/EnumName.h"
#include "data/logging/HvLogger.h"
#include "support/text/Numbers.h"

namespace Havrel {
namespace {

struct Row {
    std::string_view Feature;
    std::string_view Action;
    SocialNotification Kind;
};

using enum SocialNotification;
// Actions are compared as texts, not as numbers: "1" finds the first row, but "01" finds none.
constexpr Row Kinds[] = {
    {"guild", "1", GuildInviteRequest},
    {"guild", "2", GuildMemberKicked},
    {"guild", "3", GuildDeleted},
    {"guild", "4", GuildDescriptionRefused},
    {"guild", "5", GuildMemberJoined},
    {"guild", "6", GuildMastershipTransfered},
    {"guild", "7", GuildGiftRequest},
    {"guild", "8", GuildGiftDonation},
    {"guild", "9", GuildJoinRequest},
    {"guild", "10", GuildJoinRequestAccepted},
    {"guild", "11", GuildMemberRoleChanged},
};

}  // namespace

// The view points into the stored field, so it must not outlive the message. A missing field and
// an empty one look the same.
std::string_view NotificationMessage::Text(std::string_view field) const {
    const std::string* const text = _fields.Find(field);
    return text ? *text : std::string_view();
}

std::optional<std::int64_t> NotificationMessage::Number(std::string_view field) const {
    return TryParse<std::int64_t>(Text(field));
}

std::string NotificationMessage::ToString() const {
    std::vector<std::string> fields;
    // The debug format quotes and escapes both texts, so a comma within a value can't pass for the
    // end of a field.
    for (const auto& [key, value] : _fields)
        fields.push_back(fmt::format("{:?}: {:?}", key, value));
    return fmt::format("{{{}}}", fmt::join(fields, ", "));
}

void NotificationProvider::Deliver(const NotificationMessage& message) {
    HvLogger::LogHvTrace("OnMessageReceived");
    const std::string_view feature = message.Text("feature");
    const std::string_view action = message.Text("action");
    if (feature.empty() || action.empty())
        return HvLogger::LogHvWarning("Couldn't find the message's feature and action");

    const Row* const row = std::ranges::find_if(Kinds, [&](const Row& kind) {
        return EqualsIgnoreCase(kind.Feature, feature) && EqualsIgnoreCase(kind.Action, action);
    });
    const std::string named = fmt::format("Action {} Feature {}", action, feature);
    // The search gives the end of the table when nothing matches, so the row must not be read
    // before this check.
    if (row == std::end(Kinds))
        return HvLogger::LogHvWarning("Couldn't find type of the notification - " + named);
    // Listeners makes the entry of a kind that nobody has asked for yet, so even this look leaves
    // an empty event in the map.
    if (Listeners(row->Kind).Count() == 0)
        return HvLogger::LogHvWarning("No listeners on this notification - " + named);

    HvLogger::LogHvTrace(fmt::format("Found a listener for type '{}'.", EnumName(row->Kind)));
    HvLogger::LogHvTrace("Received message: " + message.ToString());
    Listeners(row->Kind)(message);
}

}  // namespace Havrel
