/*
 * Polls the badges at most four times a second and calls the followers when a count differs from
 * the round before. InitViews starts it: the shop's present tabs and bundles go to the
 * NotificationModel, the followers are called once, and only then is Update hooked to the frame.
 * The stored counts serve the comparison alone, as Count works a badge out afresh.
 */
#include "game/shell/home/badges/InGameNotificationController.h"

#include "engine/loop/Time.h"
#include "models/notifications/NotificationModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterModel.h"
#include "models/shop/ShopModels.h"
#include "models/shop/catalog/ShopTabData.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {
namespace {

constexpr double SecondsBetweenCounts = 0.25;

}  // namespace

InGameNotificationController::InGameNotificationController(Ref<Context> home) : _home(std::move(home)) {
    _home->GetBinding<NotificationModel>()->LoadSeenEvents();
}

void InGameNotificationController::InitViews() {
    ForgetGoneOffers();
    _changed();
    RuntimeHook::OnUpdate += Bind<&InGameNotificationController::Update>(this);
}

void InGameNotificationController::ForgetGoneOffers() const {
    std::vector<std::string> tabs;
    std::vector<std::string> bundles;
    // A tab that is in both lists below is noted twice.
    const auto note = [&](const ShopTabModel& tab) {
        tabs.push_back(tab.Data().Id);
        for (const auto& [id, section] : tab.UnfilteredSections()) {
            for (const auto& bundle : section->Bundles())
                bundles.push_back(bundle->Id());
        }
    };
    const auto shop = _home->GetBinding<ShopModels>()->ItemShopModel;
    for (const auto& [id, tab] : shop->AvailableTabs)
        note(*tab);
    for (const auto& tab : shop->UnfilteredTabs)
        note(*tab);

    const auto seen = _home->GetBinding<NotificationModel>();
    seen->InitCurrentSpecialOffers(bundles);
    seen->InitCurrentTabs(tabs);
    _home->GetBinding<ResourceModel>()->ComputeCharacterNeeds(*_home->GetBinding<RosterModel>());
}

void InGameNotificationController::Update() {
    if (!Time::HasCome(_nextCount, Time::RealNow())) return;
    // Set from now, so a stall of one second is followed by one count, not four.
    _nextCount = Time::RealNow() + SecondsBetweenCounts;
    const auto before = _counts;
    // The index is cast to a Badge, so the enum has to run from 0 without gaps and end with
    // PlayerProfile.
    for (std::size_t badge = 0; badge < _counts.size(); ++badge)
        _counts[badge] = Count(static_cast<Badge>(badge));
    if (_counts != before) _changed();
}

}  // namespace Havrel
