/*
 * Shows a chapter mission with its remaining wins, and switches between starting it and buying
 * more wins. Initialize takes the models and the price, lets the base set itself up, and then
 * fills in the wins. While no wins are left, a ticker redraws the countdown and watches for their
 * return, which brings the other buttons back. Presses on start and refresh go out as events for
 * the owner to handle.
 */
#include "game/features/campaign/missions/CampaignDetailedMissionNodePopupView.h"

#include <fmt/format.h>

#include "data/LivingWorldConfig.h"
#include "data/LivingWorldMission.h"
#include "data/LivingWorldNodeType.h"
#include "data/Mission.h"
#include "data/MissionDifficulty.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "data/time/TimeUtil.h"
#include "game/services/economy/rewards/ResourceUtil.h"
#include "game/ui/missions/rewards/GetCampaignRewards.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/texts/ReadableTimeUtil.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldUtil.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/collections/Empty.h"

namespace Havrel {

void CampaignDetailedMissionNodePopupView::Build(Builder<CampaignDetailedMissionNodePopupView>& ui) {
    using Popup = CampaignDetailedMissionNodePopupView;
    // The base has to be built first, because the "Details" and "Buttons" looked up below come
    // from it.
    ui.BuildBase<BaseDetailedMissionNodePopupView>();
    const auto details = ui.Find("Details");
    ui->_winsRemainingText = details.Text().Named("Wins").Centered().Tint(Theme::SoftText);
    const auto replenish = details.Row("Replenish").Centered();
    ui->_replenishSection = replenish;
    replenish.Text("IDS_MISSION_WINS_REFILL_DESC").Tint(Theme::SoftText);
    ui->_replenishTimerText = replenish.Number().Named("Countdown").Tint(Theme::Accent);

    const auto buttons = ui.Find("Buttons");
    const auto autoWin =
        buttons.SecondaryButton("AutoWin", "IDS_LOCATE_AUTOWIN_BTN").OnClick(&Popup::OnAutoWinButton);
    // Moves auto-win ahead of the buttons already in the row.
    autoWin.Rectangle().SetAsFirstSibling();
    ui->_autoWinButton = autoWin;
    // The label stays empty here, as ShowWinButtons writes it with the current price.
    ui->_replenishButton = buttons.PositiveButton("RefreshWins", "").OnClick(&Popup::RefreshWinsPressed);
    ui->_ticker = ui;
}

void CampaignDetailedMissionNodePopupView::Initialize(Ref<CampaignNodeModel> chapter,
                                                      Ref<LivingWorldMissionModel> mission,
                                                      Havrel::MissionDifficulty difficulty,
                                                      std::int64_t refreshCost) {
    _nodeModel = std::move(chapter);
    _missionModel = std::move(mission);
    _livingWorldConfig = DBService->GetConfig<LivingWorldConfig>();
    _refreshCost = refreshCost;
    TitleString = LivingWorldUtil::GetFormattedMissionName(*_nodeModel, *_missionModel->Mission());

    // The difficulty is handed to the base here and read back as MissionDifficulty, so
    // SetUpWinsRemaining has to come later. The models and the config are set earlier, because the
    // overrides for buttons, stars and rewards read them.
    InternalInitialize(_missionModel->MissionData(), difficulty, BattleType::Campaign);
    TopBar->ShowBar();
    SetUpWinsRemaining();
    TopBar->SetTopBarResources(TopBarResourceEnum::None, TopBarResourceEnum::CampaignEnergy,
                               TopBarResourceEnum::Gems);
}

void CampaignDetailedMissionNodePopupView::UpdateAutoWins() {
    SetUpWinsRemaining();
    SetButtons();
}

int CampaignDetailedMissionNodePopupView::WinsRemaining() const {
    return _missionModel->GetWinsRemainingForDifficulty(MissionDifficulty, *_livingWorldConfig);
}

void CampaignDetailedMissionNodePopupView::SetUpWinsRemaining() {
    // A limit on the mission's own content goes before the config's. With no override, MaxWins 5
    // and 3 wins left, the text reads "3/5".
    const int limit = _missionModel->GetContentForDifficulty(MissionDifficulty)
                          ->WinLimitOverride.value_or(_livingWorldConfig->MaxWins);
    _winsRemainingText->SetVariable("NumWinsRemaining", fmt::format("{}/{}", WinsRemaining(), limit));
    _winsRemainingText->SetLocalizationKey("IDS_LOCATE_WINSREM_TITLE");
    Activate(_winsRemainingText, WinsRemaining() > 0);
    Activate(_replenishSection, WinsRemaining() < 1);
    // The ticker runs just while the countdown is visible. With wins left it is stopped, also when
    // this is reached from a tick.
    WinsRemaining() > 0 ? _ticker->Stop()
                        : _ticker->Run(Bind<&CampaignDetailedMissionNodePopupView::ShowCountdown>(this));
}

void CampaignDetailedMissionNodePopupView::ShowCountdown() {
    // Wins may come back while the popup is open. UpdateAutoWins then swaps the text and the
    // buttons and stops the ticker, which ends these calls.
    if (WinsRemaining() > 0) return UpdateAutoWins();
    const std::int64_t sinceLastWin =
        TimeUtil::GetElapsedMs(_missionModel->GetPreviousWinTimestampForDifficulty(MissionDifficulty));
    // With a refresh of 60 minutes and the last win 45 minutes ago, 3,600,000 - 2,700,000 leaves
    // 900,000 ms. At zero or below the last text stays until the model reports wins again.
    const std::int64_t left =
        _livingWorldConfig->WinRefreshMinutes * TimeUtil::MinutesToMsLong - sinceLastWin;
    if (left > 0) _replenishTimerText->SetText(ReadableTimeUtil::MilisecondsToReadable(left));
}

// The checks run from the outside in, and the first to fail decides what is shown: chapter and
// mission lock, then requirements, then wins. One completed Normal mission keeps a chapter
// reachable even when it isn't playable.
void CampaignDetailedMissionNodePopupView::SetButtons() {
    const bool isReachable =
        _nodeModel->IsPlayable() || _nodeModel->HasCompletedAnyMission(MissionDifficulty::Normal);
    if (!isReachable || !_missionModel->IsMissionUnlocked(MissionDifficulty))
        return ShowLocked(_missionModel->MissionIndex());
    const auto& requirements = OrEmpty(_missionModel->Mission()->Requirements);
    if (!AreRequirementMet(requirements)) return ShowUnmet(requirements);
    ShowUnlocked();
    // Comes after ShowUnlocked, so that its choice of buttons is the one that stands.
    ShowWinButtons();
}

// Start and auto-win appear together, and the refresh button takes their place at zero wins. In
// that case the method ends early and leaves the hidden buttons' labels as they were.
void CampaignDetailedMissionNodePopupView::ShowWinButtons() const {
    const bool hasWins = WinsRemaining() > 0;
    Activate(StartButton, hasWins);
    Activate(_autoWinButton, hasWins);
    Activate(_replenishButton, !hasWins);
    if (!hasWins)
        return _replenishButton->SetLocalizedText(fmt::format("<style=diamond></style>{}", _refreshCost));

    // A cost below 1 gives the plain label, while a cost of 6 adds the energy icon and "6".
    const int cost = _missionModel->GetEntryCost(MissionDifficulty);
    StartButton->SetLocalizedText(
        cost < 1
            ? "loc:IDS_PRE_BATTLE_BTN"
            : fmt::format("<style=btn_title>loc:IDS_PRE_BATTLE_BTN</style><style=energy></style>{}", cost));
    // Being reachable isn't enough to start, as the chapter's status must also be Active or
    // Completed.
    StartButton->SetInteractable(_nodeModel->Status() == CampaignNodeStatus::Active ||
                                 _nodeModel->Status() == CampaignNodeStatus::Completed);
    _autoWinButton->Offer(_missionModel->GetStarsForDifficulty(MissionDifficulty));
}

void CampaignDetailedMissionNodePopupView::SetStars() {
    const int earned = _missionModel->GetStarsForDifficulty(MissionDifficulty);
    // The seen count has to be read before it is overwritten. With 3 earned and 1 seen, this
    // passes 3 and 1, and the next time 3 and 3.
    Stars->Show(earned, _missionModel->GetStarsSeenByDifficulty(MissionDifficulty));
    _missionModel->SetStarSeenForDifficulty(MissionDifficulty, earned);
}

void CampaignDetailedMissionNodePopupView::SetRewards() {
    const auto rewards = GetCampaignRewards(*_missionModel, MissionDifficulty, *DBService);
    // Without rewards the list simply gets no entries.
    if (!rewards) return;
    for (const auto& reward :
         RootServices::Get<ResourceUtil>()->GetResourceAmountsAndMultipliersForLivingWorldNodeType(
             LivingWorldNodeType::Campaign, *rewards))
        Rewards->AddPotential(reward.Resource, reward.Amount,
                              {.Multiplier = reward.Multiplier, .FirstTime = reward.IsFirstTime});
}

// Drops the listeners and the ticker of this showing before the base resets, so none of them acts
// on the next mission.
void CampaignDetailedMissionNodePopupView::Reset() {
    MissionStartPressed.Clear();
    RefreshWinsPressed.Clear();
    _ticker->Stop();
    BaseDetailedMissionNodePopupView::Reset();
}

}  // namespace Havrel
