/*
 * Feeds the scanner's model with its charges, its capacity and the place in the campaign where it
 * unlocks. After InitializeScanner, each resource update recomputes charges and capacity together
 * and then raises ScannerUpdated. Energy refills from the server go into the resource model first,
 * and are announced on the event bus if scanner energy is among them.
 */
#include "game/services/economy/scanner/ScannerService.h"

#include <limits>

#include "data/LivingWorldConfig.h"
#include "data/LivingWorldScannerCapacityIncrease.h"
#include "data/NodeRequirement.h"
#include "data/RefillEnergyResponse.h"
#include "data/database/IDatabaseService.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/events/EventBus.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "models/campaign/ScannerModel.h"
#include "models/campaign/SectorModel.h"
#include "models/requirements/RequirementService.h"
#include "models/resources/ResourceModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

ScannerService::ScannerService(Ref<Context> root, Ref<IDatabaseService> database, Ref<ScannerModel> model,
                               Ref<ServerDispatcher> dispatcher)
    : _root(std::move(root)), _database(std::move(database)), _model(std::move(model)) {
    dispatcher->OnResponse<RefillEnergyResponse>() += Bind<&ScannerService::HandleServerResponse>(this);
}

void ScannerService::InitializeScanner() {
    _model->Initialize();
    // Called once by hand so that the model has its charges without waiting for the first change
    // of resources.
    UpdateScannerCharges();
    _root->GetBinding<ResourceModel>()->ResourcesUpdated +=
        {this, [this](ClientContext) { UpdateScannerCharges(); }};

    const auto world = _root->GetBinding<LivingWorldModel>();
    const auto config = _database->GetConfig<LivingWorldConfig>();
    // The first increase whose node exists in the world decides where the scanner unlocks, and the
    // return ends the search. The order of the config therefore matters.
    for (const auto& increase : OrEmpty(config->ScannerCapacityIncreases)) {
        const auto* const node = world->GetNode(increase->NodeRequirement->NodeUid);
        if (!node) continue;
        const std::optional<int> mission = increase->NodeRequirement->MissionIndex;
        // The mission index counts from 0 and the model gets it counted from 1: index 0 becomes 1.
        // Without an index it stays empty.
        return _model->UpdateUnlockRequirement(node->SectorModel()->GlobalSectorNumber(),
                                               mission ? *mission + 1 : mission);
    }
    // With no known node, the unlock is put at the highest possible sector number, out of reach of
    // ordinary sectors.
    _model->UpdateUnlockRequirement(std::numeric_limits<int>::max(), std::nullopt);
}

void ScannerService::UpdateScannerCharges() {
    _model->UpdateCharges(*_root->GetBinding<ResourceModel>()->ResourceState(), Capacity());
    ScannerUpdated();
}

int ScannerService::Capacity() const {
    const auto requirements = _root->GetBinding<RequirementService>();
    const auto config = _database->GetConfig<LivingWorldConfig>();
    int capacity = 0;
    for (const auto& increase : OrEmpty(config->ScannerCapacityIncreases)) {
        // Increases that are met add up: 1 and 2 give a capacity of 3.
        if (requirements->IsRequirementMet(increase->NodeRequirement.get()))
            capacity += increase->ScannerCapacityIncrease;
        // Without the progression feature only the first increase can count. The check comes after
        // the addition, so that one is still included if its requirement is met.
        if (!IsCapacityProgressionFeatureActivated()) break;
    }
    return capacity;
}

bool ScannerService::HasChoiceMissionActivated() const {
    return CheckFeature(*_root, PseudoEnums::Feature::ChoiceMission);
}

bool ScannerService::HasScannerActivated() const { return HasChoiceMissionActivated() && _model->IsActive(); }

bool ScannerService::IsCapacityProgressionFeatureActivated() const {
    return IsActive(*_root, PseudoEnums::Feature::ScannerCapacityProgression);
}

int ScannerService::GetNotificationCount() const {
    // Charges the player can't use now count as 0, even if the model holds some.
    return HasScannerActivated() && _model->CanBeUsed() ? _model->NbCharges() : 0;
}

void ScannerService::HandleServerResponse(const RefillEnergyResponse& response) {
    // Applied before the event below is published, so that the new amounts are passed on first.
    _root->GetBinding<ResourceModel>()->ApplyResourceChanges(response.NewResourceAmounts,
                                                             ClientContext::LivingWorld, nullptr, nullptr,
                                                             response.DeltaResources, false);
    // What counts is that scanner energy is listed in the reply, not whether its amount has grown.
    if (!OrEmpty(response.NewResourceAmounts)
             .Contains(PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Scanner)))
        return;
    _root->GetBinding<EventBus>()->Publish(ScannerChargeReadyEvent{});
}

}  // namespace Havrel
