/*
 * Builds the tile's object tree and hands its parts to the fields that the setters use. What
 * belongs to the reward itself sits in one area, so that it can be hidden, dimmed and scaled as a
 * whole; the badges, the multiplier and the claimed mark lie beside it. Optional parts start
 * hidden and are switched on by content or by the animator at the end.
 */
#include "game/ui/widgets/rewards/RewardComponent.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void RewardComponent::Build(Builder<RewardComponent>& ui) {
    auto& view = ui.Self();
    view._inspectableItem = ui.Size(Theme::TileSize);
    view._fallbackMultipleRewardIcon = Theme::IconSprite("item chest");

    view._normalShowcaseFx = ui.Rays().Named("Showcase").Cover(70).Hidden();
    view._gearShowcaseFx = ui.Rays(Theme::Info).Named("GearShowcase").Cover(70).Hidden();
    ui.Backdrop(Surface::Tile);
    view._shadowBackground = ui.Backdrop().Named("Shadow").Hidden();
    view._rarityBackground = ui.Backdrop().Named("Rarity").Hidden();

    const auto reward = ui.Area("Reward").Cover();
    view._rewardObject = reward;
    view._rewardIcon = reward.Picture().Named("Icon").Cover(-Space::Small);
    view._characterRewardRoot = reward.Area("Character").Cover(-Space::Tiny).Clipped().Hidden();
    const auto profile = reward.Area("Profile").Cover(-Space::Small).Hidden();
    view._playerPortraitBase = profile;
    view._playerPortraitContainer = profile.Picture().Named("Portrait");
    view._frameContainer = profile.Picture().Named("Frame");
    view._amount = reward.Number()
                       .Named("Amount")
                       .FontSize(36)
                       .ContentX(Align::End)
                       .Pin(Align::Stretch, Align::End, {0, 4});
    // Stretched anchors make this relative to the parent: the text is as wide as the reward less
    // `Space::Medium`.
    view._amount->GetRectTransform()->SetSizeDelta({-Space::Medium, 0});
    view._starTier = reward.Add<StarTierComponent>("Stars").Pin(Align::Center, Align::End, {0, 4}).Hidden();
    view._starTier->SetStarSize(30);

    const auto multiplier =
        ui.Pill("Multiplier").Pad(Space::Tiny, 0).Gap(0).Pin(Align::Center, Align::End, {0, -8}).Hidden();
    view._multiplierObject = multiplier;
    multiplier.Icon("chevron-double-up", 36).Tint(Theme::Good);
    view._multipliedAmount = multiplier.Number().FontSize(34).Tint(Theme::Good);
    view._firstTimeBadge = ui.Icon("shape burst fill=#FFD84F,#F58F14 text=1", IconSize::Small)
                               .Named("FirstTime")
                               .Pin(Align::Start, Align::Start, {-12, 12})
                               .Hidden();
    view._duplicateObject = ui.Icon("shape circle fill=#6F779F,#4B527A icon=content-copy", IconSize::Small)
                                .Named("Duplicate")
                                .Pin(Align::End, Align::Start, {12, 12})
                                .Hidden();

    const auto claimed = ui.Area("Claimed").Cover().Hidden();
    // Hidden on its own within a hidden area: the area follows the claimed state, while the
    // overlay waits for `SetFrame` to give it a sprite.
    view._claimedOverlay = claimed.Backdrop().Named("Overlay").Hidden();
    claimed.Picture("icon check color=#8CF59A,#25A244 border=#0C4F20").Cover(-28);
    // Sliced sprites keep their corners undistorted when the tile gets another size.
    for (const auto* const frame : {&view._shadowBackground, &view._rarityBackground, &view._claimedOverlay})
        (*frame)->GetImage().SetType(ImageType::Sliced);
    const auto flash = ui.Backdrop("light glow").Named("Appear").Cover(60).Hidden();
    view._appearAnimationObject =
        flash.Plays(ClipBuilder("Flash", 0.4f).Alpha(Itself, {1, 0}).Scale(Itself, {0.7f, 1.3f}));

    const auto showcase =
        ClipBuilder("MFXFlashAppear", 0.35f).Scale(reward, {0.3f, 1}, {.Ease = Ease::OutBack});
    // These names are the triggers that `SetClaimed` and `StartShowCaseAnimation` send, so both
    // sides have to change together. The claimed look dims the reward to 35% and turns the check
    // mark on.
    view._animator = ui.Animate(
        Switch("Normal", Look("Claimed").Alpha(reward, {0.35f}).Active(claimed, {true}), showcase));
    // Keeps a claimed tile claimed when it is hidden and shown again.
    view._animator->KeepsStateWhileInactive = true;
}

}  // namespace Havrel
