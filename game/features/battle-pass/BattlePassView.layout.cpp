/*
 * Builds the widgets of the battle pass screen and ties them to the members of the view. Header,
 * tiers and footer share the screen column, while the premium section and the celebration are
 * covers that start hidden. Texts without a key are filled in later by the SetUp methods. At the
 * end, the layout states decide when footer and celebration are visible.
 */
#include "game/features/battle-pass/BattlePassView.h"

#include <optional>

#include "engine/animation/ClipBuilder.h"
#include "game/ui/missions/events/EventBanner.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void BattlePassView::Build(Builder<BattlePassView>& ui) {
    const auto screen = ui.Screen();

    const auto header = screen.Add<EventBanner>("Header").Height(440);
    ui->_seasonBackground = header.Find("Picture").With<CdnImage>();
    ui->_seasonNumberText = header.Find("Tag");
    ui->_battlePassName = header.Find("Title").FontSize(68);
    ui->_timer = header.Find("Timer");
    // The banner brings a description of its own, which this screen does not fill.
    header.Find("Description").Hidden();
    const auto texts = header.Find("Texts");
    const auto badge = texts.Tag("PremiumBadge").AlignX(Align::Start);
    badge.Number("IDS_BP_ACTIVE_TITLE").FontSize(28);
    badge.Rectangle().SetSiblingIndex(2);
    ui->_premiumBadge = badge;
    // Whether it shows is decided in SetUpHeader, by the feature for quests.
    ui->_questButton = texts.SecondaryButton("Quests", "IDS_BP_QUESTS_BTN")
                           .Compact()
                           .AlignX(Align::Start)
                           .OnClick(&BattlePassView::OnQuestPressed);
    header.IconButton("Info", "information-variant")
        .Pin(Align::End, Align::Start, {-Space::Small, -Space::Small})
        .OnClick(&BattlePassView::OnInfoPressed);

    const auto spotlight = header.Column("Spotlight")
                               .On(Surface::Well)
                               .Gap(Space::None)
                               .Pad(Space::Tiny)
                               .Size(360, 130)
                               .Centered();
    // The whole box is the button, so a press on the name or the stars counts as well.
    spotlight.Pin(Align::End, Align::End, {-Space::Medium, Space::Small})
        .OnClick(&BattlePassView::OnSpotlightPressed);
    ui->_spotlight = spotlight;
    ui->_characterSpotlightNameText = spotlight.Number().Named("Name").FontSize(34);
    ui->_spotlightStars = spotlight.Add<StarTierComponent>();
    ui->_spotlightStars->SetStarSize(30);
    const auto unlock = spotlight.Row("Unlock").Gap(Space::Tiny);
    unlock.Note("IDS_BP_SPOTLIGHT_TIER_TITLE");
    ui->_spotlightUnlockSection = unlock;
    ui->_spotlightUnlockTierText = unlock.Note().Named("Tier").Tint(Theme::Accent);

    ui->_tiersPanel = screen.Add<BattlePassTiersPanel>("Tiers").Grow();

    const auto footer = screen.Column("Footer");
    const auto teaser = footer.Row("Teaser").On(Surface::Highlight).Gap(Space::Medium);
    teaser.Icon("item ticket", 120);
    const auto perks = teaser.Column().Grow().Gap(Space::None);
    ui->_footerPremiumValueMultiplier = perks.Heading().FontSize(38).Tint(Theme::Accent);
    ui->_premiumPerkDescription = perks.Text().FontSize(30);
    teaser.PrimaryButton("GetPass", "IDS_BP_GET_PASS_BTN")
        .Compact()
        .OnClick(&BattlePassView::OnOpenPremiumButtonPressed);
    // Only the teaser is hidden after a premium purchase. The footer around it is switched by the
    // layout states.
    ui->_premiumPassSection = teaser;
    // An empty strip that keeps the footer clear of the bottom bar. It is lower than the bar by
    // Space::Large.
    screen.Area("BottomBar").Height(Theme::BottomBarHeight - Space::Large);

    // Stays hidden until PremiumPurchaseSection is shown by a press on GetPass.
    const auto section = ui.Area("PremiumSection").Cover().With<PremiumPurchaseSection>().Hidden();
    section.Find("Close").OnClick(&BattlePassView::OnClosePremiumSectionPressed);
    ui->_premiumPurchaseSection = section;

    const auto celebration = ui.Overlay("Celebration").Cover().Hidden();
    celebration.Rays().Size(1100);
    const auto ticket = celebration.Icon("item ticket", 420);

    // Each still look also switches the celebration off, so whichever state comes after
    // PremiumAnim clears the overlay. Only the trial goes without the footer, and thus without the
    // offer.
    const auto still = [&](const char* name, bool hasFooter) {
        return Look(name).Active(footer, {hasFooter}).Active(celebration, {false});
    };
    ui->_layoutStateController.Player = ui;
    // The last entry of a state names its successor, and nullopt means that it stays. In
    // PremiumAnim the ticket grows from nothing to 1.2 times its size, settles at 1 and shrinks
    // away; then OnAnimationEnd plays Premium, which hides the overlay.
    ui->_layoutStateController.ClipStates = {
        {BattlePassViewState::Trial, still("Trial", false), std::nullopt},
        {BattlePassViewState::Normal, still("Normal", true), std::nullopt},
        {BattlePassViewState::Premium, still("Premium", true), std::nullopt},
        {BattlePassViewState::PremiumAnim,
         ClipBuilder("PremiumAnim", 1.2f)
             .Active(celebration, {true})
             .Scale(ticket, {0, 1.2f, 1, 1, 0})
             .Then(&BattlePassView::OnAnimationEnd),
         BattlePassViewState::Premium}};
}

}  // namespace Havrel
