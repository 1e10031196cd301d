/*
 * Fills the page that closes a casual battle between players and decides when it can be left.
 * Build lays out the widgets and ties the end of the "Entry" clip to OnAnimationDone; Init shows
 * the page and fills it from the response. After a defeat both buttons can be used at once, while
 * after a victory the roster button is hidden and "Continue" waits for the clip.
 */
#include "game/features/battle-view/results/PvpCasualResultScreen.h"

#include "data/CurrencyRessource.h"
#include "data/PvpBattleEndResponse.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/battle-view/hud/HudLayout.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "support/collections/Empty.h"

namespace Havrel {

void PvpCasualResultScreen::Build(Builder<PvpCasualResultScreen>& ui) {
    using Self = PvpCasualResultScreen;
    const auto page = HudLayout::ResultPage(ui, Theme::Info);
    ui->_title = page.Display().FontSize(150).Plays(Pop(0.4f));
    const auto trophies = page.Row().Centered().Height(460);
    trophies.Icon("item trophy", IconSize::Huge);
    ui->_trophyChangeText = trophies.Number().Named("TrophyChange").FontSize(110);
    ui->_pvpReward = page.Panel().Row().Centered().Add<RewardComponent>().Hidden();
    page.Spacer();
    const auto buttons = page.Row("Buttons").ContentX(Align::Stretch);
    ui->_rosterBtn =
        buttons.SecondaryButton("Roster", "IDS_RAID_BOSS_IMPROVE_BTN").OnClick(&Self::OnRosterPressed);
    ui->_continueBtn =
        buttons.PrimaryButton("Continue", "IDS_BATTLE_CONTINUE_BTN").OnClick(&Self::ContinueButtonPressed);
    ui.Plays(ClipBuilder("Entry", 1).Then(&Self::OnAnimationDone));
}

void PvpCasualResultScreen::Init(const IDatabaseService& database, const PvpBattleEndResponse& response,
                                 bool isWon) {
    GetGameObject()->SetActive(true);
    // After a victory only OnAnimationDone turns this on again. The roster button is hidden then,
    // so without that call the page would offer no button to press.
    _continueBtn->SetInteractable(!isWon);
    Activate(_rosterBtn, !isWon);
    _title->SetLocalizationKey(isWon ? "IDS_BATTLE_WIN_TITLE" : "IDS_BATTLE_LOSE_TITLE");
    _title->SetColor(isWon ? Theme::Accent : Theme::Bad);
    _trophyChangeText->SetText(response.PlayerTrophyChange);
    if (const auto currency = PseudoEnumConverter::GetData(PseudoEnums::CurrencyType::SC_PvP, database)) {
        // For taking part, for each enemy who has fallen, and for a victory.
        const auto pay = GetValueOr(OrEmpty(response.DeltaResources), OrEmpty(currency->Uid), 0);
        // Build leaves the reward hidden, so it stays out of sight when the database doesn't know
        // the currency. A response that lists nothing for the currency shows a pay of 0.
        Activate(_pvpReward);
        RewardUtil::SetupRewardComponent(*_pvpReward, currency, pay, database);
    }
}

void PvpCasualResultScreen::OnAnimationDone() {
    _continueBtn->SetInteractable(true);
    AnimationDoneAction();
}

}  // namespace Havrel
