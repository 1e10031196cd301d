#include "game/shell/home/hub/MainHubController.h"

#include "data/FeatureData.h"
#include "data/localization/LocalizationUtil.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/shell/home/HomeNavigationController.h"
#include "game/shell/home/bars/BottomNavigationBarController.h"
#include "game/shell/home/bars/TopBarController.h"
#include "game/shell/home/hub/Buildings.h"
#include "game/shell/home/hub/MainHubView.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "models/requirements/RequirementService.h"
#include "models/requirements/RequirementTexts.h"

namespace Havrel {

MainHubController::MainHubController(Ref<Context> context, Ref<MainHubView> view)
    : _context(std::move(context)), _view(std::move(view)) {
    _view->BuildingPressed =
        Handler<std::size_t>(this, [this](std::size_t index) { OnBuildingPressed(index); });
}

void MainHubController::OnEnteringMainHub() const {
    for (std::size_t index = 0; index < Buildings.size(); ++index)
        _view->SetLocked(index, Buildings[index].ShowsLock && RefusalOf(Buildings[index]));

    const auto topBar = _context->GetBinding<TopBarController>();
    topBar->ShowBar();
    topBar->SetTopBarResources(TopBarResourceEnum::CampaignEnergy, TopBarResourceEnum::Coins,
                               TopBarResourceEnum::Gems);
    topBar->TogglePortrait(true);

    const auto bottomBar = _context->GetBinding<BottomNavigationBarController>();
    bottomBar->ClearBottomBarStack(false);
    bottomBar->SetBottomBarState({.ForcedTab = ContextId::MainHub});
}

void MainHubController::OnBuildingPressed(std::size_t index) const {
    const Building& building = Buildings.at(index);
    if (auto refusal = RefusalOf(building))
        return _context->GetBinding<FloatingNotificationController>()->OnAddNotification(
            {.Text = std::move(*refusal)});

    const auto navigation = _context->GetBinding<HomeNavigationController>();
    if (const auto* const id = std::get_if<ContextId>(&building.Destination))
        return navigation->SwitchContext(*id);
    navigation->GoTo(std::get<HomeScreen>(building.Destination));
}

std::optional<std::string> MainHubController::RefusalOf(const Building& building) const {
    const auto database = _context->GetBinding<IDatabaseService>();
    const auto feature = PseudoEnumConverter::GetData(building.Feature, *database);
    if (!feature || !feature->IsReleased) return LocalizationUtil::Localize("IDS_HOME_COMINGSOON_TITLE");
    if (!feature->IsEnabled) return LocalizationUtil::Localize(building.UnavailableKey);
    if (_context->GetBinding<RequirementService>()->AreRequirementsMet(feature->Requirements))
        return std::nullopt;
    return GetRequirementsLocalization(feature->Requirements, *database, true);
}

}  // namespace Havrel
