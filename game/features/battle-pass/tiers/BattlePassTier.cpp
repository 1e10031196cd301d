/*
 * Turns the standing of one tier into a row of the track. BattlePassTierEntry works out all flags
 * and the share of the line once, and Initialize copies them into the texts, the reward tile and
 * two animators. One animator sits on the row and has a layer for each flag, the other sits on the
 * badge and handles its light and the unlock effect. Initialize must run before a press can be
 * handled, as it stores the index and the actions. Rows are used again for other tiers, so it sets
 * every part anew.
 */
#include "game/features/battle-pass/tiers/BattlePassTier.h"

#include <fmt/format.h>
#include <string>

#include "data/EquipableItemResource.h"
#include "data/ResourceData.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/animation/ControllerBuilder.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/rewards/RewardComponent.h"
#include "runtime-kit/extensions/AnimatorExtensions.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

/// A layer of its own, on which that flag shows the look.
void AddFlag(ControllerBuilder& controller, const std::string& flag, ClipBuilder look) {
    // With a layer for each flag the looks combine freely: a row can be claimed and last at once
    // without a state for every mix.
    controller.Layer(flag).State(Look("Off")).State(look.Named("On"));
    controller.Go("Off", "On", {When::True(flag)}).Go("On", "Off", {When::False(flag)});
}

}  // namespace

// The members are set in the order of their declaration, and later ones read earlier ones:
// ClaimableButPremium needs IsClaimed, and CanBeInspected needs ClaimableButPremium. Keep that
// order in the struct. The standing must have a season. Without skip costs no tier can be
// inspected. For the share, take progress.Tier as 3: rows 0 and 1 have a full line, row 2 shows
// the progress towards row 3, and the rows from 3 on are empty.
BattlePassTierEntry::BattlePassTierEntry(const BattlePassStanding& standing, const TierProgress& progress,
                                         int index)
    : TierIndex(index),
      Prize(OrEmpty(standing.Tier(index).Reward)),
      IsClaimed(standing.IsTierClaimed(index)),
      IsClaimable(standing.IsTierClaimable(index)),
      IsPremium(!standing.Tier(index).IsFree && !standing.IsPassActivated()),
      ClaimableButPremium(!standing.IsPassActivated() && !IsClaimed && standing.IsTierReached(index)),
      CanBeInspected(!standing.Season->SkipTierCostList.empty() &&
                     (standing.TiersToSkip(index) > 0 || ClaimableButPremium)),
      IsLast(index == standing.TierCount() - 1),
      Share(index + 1 == progress.Tier  ? progress.Share()
            : index + 1 < progress.Tier ? 1
                                        : 0) {}

void BattlePassTier::Build(Builder<BattlePassTier>& ui) {
    constexpr float BadgeSize = 104;
    ui.AsRow().Height(Height).Gap(Space::None).ContentY(Align::Stretch);
    // Leaves 250 - 104 / 2 = 198 on the left, which puts the middle of the badge at LineX.
    ui.Area("Indicator").Width(LineX - BadgeSize / 2);

    const auto stop = ui.Overlay("Stop").Width(BadgeSize);
    // The distance between the middles of two rows is the height plus the gap. Less one badge,
    // that is the length from the lower edge of this badge to the upper edge of the next, and half
    // the distance down is its middle. The gap must match the one of the list in the panel.
    const auto line = stop.Backdrop(Surface::Well)
                          .Named("Line")
                          .Size(22, Height + Space::Small - BadgeSize)
                          .Pin(Align::Center, Align::Center, {0, -(Height + Space::Small) / 2});
    const auto fill = line.Backdrop("panel fill=#FFD35C radius=0").Named("Fill").Cover(-3);
    // Only a filled image heeds the fill amount that SetProgress sets.
    fill->SetType(ImageType::Filled);
    fill->SetFillMethod(FillMethod::Downwards);
    ui->_tierProgress = fill;

    const auto badge = stop.Overlay("Badge").Size(BadgeSize);
    const auto burst =
        badge.Icon("light burst", 260).Tint(Theme::Accent).Pin(Align::Center, Align::Center).Hidden();
    badge.Icon("shape hexagon fill=#4A5280,#2A3060", BadgeSize);
    const auto lit = badge.Icon("shape hexagon fill=#FFD35C,#E08A1E", BadgeSize).Named("Lit").Hidden();
    ui->_tierNumber = badge.Number().Named("Tier").FontSize(42).Centered();
    // The flag switches between dark and lit without the effect. The clip is started by name,
    // scales the burst up while it fades, and ends in the lit state.
    ui->_mfxAnimator = badge.Animate(SwitchBy("TierUnlocked", Look("Dark"), Look("Lit").Active(lit, {true}))
                                         .On("Unlock",
                                             ClipBuilder("Unlock", 0.4f)
                                                 .Active(lit, {true})
                                                 .Active(burst, {true})
                                                 .Scale(burst, {0.2f, 1})
                                                 .Alpha(burst, {1, 0}),
                                             "Lit"));

    ui.Area("Gap").Width(Space::Medium);
    const auto card =
        ui.Row("Card").On(Surface::Card).Grow().Pad(Space::Medium, Space::Small).Gap(Space::Medium);
    const auto highlight = card.Backdrop(Surface::Highlight).Hidden();
    const auto reward = card.Row("Reward");
    ui->_reward = reward.With<RewardTiles>();
    const auto texts = card.Column().Grow().Gap(Space::Tiny);
    const auto name = texts.Text().Named("Name");
    ui->_rewardName = name;
    const auto premium = texts.Row("Premium").Gap(Space::Tiny).Hidden();
    const auto lock = premium.Icon("lock", IconSize::Tiny).Tint(Theme::FaintText);
    premium.Note("IDS_BP_NEEDS_PASS_TITLE").Tint(Theme::Accent);
    const auto claim = card.PositiveButton("Claim", "IDS_BP_CLAIM_BTN")
                           .Compact()
                           .Hidden()
                           .OnClick(&BattlePassTier::OnClaimButtonPressed);

    ControllerBuilder flags;
    flags.State(Look("Rest"));
    AddFlag(flags, "Locked", Look("").Alpha(reward, {0.75f}));
    AddFlag(flags, "Claimable", Look("").Active(claim, {true}).Active(highlight, {true}));
    AddFlag(flags, "Claimed", Look("").Alpha(name, {0.4f}));
    AddFlag(flags, "Premium", Look("").Active(premium, {true}));
    AddFlag(flags, "PremiumLocked", Look("").Tint(lock, {Theme::Accent}));
    AddFlag(flags, "isLast", Look("").Active(line, {false}));
    ui->_animator = ui.Animate(flags);
    // A row or screen that is switched off and on again keeps its look this way, without another
    // Initialize.
    ui->_animator->KeepsStateWhileInactive = ui->_mfxAnimator->KeepsStateWhileInactive = true;
}

