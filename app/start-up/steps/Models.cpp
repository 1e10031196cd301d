/*
 * Fills the models and keeps them up to date. A model is typically initialized from configs,
 * databases or other models, then given its part of the player's state, and then subscribed to
 * later changes. Stored, Apply and Follow do this for plain state; FollowLiveEvents adds live
 * events, and FollowEquipment rebuilds items when a roster changes. The state must be in
 * PlayerStateService before these steps run, and they must keep the order of InitModels, because
 * later ones read models that earlier ones have filled.
 */
#include "app/start-up/steps/Models.h"

#include <fmt/format.h>

#include "data/ArmoryState.h"
#include "data/InterstitialsState.h"
#include "data/LivingWorldState.h"
#include "data/PlayerProfileState.h"
#include "data/PublicPlayerState.h"
#include "data/QuestsState.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/SaveBattleTeamResponse.h"
#include "data/StrongholdRosterState.h"
#include "data/TeamsState.h"
#include "data/TutorialState.h"
#include "data/UpsellsState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/objectives/QuestEvent.h"
#include "data/live-events/screens/InterstitialEvent.h"
#include "game/services/app-core/diagnostics/CrashKeys.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/scanner/ScannerService.h"
#include "game/services/economy/shop/ShopService.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/campaign/LivingWorldUtil.h"
#include "models/objectives/QuestsModel.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/requirements/RequirementService.h"
#include "models/resources/ArmoryModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterModel.h"
#include "models/shop/UpsellsModel.h"
#include "models/shop/interstitials/InterstitialsModel.h"
#include "models/state/PlayerStateService.h"
#include "models/strongholds/StrongholdRosterModel.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel::BootSteps {
namespace {

template <class State>
std::shared_ptr<State> Stored() {
    // A part that is missing ends the boot step with an exception, whose text names the type so
    // that the log tells which part it was.
    const auto state = RootServices::Get<PlayerStateService>()->Get<State>();
    if (!state)
        throw InvalidDataException(fmt::format("The server has sent no {}.", ShortTypeName(typeid(State))));
    return state;
}

/// Some models keep the state, and others only read it.
template <class State, class Model>
void Apply(Model& model, const std::shared_ptr<State>& state) {
    // Decided at compile time for each pair of model and state. A model whose ApplyStateData
    // accepts the shared pointer gets the pointer, even if it could take the object too; the
    // others get the object.
    if constexpr (requires { model.ApplyStateData(state); }) {
        model.ApplyStateData(state);
    } else {
        model.ApplyStateData(*state);
    }
}

template <class State, class Model>
void ApplyStored(const Ref<Model>& model) {
    Apply(*model, Stored<State>());
}

/// From here on the model knows that part of the state, whoever stores it.
template <class State, class Model>
void Follow(const Ref<Model>& model) {
    // The present state is applied first, so the model need not wait for a change to be filled. If
    // that state is missing, Stored throws and no listener is registered.
    ApplyStored<State>(model);
    RootServices::Get<PlayerStateService>()->RegisterUpdateListener<State>(
        {model.Get(), [model](const std::shared_ptr<State>& state) { Apply(*model, state); }});
}

/// Whoever is recruited or unlocked, by whatever road, or goes up a tier, needs other items.
template <class State, class Model>
void FollowEquipment(const Ref<Model>& roster, void (ResourceModel::*build)(const Model&),
                     void (ResourceModel::*computeNeeds)(const Model&)) {
    // Only registers a listener and applies nothing now, so the roster must already have its
    // state. On a change the roster takes the new state first, because both member functions read
    // it; items are built next, crafting is simulated on them, and the needs are computed last.
    // For StrongholdRosterState the two functions are BuildMainTechItemModels and
    // ComputeStrongholdNeeds.
    const auto resources = RootServices::Get<ResourceModel>();
    RootServices::Get<PlayerStateService>()->RegisterUpdateListener<State>(
        {roster.Get(), [=](const std::shared_ptr<State>& state) {
             roster->ApplyStateData(*state);
             (*resources.*build)(*roster);
             resources->SimulateCraftingForActiveItems();
             (*resources.*computeNeeds)(*roster);
         }});
}

/// A model of the live events of this moment, with the player's state in them.
template <class State, class... LiveEvents, class Model>
void FollowLiveEvents(const Ref<Model>& model) {
    // State and live events change independently, so each has its own subscription.
    Follow<State>(model);
    const auto liveEvents = RootServices::Get<FimbrelService>();
    liveEvents->Follow({model.Get(), [=] {
                            // The pack expands to one argument for each event type: for the
                            // quests, Initialize gets the present QuestDefaultEvents and then the
                            // present QuestOverrideEvents. The stored state is applied again
                            // afterwards, so that the newly initialized model has the player's
                            // part in them.
                            model->Initialize(liveEvents->GetEvents<LiveEvents>(Temporality::Present)...);
                            ApplyStored<State>(model);
                        }});
}

}  // namespace

