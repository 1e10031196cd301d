/*
 * Lays out the buttons for the campaign, choice missions, cinematics, the gamer id and a few
 * others. Those that need no argument raise their event straight through the base class, while
 * Spawn and Play first read the name chosen in their dropdown. Initialize fills the two dropdowns,
 * and their texts are what the two events carry.
 */
#include "game/shell/debug/cheats/CheatsLivingWorldPanel.h"

#include "data/ChoiceNodeData.h"
#include "data/CinematicData.h"
#include "data/database/IDatabaseService.h"
#include "engine/application/Application.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/campaign/LivingWorldModel.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

// Keeps the order of the records, and one without a name still takes a place, as an empty text.
std::vector<std::string> FriendlyNames(const auto& records) {
    std::vector<std::string> names;
    for (const auto& record : records)
        names.push_back(OrEmpty(record->FriendlyName));
    return names;
}

}  // namespace

void CheatsLivingWorldPanel::Build(Builder<CheatsLivingWorldPanel>& ui) {
    using Self = CheatsLivingWorldPanel;
    const auto list = ui.AsColumn().ScrollList();
    AddButtons(AddSection(list, "Complete"),
               {{"Campaign", &CheatEvents::CompleteCampaignPressed},
                {"Location", &CheatEvents::CompleteCampaignCurrentLocationPressed},
                {"Node", &CheatEvents::CompleteCampaignCurrentNodePressed},
                {"Mission", &CheatEvents::CompleteCampaignCurrentMissionPressed}});

    const auto choices = AddSection(list, "Choice missions");
    const auto spawn = choices.Row();
    ui->_choiceMissionDropdown = spawn.Choice("ChoiceMission").Grow();
    // Needs the chosen name, so it goes through a method of this panel, unlike the plain event
    // buttons.
    AddButton(spawn, "Spawn").OnClick(&Self::OnSpawnChoiceMissionPressed);
    AddButtons(choices, {{"Clear", &CheatEvents::ClearChoiceMissionPressed}});

    const auto cinematics = AddSection(list, "Cinematics").Row();
    ui->_cinematicDropdown = cinematics.Choice("Cinematic").Grow();
    AddButton(cinematics, "Play").OnClick(&Self::OnPlayCinematicPressed);

    AddButtons(AddSection(list, "Gamer id"),
               {{"Force pending", &CheatEvents::ForcePendingGamerIdValidationPressed},
                {"Next answer pending", &CheatEvents::NextResponsePendingGamerIdValidationPressed},
                {"Deactivate", &CheatEvents::DeactivateGamerIdCheatsPressed}});

    const auto others = AddSection(list, "Others");
    AddButtons(others, {{"Chat rate limit", &CheatEvents::TriggerChatRateLimitPressed},
                        {"Tracking permission", &CheatEvents::ShowIdfaPermissionPopupPressed},
                        {"Next login day", &CheatEvents::DailyLoginSetNextDayRewardPressed},
                        {"Reset login calendar", &CheatEvents::DailyLoginResetCalendarDataPressed},
                        {"Next PvP reward day", &CheatEvents::PvpDailyLbRewardNextDayPressed}});
    // Set apart by its style, as pressing it ends the game at once.
    others.DangerButton("Crash", "Crash").Compact().OnClick(&Self::OnSimulateExceptionPressed);
}

void CheatsLivingWorldPanel::Initialize(Context& binder) const {
    // All the cinematics that the database returns are offered, whatever the location.
    SetOptions(*_cinematicDropdown,
               FriendlyNames(binder.GetBinding<IDatabaseService>()->GetAll<CinematicData>()));
    // Read once here, so a later change of location shows only after another call. Without a
    // location the list is empty, and Spawn then does nothing, since Chosen returns none.
    const auto location = binder.GetBinding<LivingWorldModel>()->CurrentLocation;
    SetOptions(*_choiceMissionDropdown,
               location ? FriendlyNames(OrEmpty(location->Data()->ChoiceNodes)) : std::vector<std::string>());
}

void CheatsLivingWorldPanel::OnSpawnChoiceMissionPressed() {
    // The event gets the text the developer sees, not a record or an index.
    if (const auto name = Chosen(*_choiceMissionDropdown)) Events().SpawnChoiceMissionPressed(*name);
}

void CheatsLivingWorldPanel::OnPlayCinematicPressed() {
    if (const auto name = Chosen(*_cinematicDropdown)) Events().PlayInGameCinematicPressed(*name);
}

void CheatsLivingWorldPanel::OnSimulateExceptionPressed() { Application::ForceCrash(); }

}  // namespace Havrel
