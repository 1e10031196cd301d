/*
 * Shows one mission at one difficulty and keeps its wins and refresh price current. Initialize
 * stores the mission and the handlers, fills in what stays fixed, and calls Refresh for the stars
 * and the lock. Refresh in turn starts the ticker for an unlocked mission, and the ticker repeats
 * UpdateAutoWins, which swaps the play buttons for the refresh button when no wins are left. A
 * locked mission shows the lock in place of the buttons and does not tick.
 */
#include "game/features/locator/panels/LocatorPanelCampaignMission.h"

#include <fmt/format.h>

#include "data/CharacterFactionData.h"
#include "data/LivingWorldConfig.h"
#include "data/Mission.h"
#include "data/SpriteDataRef.h"
#include "data/colors/ColorInfos.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/texts/ReadableTimeUtil.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldUtil.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

constexpr int MostStars = 3;

}  // namespace

void LocatorPanelCampaignMission::Build(Builder<LocatorPanelCampaignMission>& ui) {
    using Panel = LocatorPanelCampaignMission;
    const auto head = ui.AsColumn().On(Surface::Card).Gap(Space::Small).Row("Head").Gap(Space::Small);
    ui->_factionIcon = head.Icon({}, IconSize::Small);
    ui->_missionName = head.Heading().Named("Name");
    const auto hard = head.Tag("Hard");
    hard.Number("IDS_LOCATE_HARD_TITLE").FontSize(26);
    ui->_hardTag = hard;
    head.Spacer();
    const auto stars = head.Add<StarTierComponent>();
    stars->SetStarSize(44);
    ui->_stars = stars;

    const auto body = ui.Row("Body");
    const auto facts = body.Column("Facts").Grow().Gap(Space::Tiny);
    ui->_rewards = facts.Add<LocatorRewardPanel>();
    ui->_winsRemainingText = facts.Note().Named("Wins");
    ui->_lockedElement = body.Icon("lock", IconSize::Medium).Named("Locked").Tint(Theme::FaintText);
    const auto buttons = body.Column("Buttons").Width(320).Gap(Space::Tiny);
    ui->_buttonsElement = buttons;
    ui->_autoWinButton = buttons.SecondaryButton("AutoWin", "IDS_LOCATE_AUTOWIN_BTN")
                             .Compact()
                             .OnClick(&Panel::OnPressed, &Actions::AutoWin);
    // The label is wired to _playText because its text, the entry cost, is known only when
    // Initialize gets a mission.
    ui->_playButton =
        buttons.SecondaryButton("Play", ui->_playText).Compact().OnClick(&Panel::OnPressed, &Actions::Battle);
    // The label is wired to _refreshWinsText, which UpdateAutoWins rewrites as the time and the
    // price change.
    ui->_refreshWinsButton = buttons.PositiveButton("RefreshWins", ui->_refreshWinsText)
                                 .Compact()
                                 .OnClick(&Panel::OnPressed, &Actions::RefreshWins);
    ui->_ticker = ui;
}

void LocatorPanelCampaignMission::Initialize(LocatedMission payload, Actions actions) {
    // Stored first, since everything below, Refresh included, reads the mission from _payload.
    _payload = std::move(payload);
    _actions = std::move(actions);
    // The icon is that of the Neutral faction whatever the mission is. It is tinted white if the
    // faction has no colour, and left untouched if the faction has no data.
    if (const auto faction = PseudoEnumConverter::GetData(PseudoEnums::Faction::Neutral,
                                                          *RootServices::Get<IDatabaseService>()))
        _factionIcon->ShowWithImage(SpriteBundledRef(faction->UiIconSprite),
                                    faction->UiColor ? GetOstrelColor(*faction->UiColor) : Color::White());
    _missionName->SetLocalizedText(
        LivingWorldUtil::GetFormattedMissionName(*_payload.Node, *_payload.Mission->Mission()));
    _hardTag->SetActive(_payload.Difficulty == MissionDifficulty::Hard);
    _playText->SetText(
        fmt::format("<style=energy></style>{}", _payload.Mission->GetEntryCost(_payload.Difficulty)));
    // The order is kept from the search, which puts the wanted item first.
    _rewards->SetRewards(_payload.PossibleRewards);
    Refresh();
}

void LocatorPanelCampaignMission::Refresh() {
    // Read again on each refresh, because a win since the last one can have raised the stars.
    const int stars = _payload.Mission->GetStarsForDifficulty(_payload.Difficulty);
    _stars->ShowLocatorStars(stars, MostStars);
    _autoWinButton->Offer(stars);
    const bool isUnlocked = _payload.IsUnlocked();
    _lockedElement->SetActive(!isUnlocked);
    _buttonsElement->SetActive(isUnlocked);
    // The count of wins is hidden with the buttons. UpdateAutoWins does not run for a locked
    // mission, so the text would go stale.
    Activate(_winsRemainingText, isUnlocked);
    // Wins come back, and their price falls, with time.
    isUnlocked ? _ticker->Run(Bind<&LocatorPanelCampaignMission::UpdateAutoWins>(this)) : _ticker->Stop();
}

void LocatorPanelCampaignMission::UpdateAutoWins() const {
    // There is no mission until Initialize has run, and a tick before that has nothing to show.
    if (!_payload.Mission) return;
    const LivingWorldMissionModel& mission = *_payload.Mission;
    const auto config = RootServices::Get<IDatabaseService>()->GetConfig<LivingWorldConfig>();
    const int remaining = mission.GetWinsRemainingForDifficulty(_payload.Difficulty, *config);
    // A limit set on the mission's content wins over the general one: with an override of 3 and a
    // MaxWins of 5, two wins left read "2/3".
    const int limit =
        mission.GetContentForDifficulty(_payload.Difficulty)->WinLimitOverride.value_or(config->MaxWins);
    _winsRemainingText->SetVariable("NumWinsRemaining", fmt::format("{}/{}", remaining, limit));
    _winsRemainingText->SetLocalizationKey("IDS_LOCATE_WINSREM_TITLE");
    // These tests are opposites for a whole number, so either the two play buttons show or the
    // refresh button does. At 1 a win can still be played; at 0 only the refresh is offered.
    Activate(_autoWinButton, remaining > 0);
    _playButton->SetActive(remaining > 0);
    _refreshWinsButton->SetActive(remaining < 1);
    if (remaining > 0) return;

    // Counted from the previous win: a win at 1,000,000 ms with 30 minutes to wait gives 2,800,000
    // ms.
    const std::int64_t refreshTime = mission.GetPreviousWinTimestampForDifficulty(_payload.Difficulty) +
                                     config->WinRefreshMinutes * TimeUtil::MinutesToMsLong;
    // Time and price are worked out anew on every tick, so neither is kept in a field. A mission
    // without a price shows 0.
    _refreshWinsText->SetText(
        fmt::format("<style=btn_title>{}</style><style=diamond></style>{}",
                    ReadableTimeUtil::MilisecondsToReadable(refreshTime - TimeUtil::GetUtcUnixTimestampMs()),
                    GetWinRefreshCost(*AppContext::Binder(), _payload).value_or(0)));
}

}  // namespace Havrel