void BattlePassTier::Initialize(const BattlePassTierEntry& entry, TierActions actions) {
    _tierIndex = entry.TierIndex;
    _actions = std::move(actions);
    SetName(fmt::format("Tier{}", entry.TierIndex + 1));
    // Indices count from 0, the shown numbers from 1: index 0 reads 1 and is named Tier1.
    _tierNumber->SetText(entry.TierIndex + 1);
    ShowReward(entry);
    SetProgress(entry.Share);

    // Locked means neither claimable nor claimed, which includes a reached tier that only lacks
    // the pass. Such a row is dimmed, yet its badge below is lit.
    const bool isLocked = !entry.IsClaimable && !entry.IsClaimed;
    _animator->SetBool("Locked", isLocked);
    _animator->SetBool("Claimable", entry.IsClaimable);
    _animator->SetBool("Claimed", entry.IsClaimed);
    _animator->SetBool("Premium", entry.IsPremium);
    _animator->SetBool("PremiumLocked", entry.ClaimableButPremium);
    _animator->SetBool("isLast", entry.IsLast);
    _mfxAnimator->SetBool("TierUnlocked", !isLocked || entry.ClaimableButPremium);
}

void BattlePassTier::ShowReward(const BattlePassTierEntry& entry) {
    // A row that is used again still holds the tile of its former tier.
    _reward->Clear();
    const auto resource = entry.Prize.Resource.GetData(*RootServices::Get<IDatabaseService>());
    // Without a resource the name is emptied too, or the former tier's would stay.
    _rewardName->SetText(resource ? LocalizationUtil::Localize(OrEmpty(resource->LocalizationKey)) : "");
    if (!resource) return;

    RewardComponent& tile = _reward->AddPotential(resource, entry.Prize.Amount, {.Claimed = entry.IsClaimed});
    tile.SetShowcaseFx(RecordCast<EquipableItemResource>(resource) != nullptr);
    // Claiming comes before inspecting, so a press on a claimable reward does the same as the
    // button. If neither applies, no press is set here.
    if (entry.IsClaimable) {
        tile.SetInspectableResource(resource, {this, [this](const std::string&) { OnClaimButtonPressed(); }});
    } else if (entry.CanBeInspected) {
        // The tile's place goes along with the tier's index, so the receiver knows which reward
        // was pressed.
        const Ref<RectTransform> place = tile.GetRectTransform();
        tile.SetInspectableResource(
            resource, {this, [this, place](const std::string&) { _actions.Inspect(_tierIndex, place); }});
    }
}

Routine BattlePassTier::PlayUnlockTierAnim() {
    // The flag is set before the clip plays, so the badge stays lit once the clip has ended.
    _mfxAnimator->SetBool("TierUnlocked", true);
    _mfxAnimator->Play("Unlock");
    // A row that leaves the view meanwhile goes on in the pool, where it stays active.
    co_yield WaitForStateEnd(_mfxAnimator, "Unlock");
}

}  // namespace Havrel
