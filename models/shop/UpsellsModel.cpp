/*
 * Makes one model for each upsell whose resource is found, and lists it under its own uid and
 * under that of the resource. Initialize has to run before ApplyStateData, or the states find no
 * model and are dropped with a warning. Both dictionaries share the models, so a state applied by
 * upsell uid also shows when looking up by resource.
 */
#include "models/shop/UpsellsModel.h"

#include <fmt/format.h>

#include "data/ResourceData.h"
#include "data/UpsellData.h"
#include "data/UpsellState.h"
#include "data/UpsellsState.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "support/collections/Empty.h"

namespace Havrel {

void UpsellsModel::Initialize(const IDatabaseService& database) {
    for (const auto& data : database.GetAll<UpsellData>()) {
        auto resource = GetData<ResourceData>(data->ResourceGain, database);
        if (!resource) continue;  // the database has reported it
        const auto upsell = std::make_shared<UpsellModel>(data, std::move(resource));
        // The uid is read from data, as resource has been moved into the model by now.
        _byUid.Add(UidOf(*data), upsell);
        _byResourceUid.Add(data->ResourceGain.Uid, upsell);
    }
}

// Upsells that the state doesn't name keep what they had before.
void UpsellsModel::ApplyStateData(const UpsellsState& state) {
    for (const auto& [uid, upsellState] : OrEmpty(state.UpsellsByUid))
        ApplyStateData(upsellState, uid);
}

void UpsellsModel::ApplyStateData(std::shared_ptr<UpsellState> state, std::string_view upsellUid) {
    // The state is moved only when a model is found, and the model then shares its ownership.
    if (auto* upsell = _byUid.FindObject(upsellUid)) return upsell->ApplyStateData(std::move(state));
    HvLogger::LogWarning(
        fmt::format("The player has a state for the upsell '{}', which doesn't exist.", upsellUid));
}

std::shared_ptr<UpsellModel> UpsellsModel::TryGetUpsellByUid(std::string_view uid) const {
    return GetValueOrDefault(_byUid, uid);
}

std::shared_ptr<UpsellModel> UpsellsModel::TryGetUpsellByResourceUid(std::string_view resourceUid) const {
    return GetValueOrDefault(_byResourceUid, resourceUid);
}

}  // namespace Havrel
