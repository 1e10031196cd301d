/*
 * Draws one guild as a tappable card, with the same layout for search results, invitations and
 * requests. Build wires the parts once, and Initialize overwrites each of them from the data, so a
 * row can be filled again for another guild. What differs between the lists comes from the
 * optional fields: an expiry replaces the member count, and the handlers decide what the two
 * buttons get. The two text helpers at the end serve other views as well.
 */
#include "game/features/guild/rows/GuildEntry.h"

#include <chrono>
#include <fmt/format.h>

#include "data/localization/LocalizationUtil.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/guild/PublicGuildInfo.h"
#include "game/ui/players/forms/ButtonAction.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/texts/ReadableTimeUtil.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

std::string ExpirationDateToHoursString(std::int64_t expiry) {
    // The present comes from the social services rather than the device's clock, so a wrongly set
    // device doesn't shift the time left.
    const DateTime now = RootServices::Get<SocialManager>()->Services.GetCurrentNetworkDateTime();
    return ReadableTimeUtil::ToRemainingReadable(
        std::chrono::duration_cast<std::chrono::milliseconds>(FromUnixTimestamp(expiry) - now),
        LocalizationUtil::Localize("IDS_GUILD_PROFILE_INVITE_ERROR_EXPIRED_DESC"));
}

}  // namespace

void GuildEntry::Build(Builder<GuildEntry>& ui) {
    ui->_hitZone =
        ui.AsRow().On(Surface::Card).Pad(Space::Medium, Space::Small).Gap(Space::Medium).Pressable();
    ui->_icon = ui.Add<GuildIcon>().Size(112);
    const auto names = ui.Column().Grow().Gap(Space::None);
    ui->_alias = names.Text().Named("Alias").ContentX(Align::Start);
    const auto facts = names.Row().Gap(Space::Medium);
    ui->_type = facts.Note().Named("Type");
    ui->_detail = facts.Note().Named("Detail");
    const auto score = ui.Row().Gap(Space::Tiny);
    score.Icon("trophy", IconSize::Tiny).Tint(Theme::Accent);
    ui->_score = score.Number().Named("Score");
    ui->_declineButton = ui.IconButton("Decline", "close", Tone::Danger);
    ui->_joinButton = ui.IconButton("Accept", "check", Tone::Positive);
}

void GuildEntry::Initialize(const Data& data) const {
    // The guild must not be null: it is read without a check.
    const PublicGuildInfo& guild = *data.Guild;
    SetAction(*_hitZone, data.OnTapped);
    _icon->Show(guild.IconId);
    _alias->SetText(guild.Alias().Markup());
    _type->SetLocalizationKey(TypeKeyOf(guild));
    // An invitation or a request doesn't tell: its guild is no more than a name until its profile has come.
    Activate(_type, guild.MemberCount() > 0);
    // Tested for presence, not value, so even an expiry of 0 is shown as a time.
    _detail->SetText(data.ExpirationDateInMillis ? ExpirationDateToHoursString(*data.ExpirationDateInMillis)
                                                 : MemberCountText(guild));
    _score->SetText(guild.GuildScore);
    // Passed on even when empty, so that a row used again doesn't keep the handlers of the guild
    // before.
    OfferAction(*_joinButton, data.OnAccept);
    OfferAction(*_declineButton, data.OnDecline);
}

std::string MemberCountText(const PublicGuildInfo& guild) {
    return fmt::format("{}/{}", guild.MemberCount(), PublicGuildInfo::MaxMemberCount);
}

std::string_view TypeKeyOf(const PublicGuildInfo& guild) {
    // Any type other than Open reads as closed.
    return guild.Type == GuildType::Open ? "IDS_GUILD_TYPE_OPEN_TITLE" : "IDS_GUILD_TYPE_CLOSED_TITLE";
}

}  // namespace Havrel
