/*
 * Lays out the management screen in code and keeps the widgets that change later in the view's
 * fields. Build runs the base view's build, looks up two named containers and adds the sections to
 * them in order; the header, the tech row and the footer each have a helper that fills the
 * container it is handed. No model is read here, so names, icons and numbers still have to be set
 * before the screen tells of a particular stronghold.
 */
#include "game/features/strongholds/StrongholdManagementView.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void StrongholdManagementView::Build(Builder<StrongholdManagementView>& ui) {
    // The base build has to come first: both Find calls below look for children by name, and
    // nothing in this method creates them.
    ui.BuildBase<ManagementView>();
    const auto content = ui.Find("Parts");
    // It lies under Content rather than Parts and starts hidden, so it takes no taps until
    // something shows it.
    ui->_recruitSequenceButton = ui.Find("Content")
                                     .TouchArea("EndRecruitment")
                                     .OnClick(&StrongholdManagementView::RecruitSequenceButtonPressedAction)
                                     .Hidden();

    ui->BuildHeader(content.Row("Header").Pad(Space::Large, Space::Small));
    const auto stage = content.Overlay("Stage").Grow();
    ui->TechSlots = stage.Add<EquipmentSlots>("Slots").AlignX(Align::Stretch);
    BuildArrows(stage);
    ui->BuildTechRow(content.Row("Tech").Height(Theme::ButtonHeight).Gap(Space::Medium));
    const auto footer = content.Row("Footer")
                            .On(Surface::Panel)
                            .Height(380)
                            .Gap(Space::Medium)
                            .ContentX(Align::Stretch)
                            .ContentY(Align::Stretch);
    ui->BuildFooter(footer);
    // Added after BuildFooter, so the train panel comes third in the footer row, behind the shards
    // and the level.
    ui->TrainMenuPanel = footer.Add<StrongholdTrainPanel>("TrainMenu");
    ui->TechMenuPanel = content.Add<TechPanel>("TechMenu");
}

void StrongholdManagementView::BuildHeader(const Builder<RectTransform>& header) {
    constexpr float EmblemSize = 120;
    _factionColor = header.Backdrop("panel fill=#B0B0B0,#404040 radius=30 gloss=0.25 shadow=12");
    _factionIcon = header.Icon({}, EmblemSize).Named("Faction");
    const auto names = header.Column().Grow().Gap(0).Centered();
    _strongholdName = names.Title().Named("Name").Tint(Theme::Text);
    _locationName = names.Text().Named("Location").FontSize(32);
    const auto stars = names.Add<StarTierComponent>("Stars");
    stars->SetStarSize(52);
    _starTiers = stars;
    _evolveAnimation = stars.Add<StarEvolvedMfx>("Evolved");
    // An empty area as wide as the emblem balances it: with 120 on either side, the growing column
    // of names stays in the middle of the header.
    header.Area("Balance").Size(EmblemSize);
}

void StrongholdManagementView::BuildTechRow(const Builder<RectTransform>& row) {
    // The tier tile and the power card are both 230 wide, and the button between them grows, so it
    // takes the rest of the row and stays centred.
    const auto tier = row.Row("Tier").On(Surface::Tile).Size(230, 104).Gap(Space::Tiny).Centered();
    _techTierBadge = tier;
    _techTierLabel = tier.Number().Named("Caption");
    _techTier = tier.Number().Named("Number").FontSize(52);
    _tierUpButton = row.Overlay()
                        .Grow()
                        .PrimaryButton("Middle", _tierUpText)
                        .Compact()
                        .OnClick(&StrongholdManagementView::OnGoUpTechTierButtonPressedAction);
    const auto power =
        row.Row("Power").On(Surface::Card).Size(230, 104).Pad(Space::Medium, 0).Gap(Space::Tiny).Centered();
    power.Icon("bolt", IconSize::Small).Tint(Theme::Accent);
    _powerRating = power.Number().FontSize(46);
}

void StrongholdManagementView::BuildFooter(const Builder<RectTransform>& footer) {
    const auto stars = footer.Well("Shards").Gap(Space::Large).ContentY(Align::Center);
    const auto progress = stars.Row().Height(IconSize::Medium);
    _shardImage = progress.Icon();
    _tierProgress = progress.Add<NumericProgressBarComponent>("Progress").Grow();
    _findEvolveButton = stars.SecondaryButton("Evolve", _findEvolveButtonText)
                            .Compact()
                            .OnClick(&StrongholdManagementView::OnEvolveFindButtonPressedAction);

    const auto level = footer.Well("Level").Gap(Space::Large).ContentY(Align::Center);
    _levelSection = level;
    const auto title = level.Row().Centered().Height(IconSize::Medium);
    title.Heading("IDS_MGMT_LEVEL_TITLE");
    _level = title.Number().Named("Number").FontSize(60);
    _levelUpButton = level.PositiveButton("LevelUp", "IDS_PVP_SH_LEVELUP_BTN")
                         .Compact()
                         .OnClick(&StrongholdManagementView::OnLevelUpMenuButtonPressedAction);
}

}  // namespace Havrel
