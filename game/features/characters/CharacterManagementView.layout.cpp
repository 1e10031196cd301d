/*
 * Builds the widget tree of the character screen and wires it to the view's members and events.
 * Build lays out the base first and then the header, stage, gear row, footer and menus, with a
 * helper for each of the larger rows. Parts that exclude one another are all created here, and the
 * drawing code later switches them on and off. Presses are bound to the view's events, so no game
 * logic runs in this code.
 */
#include "game/features/characters/CharacterManagementView.h"

#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/InteractiveButton.h"
#include "game/ui/widgets/input/TutorialButton.h"

namespace Havrel {

void CharacterManagementView::Build(Builder<CharacterManagementView>& ui) {
    ui.BuildBase<ManagementView>();
    // This node is not created here, so it has to be there once the base is built. That is why
    // BuildBase comes first.
    const auto content = ui.Find("Parts");
    ui->Header = content.Add<CharacterHeader>("Header");
    ui->BuildStage(content.Overlay("Stage").Grow());
    ui->BuildGearRow(content.Row("Gear").Height(Theme::ButtonHeight).Gap(Space::Medium));
    const auto footer = content.Row("Footer").On(Surface::Panel).Height(380).Gap(Space::Medium);
    ui->BuildFooter(footer);
    // Sits inside the footer, while the other three menus hang directly under the content.
    ui->CharacterTrainMenuPanel = footer.Add<CharacterTrainPanel>("TrainMenu");
    ui->GearSlotInfoPanel = content.Add<Havrel::GearSlotInfoPanel>("SlotInfo");
    ui->GearMenuPanel = content.Add<GearPanel>("GearMenu");
    ui->SpecialMovesPanel = content.Add<Havrel::SpecialMovesPanel>("SpecialMoves");
}

void CharacterManagementView::BuildStage(const Builder<RectTransform>& stage) {
    GearSlots = stage.Add<EquipmentSlots>("Slots").AlignX(Align::Stretch);
    GearSlots->SetTutorialIds("CharacterGearSlot");
    BuildArrows(stage);

    const auto rises = stage.Row("Rises").Gap(Space::Medium).Pin(Align::Center, Align::End, {0, 20});
    // Makes one stat effect with its icon. The child named "Rise" is looked up after the component
    // is added, so that name has to match the one StatUpMfx uses.
    const auto rise = [&](const char* name, std::string_view icon) {
        const auto effect = rises.Area(name).Size(200, 80).Add<StatUpMfx>();
        effect.Find("Rise").Icon(icon, IconSize::Small);
        return effect;
    };
    // GetStatUpMfx picks among these three by the kind of stat, so a further kind needs an effect
    // here and a case there.
    _attackUpAnimation = rise("Attack", "icon swords color=#FFFFFF border=#0A0D20");
    _healthUpAnimation = rise("Health", "icon heart color=#FF6B72 border=#0A0D20");
    _defenseUpAnimation = rise("Defense", "icon shield color=#6DBBFF border=#0A0D20");
}

void CharacterManagementView::BuildGearRow(const Builder<RectTransform>& row) {
    const auto tier = row.Row("Tier").On(Surface::Tile).Size(230, 104).Gap(Space::Tiny).Centered();
    // The row itself serves as the image: ShowGearTier changes its sprite by rarity, and hiding it
    // hides the labels inside as well.
    _tierLayoutGroup = tier;
    _gearTierLabel = tier.Number("IDS_MGMT_TIER_TITLE");
    // The number and the "Max" label are both built, and ShowGearTier leaves one of them visible.
    _gearTier = tier.Number().Named("Rank").FontSize(52);
    _gearTierMaxLabel = tier.Number("IDS_CHAR_TOOL_MAX_TITLE").Named("Max");
    _tierGearUpMfx = tier.Add<StatUpMfx>();

    // An overlay, as equip all and tier up take the same place and UpdateGearSlotsStates shows no
    // more than one of them.
    const auto action = row.Overlay("Action").Grow();
    // Takes the label member instead of a text ID, because the text is set later, together with
    // the price.
    const auto equipAll = action.PositiveButton("EquipAll", _equipAllText)
                              .Compact()
                              .OnClick(&CharacterManagementView::OnEquipAllPressedAction);
    // The ID is a plain string that the compiler does not check, so a change has to be matched
    // wherever the tutorial names this button.
    equipAll.With<TutorialButton>()->TutorialButtonID = "CharacterEquipAll";
    // Button and image are two components of one object: the first is used to show or hide it, the
    // second to change its look.
    _equipAllButton = equipAll;
    _equipAllImage = equipAll;
    const auto tierUp = action.PrimaryButton("TierUp", "IDS_MGMT_TIERUP_BTN")
                            .OnClick(&CharacterManagementView::OnGearTierUpPressedAction);
    tierUp.With<TutorialButton>()->TutorialButtonID = "CharacterTierUp";
    _gearTierUpButton = tierUp;

    const auto power = row.Row("Power")
                           .On(Surface::Card)
                           .MinWidth(230)
                           .Height(104)
                           .Pad(Space::Medium, 0)
                           .Gap(Space::Tiny)
                           .Centered();
    // The click is set on the row, before the icon is added, so the whole card takes the press.
    power.OnClick(&CharacterManagementView::ColorWheelPressed)
        .Icon("bolt", IconSize::Small)
        .Tint(Theme::Accent);
    _powerRating = power.Number().FontSize(46);
    _powerScoreUpMfx = power.Add<StatUpMfx>();
}

void CharacterManagementView::BuildFooter(const Builder<RectTransform>& footer) {
    // The type is bound to the click as the event's argument, so one event serves both icons.
    const auto ability = [&](const char* name, AbilityType type) {
        const auto icon = footer.Add<AbilityIconComponent>(name).Width(180).OnClick(
            &CharacterManagementView::OnSpecialMovesButtonPressedAction, type);
        // One operand must be a std::string, since two character pointers cannot be added.
        // "PowerMove" gives "CharacterPowerMove", and "Passive" gives "CharacterPassive".
        icon.With<TutorialButton>()->TutorialButtonID = std::string("Character") + name;
        return icon;
    };
    _powerMoveAbility = ability("PowerMove", AbilityType::PowerMove);
    _passiveAbility = ability("Passive", AbilityType::Passive);

    const auto level = footer.Well("Level").Grow().Gap(Space::Tiny).Centered();
    // ApplyStateData hides this whole block for a character who is not recruited, and the button
    // or the text at the end takes over.
    _levelSection = level;
    const auto title = level.Row().Centered();
    title.Heading("IDS_MGMT_LEVEL_TITLE");
    _levelProgress = title.Number().Named("Progress").FontSize(52);
    const auto costs = level.Row("Costs").Gap(Space::Tiny).Centered();
    // Kept as one object so that ShowLevel can hide both icons and both amounts together at the
    // level limit.
    _trainCosts = costs;
    costs.Icon("item potion", IconSize::Tiny);
    _trainMetatopes = costs.Number().Named("Experience").FontSize(30);
    costs.Icon("item coin", IconSize::Tiny);
    _trainCredits = costs.Number().Named("Credits").FontSize(30);
    const auto train = level.PositiveButton("QuickTrain", "IDS_MGMT_TRAIN_BTN");
    train.With<TutorialButton>()->TutorialButtonID = "CharacterTrain";
    // This button needs two kinds of press, so it binds the events of InteractiveButton instead of
    // using OnClick: a click trains one level, a long press opens the train menu.
    const auto presses = train.With<InteractiveButton>();
    train.Bind(presses->ClickEvent, &CharacterManagementView::OnQuickTrainPressedAction);
    train.Bind(presses->LongPressEvent, &CharacterManagementView::TrainMenuButtonHeldAction);
    _trainButton = train;
    _trainImage = train;
    // A child of the button, so it is shown and hidden along with it.
    _trainingNotification = train.Add<InGameNotificationBlip>("Badge");

    // Shares the footer with the level block and the text below. ApplyStateData keeps exactly one
    // of the three active, so each of them can grow into the free width.
    _goToGachaButton = footer.PrimaryButton("Summon", "IDS_MGMT_SUMMON_BTN")
                           .Grow()
                           .OnClick(&CharacterManagementView::GoToGachaAction);
    _unavailableCharacterText =
        footer.Paragraph("IDS_MGMT_UNAVAILABLE_DESC").Named("Unavailable").Grow().ContentX(Align::Center);
}

}  // namespace Havrel
