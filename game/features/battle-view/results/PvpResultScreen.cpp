/*
 * Builds and fills the part of the result page that victory and defeat have in common. A derived
 * screen calls BuildPage first and hangs its own widgets on the named nodes, then calls Show and
 * ShowLeague from its Init. Show takes the sum earned from the caller, because a victory adds a
 * bonus to what the fallen enemies pay.
 */
#include "game/features/battle-view/results/PvpResultScreen.h"

#include "data/CurrencyRessource.h"
#include "data/PvpBattleEndResponse.h"
#include "data/PvpLeagueData.h"
#include "data/SpriteDataRef.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/battle-view/hud/HudLayout.h"
#include "game/ui/widgets/rewards/RewardUtil.h"

namespace Havrel {

// The names given to the nodes are a contract: derived screens look up "League", "Badge",
// "Trophies", "Earnings" and "Buttons" with Find, so a name changed here must change there too.
void PvpResultScreen::BuildPage(const Builder<PvpResultScreen>& ui, std::string_view title, Color color) {
    const auto page = HudLayout::ResultPage(ui, color);
    page.Display(title).FontSize(150).Tint(color).Plays(Pop(0.4f));
    ui->_leagueImage = page.Overlay("League").Height(460).Icon("item crest", 340).Named("Badge");

    const auto standing = page.Row("Standing").Centered().Gap(Space::Large);
    const auto rank = standing.Pill("Rank");
    rank.Text("IDS_PVP_RESULT_RANK_TITLE");
    ui->_rankText = rank.Number().FontSize(48);
    const auto trophies = standing.Pill("Trophies");
    trophies.Icon("item trophy", IconSize::Small);
    ui->_trophyText = trophies.Number().FontSize(48);

    const auto panel = page.Panel();
    const auto defeated = panel.Column("Earnings").Row("Defeated");
    ui->_nbDefeatedEnemyText = defeated.Text("IDS_PVP_RESULT_DEFEATED_DESC").Grow().ContentX(Align::Start);
    ui->_defeatedEnemyResourceText = defeated.Number("<style=pvpSC></style> ${Amount}").Named("Amount");
    ui->_pvpReward = panel.Row().Centered().Add<RewardComponent>().Hidden();
    page.Spacer();
    page.Row("Buttons")
        .ContentX(Align::Stretch)
        .PrimaryButton("Continue", "IDS_BATTLE_CONTINUE_BTN")
        .OnClick(&PvpResultScreen::ContinueButtonPressed);
}

// The name must match a placeholder in the text, as "Amount" does for ${Amount}. Setting the
// variable comes first, so that the update puts the new number into the text.
void PvpResultScreen::ShowAmount(TextComponent& text, std::string name, int amount) {
    text.SetVariable(std::move(name), amount);
    text.UpdateLocalizedText();
}

void PvpResultScreen::Show(const IDatabaseService& database, const PvpBattleEndResponse& response,
                           std::int64_t earned) {
    GetGameObject()->SetActive(true);
    _trophyText->SetText(response.PlayerTrophy);
    ShowAmount(*_nbDefeatedEnemyText, "NbEnemyDefeated", response.NbDefeatedEnemies);
    ShowAmount(*_defeatedEnemyResourceText, "Amount", response.DefeatedEnemyResources);
    // Build leaves the reward hidden, and it stays so if the database has no such currency; the
    // lines of text above are filled either way.
    if (const auto currency = PseudoEnumConverter::GetData(PseudoEnums::CurrencyType::SC_PvP, database)) {
        Activate(_pvpReward);
        RewardUtil::SetupRewardComponent(*_pvpReward, currency, earned, database);
    }
}

void PvpResultScreen::ShowLeague(const PvpLeagueData* league) const {
    if (league) _leagueImage->ShowWithImage(SpriteBundledRef(league->Sprite));
}

}  // namespace Havrel