void InitializeTutorial() {
    const auto tutorial = RootServices::Get<TutorialModel>();
    // Has to come before Follow, which applies the stored state at once.
    tutorial->Initialize();
    Follow<TutorialState>(tutorial);
}

void InitializeRosterModel() {
    const auto roster = RootServices::Get<RosterModel>();
    roster->SetConfigs();
    // Applied once and not followed here. Later changes of RosterState arrive through the
    // FollowEquipment listener that InitializeResourceModel registers, which also rebuilds the
    // items.
    ApplyStored<RosterState>(roster);
}

void InitializeResourceModel() {
    const auto roster = RootServices::Get<RosterModel>();
    const auto strongholds = RootServices::Get<StrongholdRosterModel>();
    const auto resources = RootServices::Get<ResourceModel>();
    strongholds->InitStrongholdRosterModel();
    ApplyStored<StrongholdRosterState>(strongholds);
    // Reads both rosters, so their state has to be applied before this: the characters' by
    // InitializeRosterModel, the strongholds' just above.
    resources->Initialize(Stored<ResourceState>(), *roster, *strongholds);
    // One change of ResourceState concerns three models, and each gets it through a listener of
    // its own.
    Follow<ResourceState>(resources);
    Follow<ResourceState>(roster);
    Follow<ResourceState>(strongholds);
    // The two rosters are followed in this way and not with Follow, since a change in them also
    // alters which items are needed.
    FollowEquipment<RosterState>(roster, &ResourceModel::BuildMainGearItemModels,
                                 &ResourceModel::ComputeCharacterNeeds);
    FollowEquipment<StrongholdRosterState>(strongholds, &ResourceModel::BuildMainTechItemModels,
                                           &ResourceModel::ComputeStrongholdNeeds);
}

void InitializeLivingWorldModel() {
    const auto world = RootServices::Get<LivingWorldModel>();
    world->Initialize();
    Follow<LivingWorldState>(world);
    // A second listener for the same state. It does not apply the state, which is the work of the
    // one from Follow, but goes over the requirements of every location.
    RootServices::Get<PlayerStateService>()->RegisterUpdateListener<LivingWorldState>(
        {world.Get(), [world](const auto&) {
             // What has been won opens more.
             for (const auto& location : world->Locations())
                 LivingWorldUtil::UpdateNodeRequirementsAndStatus(*location,
                                                                  *RootServices::Get<RequirementService>());
         }});
    const auto strongholds = RootServices::Get<StrongholdRosterModel>();
    strongholds->PlaceOnMap(*world);
    // The strongholds had this state in InitializeResourceModel already, but before they were
    // placed on the map, so it is applied to them once more.
    ApplyStored<ResourceState>(strongholds);
    RootServices::Get<ScannerService>()->InitializeScanner();
}

void InitializeArmoryModel() {
    const auto armory = RootServices::Get<ArmoryModel>();
    // Takes the resource model itself, so InitializeResourceModel must have run.
    armory->InitializeItemDataModel(RootServices::Get<ResourceModel>());
    Follow<ArmoryState>(armory);
    Follow<ResourceState>(armory);
}

void InitializeQuestsModel() {
    FollowLiveEvents<QuestsState, QuestDefaultEvent, QuestOverrideEvent>(RootServices::Get<QuestsModel>());
}

void InitializePlayerInfoModel() {
    const auto player = RootServices::Get<PlayerInfoModel>();
    // Initialize needs a profile to begin with. Follow then applies the same one again and brings
    // the later ones.
    player->Initialize(Stored<PlayerProfileState>());
    Follow<PlayerProfileState>(player);
    Follow<PublicPlayerState>(player);
    Follow<TeamsState>(player);
    // The screen that has saved a team may be gone when the answer comes.
    RootServices::Get<ServerDispatcher>()->OnResponse<SaveBattleTeamResponse>() +=
        {player.Get(), [](const SaveBattleTeamResponse& reply) {
             // The teams go into PlayerStateService and not straight into the model, so that they
             // take the same road as every other change of TeamsState.
             RootServices::Get<PlayerStateService>()->Set(reply.TeamsState);
         }};
    // Read last, when profile, public state and teams have all been applied.
    CrashKeys::SetPlayerLevel(player->CachedPlayerLevel());
}

void InitializeShopModels() {
    // Only the live events are followed here. The shop's own state was stored earlier in the
    // chain, by InitShopState.
    RootServices::Get<FimbrelService>()->Follow(
        Bind<&ShopService::UpdateShopModels>(RootServices::Get<ShopService>().Get()));
}

void InitializeInterstitialsModel() {
    FollowLiveEvents<InterstitialsState, InterstitialEvent>(RootServices::Get<InterstitialsModel>());
}

void InitializeUpsellsModel() {
    const auto upsells = RootServices::Get<UpsellsModel>();
    // The database has to be available by now, which InitModels waits for.
    upsells->Initialize(*RootServices::Get<IDatabaseService>());
    Follow<UpsellsState>(upsells);
}

}  // namespace Havrel::BootSteps
