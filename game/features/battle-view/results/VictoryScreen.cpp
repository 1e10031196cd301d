/*
 * Shows a victory in two routines that run side by side: ShowStars lights the stars, and
 * DoShowRewards reveals the tiles that Init has prepared. EarnedBy first turns the different kinds
 * of response into one Earned, from which Init decides what to show. The "Entry" clip runs along
 * with them, and two flags make sure that AnimationDoneAction waits for both the clip and the
 * rewards. The buttons start off and are released by whichever of these ends first, unless the
 * tutorial holds them.
 */
#include "game/features/battle-view/results/VictoryScreen.h"

#include "data/ChallengeEventState.h"
#include "data/CharacterShardResource.h"
#include "data/FtueBattleEndResponse.h"
#include "data/GameObjectDataRef.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/LivingWorldBattleEndResponse.h"
#include "data/MissionEventBattleEndResponse.h"
#include "data/MissionState.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/IDatabaseService.h"
#include "engine/objects/Instantiate.h"
#include "game/features/battle-view/hud/HudLayout.h"
#include "game/features/battle-view/hud/HudSound.h"
#include "game/features/battle-view/results/CanBeWonAgain.h"
#include "game/features/battle-view/results/RepeatLabel.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "models/battle/BattleModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

namespace {

// The waits put three stars at 0.35, 0.70 and 1.05 seconds, before the first tile at 1.5. Nothing
// but these numbers keeps that order, as neither routine waits for the other.
constexpr float SecondsAStar = 0.35f;
constexpr float DelayRewardsAppear = 1.5f;
constexpr float DelayBetweenRewards = 0.25f;
constexpr float VictorySeconds = 2;

struct Earned {
    std::optional<int> Stars;  // none where there are none to win
    bool IsReplayable = true;
    LivingWorldNodeType NodeType{};
    OrderedDictionary<std::string, std::int64_t> FirstTime{};
};

// No value hides the row of stars, while 0 shows it with none lit. A challenge whose mission index
// lies outside the list counts as 0.
std::optional<int> StarsOf(const MissionEventBattleEndResponse& response) {
    if (response.EventType != MissionEventType::ChallengeEvent || !response.NewChallengeEventState)
        return std::nullopt;
    const auto& missions = response.NewChallengeEventState->MissionStates;
    const bool isKnown = response.MissionIndex >= 0 && response.MissionIndex < std::ssize(missions);
    return isKnown ? missions[static_cast<std::size_t>(response.MissionIndex)]->StarsEarned : 0;
}

// Only a campaign node has stars in the living world; without matching details there are no stars
// and no replay. A mission event names no first-time rewards, so its gains all count as ordinary
// ones. The FTUE battle gives full stars and can't be replayed.
std::optional<Earned> EarnedBy(const BattleEndResponse* response, const BattleDetailsBase* details) {
    if (const auto* const world = RecordCast<LivingWorldBattleEndResponse>(response)) {
        const auto* const node = RecordCast<LivingWorldBattleDetails>(details);
        const LivingWorldNodeType type = node ? node->NodeType : LivingWorldNodeType::Invalid;
        return Earned{type == LivingWorldNodeType::Campaign ? std::optional(world->NumStars) : std::nullopt,
                      node && CanBeWonAgain(*node), type, OrEmpty(world->FirstTimeRewardResources)};
    }
    if (const auto* const event = RecordCast<MissionEventBattleEndResponse>(response))
        return Earned{StarsOf(*event), CanBeWonAgain(*event)};
    if (const auto* const first = RecordCast<FtueBattleEndResponse>(response))
        return Earned{VictoryScreen::MostStars, false, {}, OrEmpty(first->FirstTimeRewardResources)};
    return std::nullopt;
}

// Null unless the resource is a shard of a character that the roster knows and that has not been
// recruited yet.
RosterModel::Character UnrecruitedOwnerOf(const ResourceData* resource) {
    const auto* const shard = RecordCast<CharacterShardResource>(resource);
    const auto roster = RootServices::TryGet<RosterModel>();
    const auto owner = shard && roster ? roster->GetCharacter(shard->Character.Uid) : nullptr;
    return owner && !owner->IsRecruited() ? owner : nullptr;
}

}  // namespace

