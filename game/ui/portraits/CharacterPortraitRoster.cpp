/*
 * Fills a roster cell in one of two ways: with gear slots for a recruited character, or without
 * gear, frame and level background for one who isn't. The helpers read the character through
 * Model(), so they work only after the base has stored it. The badge gathers what can be upgraded
 * or trained, and needs both a roster and a recruited character.
 */
#include "game/ui/portraits/CharacterPortraitRoster.h"

#include "data/AbilityLevelCostConfig.h"
#include "data/database/IDatabaseService.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/resources/Credits.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterNotificationHelper.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void CharacterPortraitRoster::Build(Builder<CharacterPortraitRoster>& ui) {
    BuildCard({ui, ui.Self()}, {300, 380}, {.Name = true, .Level = true, .Stars = true, .Lock = true});
    ui->_gears = ui.Add<GearsComponent>("Gear").Height(48);
    ui->_dimmedComponent = ui.Backdrop(Surface::Shade).Named("Dimmed").Hidden();
    ui->_resourceMultiplierEventIndicator =
        ui.Icon("shape burst fill=#6BE585,#25A244 icon=chevron-double-up", 72)
            .Named("Multiplier")
            .Pin(Align::End, Align::Start, {-8, -52})
            .Hidden();
    ui->_notificationIcon = ui.Add<InGameNotificationBlip>("Badge");
}

void CharacterPortraitRoster::Initialize(Character model, const ResourceModel& resources,
                                         const RosterModel* roster, bool dimmed) {
    CharacterPortrait::Initialize(std::move(model));
    Activate(_dimmedComponent, dimmed);
    const bool isRecruited = Model()->IsRecruited();
    isRecruited ? ShowAsRecruited(resources) : ShowAsUnrecruited();
    // The roster is only tested for null here. An empty notification is passed on instead of
    // skipping the call, so that a badge from an earlier character is replaced.
    _notificationIcon->SetUpNotification(roster && isRecruited ? CountNotifications(resources)
                                                               : InGameNotification());
}

void CharacterPortraitRoster::ShowAsRecruited(const ResourceModel& resources) const {
    const Equipper wearer = Model()->AsEquipper();
    // The slots are filled before they are shown, so the gear of the last character doesn't appear
    // first.
    _gears->SetupGearSlots(wearer.Slots, wearer.Equipped, wearer.Level, resources);
    _gears->Show();
}

void CharacterPortraitRoster::ShowAsUnrecruited() const {
    _gears->Hide();
    // The base has already set level, frame and colour as for any character, so these lines have
    // to come after it.
    Activate(_levelBG, false);
    Activate(_frame, false);
    ChangeColorToUnrecruited();
    ChangeLevelBgToUnrecruited();
}

InGameNotification CharacterPortraitRoster::CountNotifications(const ResourceModel& resources) const {
    using namespace RosterNotificationHelper;
    const RosterCharacterModel& character = *Model();
    const auto credits = GetCredits(resources);
    // The player's info, and the database below, must be registered before a recruited character
    // is shown with a roster.
    const int maxLevel = GetMaxCharacterLevel(*RootServices::TryGet<PlayerInfoModel>(), character.Config());
    const auto costs = RootServices::TryGet<IDatabaseService>()->GetConfig<AbilityLevelCostConfig>();
    InGameNotification badge;
    badge.AddDefaultNotifications(CanUpgradeGearTier(character));
    badge.AddDefaultNotifications(CanTrain(character, resources, credits, maxLevel));
    // Writes into the same badge that the two checks above have added to, so all three findings
    // reach the cell together.
    UpdateUpgradableAbilityCount(character, resources, *costs, badge);
    return badge;
}

void CharacterPortraitRoster::OnRecruitClicked() {
    if (Model()) OnRecruit(std::string(Model()->Uid()));
}

// The base clears just the listeners it declares. Without the extra line a reused cell would still
// call the last screen's OnRecruit.
void CharacterPortraitRoster::ResetView() {
    CharacterPortrait::ResetView();
    OnRecruit.Clear();
}

void CharacterPortraitRoster::ResetState() {
    CharacterPortrait::ResetState();
    // Initialize doesn't set this indicator, so it must go off here. The dimming needs no such
    // line, as each Initialize decides it anew.
    ShowResourceMultiplierIndicator(false);
    _gears->ResetState();
}

}  // namespace Havrel
