/*
 * Shows one row of the board and keeps it current while the player's record changes. Populate
 * binds the view to an item, listens to that player's record and calls Refresh, which runs again
 * on each later change and redraws the row from the kept item and record. A view can be populated
 * again for somebody else, so nothing of the former player may decide what is drawn.
 */
#include "game/features/pvp/leaderboard/PvPLeaderboardItemView.h"

#include "data/LeaderboardRewardRankData.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileTitleData.h"
#include "data/PlayerPublicInfo.h"
#include "data/PublicPlayerState.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/social/SocialManager.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/profile/PlayerInfoModel.h"

namespace Havrel {

void PvPLeaderboardItemView::Build(Builder<PvPLeaderboardItemView>& ui) {
    ui.AsRow().On(Surface::Card).Pad(Space::Medium, Space::Tiny).Gap(Space::Medium);
    ui->_ownMark = ui.Backdrop(Surface::Highlight).Named("Own");
    ui->_rankText = ui.Number().Named("Rank").FontSize(48).Width(100).ContentX(Align::Center);
    ui->_playerPortrait = ui.Add<PlayerPortraitView>().Size(104);
    const auto who = ui.Column().Grow().Gap(0);
    ui->_playerNameText = who.Text().Named("Name").FontSize(38);
    ui->_playerTitleText = who.Note().ContentX(Align::Start);
    ui->_topPercentText = ui.Note().Named("TopPercent");
    const auto trophies = ui.Pill("Trophies").MinWidth(170);
    trophies.Icon("trophy", IconSize::Tiny).Tint(Theme::Accent);
    ui->_playerTrophiesText = trophies.Number();
}

void PvPLeaderboardItemView::Populate(const PvPLeaderboardItem& item, Context& context) {
    // Has to come before _player is replaced. Otherwise the view would go on listening to a player
    // it no longer shows, or listen twice to the same one.
    if (_player) _player->OnChanged -= Bind<&PvPLeaderboardItemView::Refresh>(this);
    _item = item;
    _context = &context;
    // Accounts of 0 or below stand for nobody real. They get no record, and Refresh then draws the
    // item's Fake data.
    _player =
        item.AccountId > 0 ? context.GetBinding<SocialManager>()->Players.GetPlayer(item.AccountId) : nullptr;
    if (_player) _player->OnChanged += Bind<&PvPLeaderboardItemView::Refresh>(this);
    Refresh();
}

void PvPLeaderboardItemView::Refresh() {
    constexpr Color Podium[] = {Theme::Accent, Color::Hex(0xC3CEDE), Color::Hex(0xE09A5E)};
    if (!_context) return;
    const PvPLeaderboardItem& item = _item;
    const IDatabaseService& database = *_context->GetBinding<IDatabaseService>();
    _ownMark->SetActive(item.Mine);
    _rankText->SetText(item.Rank);
    // Ranks 1 to 3 get a podium colour: rank 3 reads Podium[2], while rank 4 is beyond the three
    // colours and turns faint. The lower bound keeps rank 0 from reading index -1.
    _rankText->SetColor(item.Rank >= 1 && item.Rank <= std::ssize(Podium) ? Podium[item.Rank - 1]
                                                                          : Theme::FaintText);
    _playerTrophiesText->SetText(item.Trophies);
    // Comes before ShowProfile, which touches the portrait and the level only where it has them.
    _playerPortrait->Show(nullptr, database);
    ShowTopPercent(item.TopPercent, database);
    if (!_player) {
        _playerNameText->SetText(PlayerText(item.Fake.Name).Markup());
        return ShowProfile(item.Fake.Portrait.get(), item.Fake.Title, item.Fake.Level);
    }

    const auto show = [&](std::string_view portraitUid, std::string_view titleUid, int level) {
        const auto title = database.Get<PlayerProfileTitleData>(titleUid);
        ShowProfile(database.Get<PlayerProfilePortraitData>(portraitUid).get(),
                    title ? OrEmpty(title->LocalizationKey) : "", level);
    };
    // The dots stand in until the record has its gamer; a later OnChanged leads back here.
    _playerNameText->SetText(
        _player->Gamer() ? _context->GetBinding<SocialManager>()->Players.NameOf(*_player).Markup() : "…");
    // The player's own row reads his local model, so it need not wait for his public state.
    if (item.Mine) {
        const auto own = _context->GetBinding<PlayerInfoModel>();
        show(own->CurrentPortraitEquipped(), own->CurrentTitleEquipped(), own->CachedPlayerLevel());
    } else if (const auto& state = _player->PublicInfo().PlayerState) {
        // The index counts from 0 and the display from 1: index 4 shows as level 5.
        show(UidOf(state->PlayerPortrait), UidOf(state->PlayerTitle), state->LastClaimedLevelIndex + 1);
    } else {
        // A level of 0 means unknown, and ShowProfile leaves it out.
        ShowProfile(nullptr, "", 0);
    }
}

void PvPLeaderboardItemView::ShowProfile(const PlayerProfilePortraitData* portrait, std::string_view titleKey,
                                         int level) const {
    if (portrait) _playerPortrait->DisplayPortrait(portrait);
    if (level > 0) _playerPortrait->DisplayPlayerLevel(level);
    // Without a title the text is emptied, so that the title of an earlier player does not stay.
    titleKey.empty() ? _playerTitleText->SetText("") : _playerTitleText->SetLocalizationKey(titleKey);
}

void PvPLeaderboardItemView::ShowTopPercent(std::optional<int> topPercent,
                                            const IDatabaseService& database) const {
    _topPercentText->Hide();
    if (!topPercent) return;
    for (const auto& group : database.GetAll<LeaderboardRewardRankData>()) {
        // In groups with Perc set, Rank holds the percentage to match.
        if (!group->Perc || group->Rank != *topPercent) continue;
        // The number shown may differ from the one matched: a group with Rank 10 and a displayed
        // percentage of 15 shows 15, and one without shows 10.
        _topPercentText->SetVariable("percent", group->DisplayedPercentage.value_or(*topPercent));
        return _topPercentText->SetLocalizationKey(group->LocId);
    }
}

}  // namespace Havrel