void VictoryScreen::Build(Builder<VictoryScreen>& ui) {
    const auto page = HudLayout::ResultPage(ui, Theme::Accent);
    const auto crest = page.Overlay("Crest").Height(620);
    crest.Rays().Size(1100).Pin(Align::Center, Align::Center);
    const auto heading = crest.Column("Heading").Gap(Space::Medium);
    heading.Display("IDS_BATTLE_WIN_TITLE").FontSize(150).Plays(Pop(0.4f));

    const auto stars = heading.Row("Stars").Centered().Gap(Space::Small);
    ui->_starsObject = stars;
    // Each socket holds a dimmed star that stays visible and a hidden one on top, which ShowStars
    // activates. The middle one is larger.
    for (int i = 0; i < MostStars; ++i) {
        const float size = i == 1 ? 280 : 220;
        const auto socket = stars.Overlay("Socket");
        socket.Icon("item star", size).Tint(Theme::Dimmed);
        const auto star = socket.Icon("item star", size).Named("Star").Hidden();
        ui->_stars.push_back(star.Plays(ClipBuilder("In", 0.35f)
                                            .Scale(star, {2.4f, 1}, {.Ease = Ease::OutBack})
                                            .Alpha(star, {0, 1}, {.To = 0.15f})));
    }
    ui->_description = page.Paragraph().Named("Tip").Centered();

    const auto rewards = page.Panel("Rewards");
    rewards.Heading("IDS_BATTLE_WIN_REWARDS_TITLE").ContentX(Align::Center);
    ui->_rewardsGrid = rewards.Flow("Tiles");
    page.Spacer();

    const auto buttons = page.Row().ContentX(Align::Stretch);
    // The button gets a text field instead of a key, because Init writes a label with the price of
    // the battle into it.
    ui->_replayBtn =
        buttons.SecondaryButton("Replay", ui->_replayButtonText).OnClick(&VictoryScreen::ReplayButtonPressed);
    const auto onward = buttons.PrimaryButton("Continue", "IDS_BATTLE_CONTINUE_BTN");
    ui->_continueBtn = onward.OnClick(&VictoryScreen::ContinueButtonPressed);
    onward.With<TutorialButton>()->TutorialButtonID = "VictoryContinue";
    ui.Plays(ClipBuilder("Entry", VictorySeconds).Then(&VictoryScreen::OnAnimationDone));
}

void VictoryScreen::Init(const BattleModel& battle, const BattleEndResponse* response,
                         Ref<TutorialModel> tutorial, const Multiplier& multiplier) {
    _tutorialModel = std::move(tutorial);
    _hasEntered = _isShowingRewards = false;
    _replayBtn->SetInteractable(false);
    _continueBtn->SetInteractable(false);
    GetGameObject()->SetActive(true);

    const auto earned = EarnedBy(response, battle.BattleDetails.get());
    Activate(_starsObject, earned && earned->Stars);
    Activate(_replayBtn, earned && earned->IsReplayable);
    if (!earned) return;

    _replayButtonText->SetLocalizedText(GetRepeatLabel("IDS_BATTLE_WIN_REPLAY_BTN", battle));
    // A mission event can be left or replayed at once, without waiting for the clip or asking the
    // tutorial.
    if (RecordCast<MissionEventBattleEndResponse>(response)) SetButtonsInteractable();
    // The clamp keeps the count within the stars that Build has made, and a missing count lights
    // none.
    StartCoroutine(ShowStars(std::clamp(earned->Stars.value_or(0), 0, MostStars)));

    const auto add = [&](std::string_view uid, std::int64_t amount, bool isFirstTime) {
        // An empty function can't be called, so it counts as a multiplier of 1.
        const int times = multiplier ? multiplier(earned->NodeType, uid, isFirstTime) : 1;
        AddReward(*battle.DatabaseService, uid, amount, {.Multiplier = times, .FirstTime = isFirstTime});
    };
    for (const auto& [uid, amount] : earned->FirstTime)
        add(uid, amount, true);
    // The delta includes the first-time part, which already has its own tile. With 150 in all and
    // 100 for the first time, this adds a second tile of 50; with 100 in all it adds none. The
    // response can't be null here, since EarnedBy has recognized its kind.
    for (const auto& [uid, amount] : OrEmpty(response->DeltaResources)) {
        if (const std::int64_t first = earned->FirstTime.TryGet(uid).value_or(0); amount > first)
            add(uid, amount - first, false);
    }
    // Set before the routine starts, because the routine clears it at its end.
    _isShowingRewards = true;
    StartCoroutine(DoShowRewards());
}

