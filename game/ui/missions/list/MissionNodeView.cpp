/*
 * Builds the entry of one mission in a row, and sets its picture and its look from the mission's
 * model. Build wires the widgets and their three looks once. SetUp then stores the mission,
 * difficulty and index, lets the virtual SetUpImage choose the picture, and ends by firing one
 * trigger. The image, chest and multiplier steps read the stored mission or difficulty, so they
 * depend on SetUp having run.
 */
#include "game/ui/missions/list/MissionNodeView.h"

#include "client-kit/assets/BundledReference.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldNodeIconType.h"
#include "data/Mission.h"
#include "data/MissionData.h"
#include "data/SpriteDataRef.h"
#include "data/database/IDatabaseService.h"
#include "engine/animation/ShortForms.h"
#include "game/services/economy/rewards/ResourceUtil.h"
#include "game/ui/missions/rewards/GetCampaignRewards.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldUtil.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/collections/Empty.h"

namespace Havrel {

void MissionNodeView::Build(Builder<MissionNodeView>& ui) {
    ui.AsColumn().Width(Width).Gap(Space::Tiny).OnClick(&MissionNodeView::OnMissionTapped);
    const auto disc = ui.Overlay("Disc").Size(160).AlignX(Align::Center);
    // The link is as wide as the space between the discs of two touching columns: 240 - 160 = 80,
    // with 40 from each side. It is shifted by the same 80 so that it leaves the disc towards the
    // next entry.
    ui->Segment = disc.Area("Segment")
                      .On(Surface::Well)
                      .Size(Width - 160, 20)
                      .Pin(Align::End, Align::Center, {Width - 160, 0});
    ui->_selectedAnim = disc.Effect("Selected");
    const auto plate = disc.Icon("shape circle fill=#3A4690,#232A5C border=#FFE9A8,#D9932B", 160);
    const auto reward = disc.Icon({}, 108);
    ui->RewardImage = reward;
    const auto lock =
        disc.Icon("icon lock border=#0A0D20", IconSize::Small).Pin(Align::End, Align::End).Hidden();
    const auto check = disc.Icon("shape circle fill=#6BE585,#2FA34F icon=check", IconSize::Small)
                           .Pin(Align::End, Align::End)
                           .Hidden();
    ui->_rewardMultiplierIndicator = disc.Icon("shape burst fill=#FF8A5E,#D62F3C icon=arrow-up-bold", 64)
                                         .Pin(Align::Start, Align::Start)
                                         .Hidden();
    // Active is the plain look, with nothing changed. Locked dims the plate, fades the reward to
    // 0.45 and shows the lock, while Claimed fades it to 0.7 and shows the check.
    ui->StateMachine = ui.Animate(
        Switch(ActiveTrigger,
               Look(LockedTrigger).Tint(plate, {Theme::Dimmed}).Alpha(reward, {0.45f}).Active(lock, {true}),
               Look(ClaimedTrigger).Alpha(reward, {0.7f}).Active(check, {true})));
}

void MissionNodeView::SetIsSelected(bool isSelected) const { Activate(_selectedAnim, isSelected); }

void MissionNodeView::SetUp(const IDatabaseService& database, const LivingWorldConfig& config,
                            Ref<LivingWorldMissionModel> mission, MissionDifficulty difficulty,
                            bool isLastNode, bool isActiveNode, int missionIndex) {
    MissionModel = std::move(mission);
    Difficulty = difficulty;
    MissionIndex = missionIndex;
    // This is a virtual call that reads MissionModel, and Difficulty as well, so both must be
    // stored before it.
    SetUpImage(database, config);
    Activate(Segment, !isLastNode);
    // Being active wins over being completed, so a completed mission that is active shows no
    // check. An entry that is neither active nor completed looks locked.
    if (isActiveNode) return SetActive();
    StateMachine->SetTrigger(MissionModel->IsCompleted(difficulty) ? ClaimedTrigger : LockedTrigger);
}

void MissionNodeView::SetUpImage(const IDatabaseService& database, const LivingWorldConfig& config) {
    const auto& mission = *MissionModel->Mission();
    // An absent icon type counts the same as None.
    if (mission.MissionRewardIconType.value_or(LivingWorldNodeIconType::None) !=
        LivingWorldNodeIconType::None) {
        const auto icon = LivingWorldUtil::TryGetSpriteForNodeIconType(
            database, config, mission.MissionRewardIconType, mission.MissionRewardIconDataReference,
            OrEmpty(mission.FriendlyName));
        // A named icon may still have no sprite, or an empty one. It then falls through to the
        // chest.
        if (icon && *icon) return RewardImage->ShowWithImage(SpriteBundledRef(*icon));
    }
    ShowRewardBox(MissionModel->IsCompleted(Difficulty));
}

void MissionNodeView::ShowRewardBox(bool isOpened) const {
    RewardImage->ShowWithImage(Theme::IconSprite(isOpened ? "item chest color=#7C86B8" : "item chest"));
}

void MissionNodeView::SetUpRewardMultiplierIndicator(const IDatabaseService& database,
                                                     LivingWorldNodeType nodeType) const {
    // This reads MissionModel and Difficulty, so it belongs after SetUp.
    if (const auto rewards = GetCampaignRewards(*MissionModel, Difficulty, database))
        Activate(_rewardMultiplierIndicator,
                 RootServices::Get<ResourceUtil>()->HasAnyRewardWithMultiplierEvent(nodeType, *rewards));
}

}  // namespace Havrel
