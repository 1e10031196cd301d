/*
 * Extends the shared result page with a bonus, a total, the change in trophies and the promotion
 * to a new league. Init first shows the badge of the league held before the battle, and starts
 * PlayLeagueAnimation only if the response names another one. That routine waits for the "Entry"
 * clip to run its time, then swaps the badge between a fade out and a pop in. AnimationDoneAction
 * follows the clip alone and doesn't wait for the promotion.
 */
#include "game/features/battle-view/results/PvpVictoryScreen.h"

#include <fmt/format.h>

#include "data/PvpBattleEndResponse.h"
#include "data/PvpLeagueData.h"
#include "data/PvpPlayerProfile.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "data/pvp/PvpLeagues.h"
#include "game/features/battle-view/hud/HudSound.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/pvp/PvpModel.h"

namespace Havrel {

namespace {

// Shared by the "Entry" clip and by the wait in PlayLeagueAnimation, so that the promotion begins
// when the entry ends.
constexpr float EntrySeconds = 1;

/// The light in which each league is left, from the lowest.
constexpr Color LeagueLights[] = {Color::Hex(0xE0A070), Color::Hex(0xD8E4F5), Color::Hex(0xFFD23F),
                                  Color::Hex(0x7DF0FF), Color::Hex(0x4FA8FF), Color::Hex(0xB86BFF),
                                  Color::Hex(0xFF6BD0), Color::Hex(0xFF5563)};

// A league's place is the number of leagues that need fewer trophies. If the leagues need 0, 100
// and 200, the one at 100 has a single league below it and gets the light at index 1. No league
// gives index -1, which is logged and yields no light, as does a place beyond the end of the
// table.
std::optional<Color> LightOf(const PvpLeagueData* league, const IDatabaseService& database) {
    const auto isLower = [league](const auto& other) {
        return GetLeagueMinTrophyRequirement(*other) < GetLeagueMinTrophyRequirement(*league);
    };
    const std::ptrdiff_t index =
        league ? std::ranges::count_if(database.GetAll<PvpLeagueData>(), isLower) : -1;
    if (index >= 0 && index < std::ssize(LeagueLights)) return LeagueLights[index];
    HvLogger::LogError(fmt::format("Cannot find the previous league at index {}", index));
    return std::nullopt;
}

}  // namespace

void PvpVictoryScreen::Build(Builder<PvpVictoryScreen>& ui) {
    BuildPage({ui, ui.Self()}, "IDS_BATTLE_WIN_TITLE", Theme::Accent);
    const auto league = ui.Find("League");
    const auto rays = league.Rays().Size(800).Pin(Align::Center, Align::Center).Hidden();
    rays.Rectangle().SetAsFirstSibling();
    ui->_leagueMfx = rays;
    ui->_leagueFadeOutIn = league.Find("Badge").Clip(FadeOut(0.3f)).Clip(Pop(0.4f));
    ui->_rankGain = league.Heading("IDS_PVP_LEAGUE_PROMOTE_TITLE")
                        .Named("Promotion")
                        .Tint(Theme::Good)
                        .AlignY(Align::End)
                        .Hidden();
    ui->_trophyGainText = ui.Find("Trophies").Number().Named("Gain").Tint(Theme::Good);

    const auto line = [&](const char* name, std::string_view key) {
        const auto row = ui.Find("Earnings").Row(name);
        row.Text(key).Grow().ContentX(Align::Start);
        return row.Number("<style=pvpSC></style> ${Amount}").Named("Amount");
    };
    ui->_victoryResourceText = line("Bonus", "IDS_PVP_RESULT_VICTORY_DESC");
    ui->_totalResourceText = line("Total", "IDS_PVP_RESULT_TOTAL_DESC");
    ui.Plays(ClipBuilder("Entry", EntrySeconds).Then(&PvpVictoryScreen::AnimationDoneAction));
}

void PvpVictoryScreen::Init(const IDatabaseService& database, const PvpModel* pvp,
                            const PvpBattleEndResponse& response) {
    // Added in 64 bits and then capped, because ShowAmount takes an int: 2,000,000,000 and
    // 1,000,000,000 would give 3,000,000,000, which is cut to INT_MAX.
    const int total = static_cast<int>(std::min<std::int64_t>(
        std::int64_t{response.DefeatedEnemyResources} + response.VictoryResources, INT_MAX));
    Show(database, response, total);
    ShowAmount(*_victoryResourceText, "Amount", response.VictoryResources);
    ShowAmount(*_totalResourceText, "Amount", total);
    _rankText->SetText("<style=arrowIncrease></style>1");

    // The arrow carries the sign and the number goes without it: -12 becomes a falling arrow and
    // 12, while 0 has no arrow. The 64 bits leave std::abs room for the lowest int.
    const std::int64_t change = response.PlayerTrophyChange;
    const char* const arrow = change > 0   ? "<style=arrowIncrease></style>"
                              : change < 0 ? "<style=arrowDecrease></style>"
                                           : "";
    _trophyGainText->SetText(fmt::format("{}{}", arrow, std::abs(change)));

    // Without a profile both leagues are the same, so nothing is animated. They are compared as
    // pointers, not by Uid.
    const auto now = database.Get<PvpLeagueData>(response.PlayerLeague.Uid);
    const auto before = pvp && pvp->PvpPlayerProfile()
                            ? database.Get<PvpLeagueData>(pvp->PvpPlayerProfile()->League.Uid)
                            : now;
    ShowLeague(before.get());
    if (now && now != before) StartCoroutine(PlayLeagueAnimation(now, LightOf(before.get(), database)));
}

// The league is held by value, since the routine goes on after Init has returned.
Routine PvpVictoryScreen::PlayLeagueAnimation(std::shared_ptr<const PvpLeagueData> newLeague,
                                              std::optional<Color> light) {
    co_yield WaitForSeconds(EntrySeconds);
    PlayHudSound(Sound::PvpLeaguePromotion);
    // Waiting for the fade to end means that the sprite changes while the badge is out of sight.
    co_yield _leagueFadeOutIn->Play("Out");
    ShowLeague(newLeague.get());
    // Without a light the rays stay hidden, but the promotion still goes on. With one, only the
    // colour changes and the rays keep their own alpha.
    Activate(_leagueMfx, light.has_value());
    if (light) _leagueMfx->SetColor(light->WithAlpha(_leagueMfx->GetColor().A));
    Activate(_rankGain);
    _leagueFadeOutIn->Play("In");
}

}  // namespace Havrel