void VictoryScreen::AddReward(const IDatabaseService& database, std::string_view uid, std::int64_t amount,
                              RewardMarks marks) {
    // A resource that the database doesn't know gets no tile.
    const auto resource = database.Get<ResourceData>(uid);
    if (!resource) return;
    RewardComponent* const tile = Instantiate(TemplateOf<RewardComponent>(), _rewardsGrid.Get());
    RewardUtil::SetupRewardComponent(*tile, resource, amount, database, marks);
    // For a character still to be recruited, the portrait and rarity are set over the usual look
    // of the resource.
    if (const auto owner = UnrecruitedOwnerOf(resource.get()))
        tile->SetCharacter(owner->Data()->TightPortrait(), amount, owner->Data()->Rarity(), marks);
    // The tile stays hidden and can't be pressed until DoShowRewards gets to it.
    tile->ShowRewardObject(false);
    tile->SetInteractable(false);
    _rewardComponents.emplace_back(tile);
}

Routine VictoryScreen::ShowStars(int count) {
    _description->SetLocalizationKey(count == 1 || count == 2 ? "IDS_BATTLE_WIN_TIP_2_DESC"
                                                              : "IDS_BATTLE_WIN_TIP_1_DESC");
    for (const auto& star : _stars | std::views::take(count)) {
        co_yield WaitForSeconds(SecondsAStar);
        star->SetActive(true);
        PlayHudSound(Sound::StarAdded);
    }
}

Routine VictoryScreen::DoShowRewards() {
    co_yield WaitForSeconds(DelayRewardsAppear);
    for (const auto& tile : _rewardComponents) {
        co_yield tile->PlayAppearAnimation(0);
        co_yield WaitForSeconds(DelayBetweenRewards);
    }
    // Tiles can be pressed only once all have appeared, and not at all during the main FTUE.
    for (const auto& tile : _rewardComponents)
        tile->SetInteractable(!IsInMainFtue());
    ReleaseButtons();
    // Cleared before the check, so that a clip that ends later finds the rewards done and raises
    // the event itself. With no tiles this is reached after 1.5 seconds, ahead of the clip's 2.
    _isShowingRewards = false;
    if (_hasEntered) AnimationDoneAction();
}

bool VictoryScreen::IsInMainFtue() const {
    return _tutorialModel && _tutorialModel->IsInTutorial(StaticDataUids::Tutorial::FtueMain);
}

void VictoryScreen::ReleaseButtons() const {
    // The model is read only when IsInMainFtue holds, which already means that it isn't null.
    // Buttons stay off only while the main FTUE is in its tutorial view.
    if (!IsInMainFtue() || !_tutorialModel->IsInTutorialView()) SetButtonsInteractable();
}

void VictoryScreen::SetButtonsInteractable() const {
    _replayBtn->SetInteractable(true);
    _continueBtn->SetInteractable(true);
}

// The buttons are released here even if tiles are still appearing, so a long list of rewards
// doesn't hold the player back. The event waits for DoShowRewards in that case.
void VictoryScreen::OnAnimationDone() {
    ReleaseButtons();
    _hasEntered = true;
    if (!_isShowingRewards) AnimationDoneAction();
}

}  // namespace Havrel
