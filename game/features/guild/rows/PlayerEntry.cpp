/*
 * Draws one player as a row and keeps it current while his record changes. Initialize takes the
 * data, moves the subscription to the new record and sets what belongs to the list: rank and
 * buttons. Refresh sets what comes from the record, and runs once at the end of Initialize and
 * again on each change. Both read the stored data, so it has to be in place before either touches
 * the row.
 */
#include "game/features/guild/rows/PlayerEntry.h"

#include "data/PlayerProfileTitleData.h"
#include "data/PlayerPublicInfo.h"
#include "data/PublicPlayerState.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "game/services/social/SocialManager.h"
#include "game/ui/players/forms/ButtonAction.h"
#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

std::string TitleOf(const PublicPlayerState* player, const IDatabaseService& database) {
    // A missing state, a player without a title, a title the database lacks and one without a key
    // all end as an empty text.
    const auto title = player && player->PlayerTitle
                           ? database.Get<PlayerProfileTitleData>(player->PlayerTitle->Uid)
                           : nullptr;
    return title && title->LocalizationKey ? LocalizationUtil::Localize(*title->LocalizationKey) : "";
}

}  // namespace

void PlayerEntry::Build(Builder<PlayerEntry>& ui) {
    ui.AsRow()
        .On(Surface::Card)
        .Pad(Space::Medium, Space::Small)
        .Gap(Space::Medium)
        .OnClick(&PlayerEntry::OnTapped);
    ui->_rank = ui.Number().Named("Rank").Width(52).ContentX(Align::Center);
    ui->_portrait = ui.Add<PlayerPortraitView>().Size(112);
    const auto names = ui.Column().Grow().Gap(Space::None);
    const auto alias = names.Row().Gap(Space::Tiny);
    ui->_role = alias.Add<RoleBadges>();
    ui->_alias = alias.Text().Named("Alias").Grow().ContentX(Align::Start);
    ui->_title = names.Note().Named("Title").ContentX(Align::Start);

    const auto figures = ui.Column("Figures").Width(170).Gap(Space::Tiny);
    const auto power = figures.Row().Gap(Space::Tiny);
    power.Icon("sword", IconSize::Tiny).Tint(Theme::SoftText);
    ui->_power = power.Number().Named("Power").FontSize(34);
    const auto score = figures.Row().Gap(Space::Tiny);
    ui->_scoreRow = score;
    score.Icon("trophy", IconSize::Tiny).Tint(Theme::Accent);
    ui->_score = score.Number().Named("Score").FontSize(34);
    ui->_declineButton = ui.IconButton("Decline", "close", Tone::Danger);
    ui->_acceptButton = ui.IconButton("Accept", "check", Tone::Positive);
}

void PlayerEntry::Initialize(Data data) {
    // The old record is let go before the data is replaced, since afterwards it can't be reached.
    // Otherwise a row used again would still refresh for its former player, or twice for the same
    // one. On the first call there is no record yet; the new one must not be null.
    if (_data.Player) _data.Player->OnChanged -= Bind<&PlayerEntry::Refresh>(this);
    _data = std::move(data);
    _data.Player->OnChanged += Bind<&PlayerEntry::Refresh>(this);

    _rank->SetText(_data.Rank);
    Activate(_rank, !_data.Rank.empty());
    // The score goes with the rank: a list without ranks shows neither, even if points were given.
    _scoreRow->SetActive(!_data.Rank.empty());
    OfferAction(*_acceptButton, _data.OnAccept);
    OfferAction(*_declineButton, _data.OnDecline);
    Refresh();
}

void PlayerEntry::Refresh() {
    const PlayerInfo& player = *_data.Player;
    const auto database = RootServices::Get<IDatabaseService>();
    _portrait->Show(player.PublicInfo().PlayerState.get(), *database);
    _alias->SetText(RootServices::Get<SocialManager>()->Players.NameOf(player).Markup());
    // Null for a player without a membership, which hides the badges.
    _role->Show(player.Membership() ? &player.Membership()->Role : nullptr);
    _title->SetText(TitleOf(player.PublicInfo().PlayerState.get(), *database));
    // Presence decides here too: a raid damage of 0 is shown as 0 and doesn't fall back to power.
    _power->SetText(_data.Damage ? *_data.Damage : player.Power(*database));
    _score->SetText(_data.GuildPoints.value_or(player.GuildPoints));
}

}  // namespace Havrel
