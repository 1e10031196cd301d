/*
 * Builds a shop tab from its event and applies override events to it. Both ways start with
 * TakeSettings, which stores the tracking id and the settings and returns the origin that is then
 * passed to the sections. The constructor creates the sections, while ModifyData only hands valid
 * override sections to the existing ones with the same Id.
 */
#include "models/shop/catalog/ShopTabData.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/ShopState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/EventIds.h"
#include "data/live-events/FimbrelTokenObject.h"
#include "data/live-events/shop/ShopPriceObject.h"
#include "data/live-events/shop/ShopTabEvent.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/requirements/RequirementObjectExtensions.h"
#include "models/requirements/LiveRequirements.h"
#include "support/collections/Empty.h"

namespace Havrel {

ShopRefreshTimerData::ShopRefreshTimerData(const ShopRefreshTimerObject& object,
                                           const IDatabaseService& database)
    : TimerData(object.TimeIntervalInMinutes, 0),
      Cost(OrEmpty(object.BaseCost), database),
      PriceMultiplierCap(object.PriceMultiplierCap) {}

ShopTabData::ShopTabData(const BaseShopTabEvent& event, const ShopState* state,
                         const IDatabaseService& database)
    : Id(IdOf(event.Token)),
      TabType(event.TabType),
      IsDefaultTab(event.IsDefaultTab),
      FXId(event.FxId),
      IconId(event.IconId),
      Requirements(ToRequirements(event.Requirements, RequirementOwner{})) {
    // The origin carries the tab's Id, which the initializer list has set by now.
    const OfferOrigin origin = TakeSettings(event, database);
    for (const auto& section : OrEmpty(event.Sections))
        Sections.push_back(std::make_shared<ShopSectionData>(section, origin, state, database));
}

// The settings are taken over even if no section matches, so false doesn't mean that the tab is
// unchanged.
bool ShopTabData::ModifyData(const BaseShopTabEvent& event, const ShopState* state,
                             const IDatabaseService& database) {
    const OfferOrigin origin = TakeSettings(event, database);
    bool hasChangedSection = false;
    for (const auto& object : OrEmpty(event.Sections)) {
        if (std::string error; !object.IsValid(error)) continue;
        const auto section = std::ranges::find(Sections, IdOf(object.Token), &ShopSectionData::Id);
        if (section == Sections.end()) {
            HvLogger::LogHvWarning(fmt::format(
                "Id[{}] not found within existing Tab[{}] Sections to override.", IdOf(object.Token), Id));
            continue;
        }
        (*section)->ModifyData(object, origin, state, database);
        // A matching section counts as changed without any comparison of its contents.
        hasChangedSection = true;
    }
    return hasChangedSection;
}

// The priority is replaced by whatever the event has, even 0, while an empty title keeps the
// earlier one.
OfferOrigin ShopTabData::TakeSettings(const BaseShopTabEvent& event, const IDatabaseService& database) {
    LastEventTrackingId = GetTrackingId(event.TrackingId);
    Priority = event.Priority;
    if (!event.TitleLocKey.empty()) TitleLocId = event.TitleLocKey;
    // An interval of 0 keeps the earlier timer. Any other replaces it whole, with its cost and
    // multiplier cap.
    if (event.RefreshInfo && event.RefreshInfo->TimeIntervalInMinutes != 0)
        ShopRefreshTimer.emplace(*event.RefreshInfo, database);
    // The tracking id has to be stored before this, as the origin carries it. The section is left
    // open, and each section fills in its own Id.
    return {{LastEventTrackingId, Id, std::nullopt}, event.Actual.UtcBeginAt(), event.Actual.UtcEndAt()};
}

PseudoEnums::ShopTab TypeOf(const ShopTabData& tab) {
    // A tab can have a type that refers to nothing, so both are checked before the conversion.
    if (!tab.TabType || !tab.TabType->Reference()) return PseudoEnums::ShopTab::Invalid;
    return PseudoEnumConverter::ToPseudoEnum<PseudoEnums::ShopTab>(tab.TabType->Reference());
}

}  // namespace Havrel
