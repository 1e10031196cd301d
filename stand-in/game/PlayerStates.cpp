/*
 * Builds the documents that make up a player's state when an account begins, tops them up when the
 * design has grown, and copies them into one answer for the client. BeginAccount and CatchUp are
 * hooks that AddPlayerStateCommands hangs on the command table, and WholeState runs the hooks for
 * a player state before it takes its snapshots. The session commands write into AccountState, or
 * go through Wallet for energy. Both forms of Recruit need the roster that GiveRoster makes.
 */
#include "stand-in/game/PlayerStates.h"

#include "data/AccountState.h"
#include "data/ArmoryState.h"
#include "data/BattleItemResource.h"
#include "data/BattleItemState.h"
#include "data/CharacterData.h"
#include "data/CharacterState.h"
#include "data/CharacterTeamState.h"
#include "data/DebugState.h"
#include "data/DefaultStartingResource.h"
#include "data/DefaultStateConfig.h"
#include "data/EventsState.h"
#include "data/FactionTeamsState.h"
#include "data/GachaState.h"
#include "data/GearSet.h"
#include "data/GeneratePromoCodeRequest.h"
#include "data/GeneratePromoCodeResponse.h"
#include "data/GuildState.h"
#include "data/HeartbeatRequest.h"
#include "data/HeartbeatResponse.h"
#include "data/InterstitialsState.h"
#include "data/InviteState.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldState.h"
#include "data/MailState.h"
#include "data/MatchmakingState.h"
#include "data/MigratePlayerRequest.h"
#include "data/MigratePlayerResponse.h"
#include "data/PlayerLevelConfig.h"
#include "data/PlayerProfileState.h"
#include "data/PlayerState.h"
#include "data/PlayerStateRequest.h"
#include "data/PlayerStateResponse.h"
#include "data/PostLoginRequest.h"
#include "data/PostLoginResponse.h"
#include "data/ProfileResourceItem.h"
#include "data/PublicPlayerState.h"
#include "data/PvpCasualState.h"
#include "data/PvpDefenseState.h"
#include "data/PvpPlayerSeasonState.h"
#include "data/QuestsState.h"
#include "data/RefillEnergyRequest.h"
#include "data/RefillEnergyResponse.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/SessionInitRequest.h"
#include "data/SessionInitResponse.h"
#include "data/ShopState.h"
#include "data/StrongholdRosterState.h"
#include "data/TeamState.h"
#include "data/TeamsState.h"
#include "data/TutorialState.h"
#include "data/UpdateIdfaNativePromptStatusRequest.h"
#include "data/UpdateIdfaNativePromptStatusResponse.h"
#include "data/UpdateIdfaPromptStatusRequest.h"
#include "data/UpdateIdfaPromptStatusResponse.h"
#include "data/UpsellsState.h"
#include "data/constants/GameConstants.h"
#include "data/database/IDatabaseService.h"
#include "data/player/PlayerLevels.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "stand-in/campaign/Progress.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/objectives/ReportProgress.h"
#include "stand-in/world/Refusal.h"
#include "stand-in/world/World.h"

namespace StandIn {
namespace {

constexpr std::string_view ServerVersion = "stand-in 1.0";

void GiveStartingResources(Call& call, const DefaultStateConfig& defaults) {
    ResourceState& state = call.Own<ResourceState>();
    for (const auto* list : {&defaults.SoftCash, &defaults.HardCash, &defaults.Energy, &defaults.XpResources,
                             &defaults.ElementResources, &defaults.CharacterShards, &defaults.BattleItems,
                             &defaults.MilestoneResources, &defaults.GearItems, &defaults.GachaShards}) {
        // Sets the amount and doesn't add to it, so a resource that stands in two lists ends with
        // the amount of the later one.
        for (const auto& resource : *list)
            state.Resources.Set(resource->ResourceData.Uid, resource->StartingAmount);
    }
    // Wallet::Refill counts the time gone since this stamp, so an energy refills from the
    // account's beginning on.
    for (const std::string_view energy : PseudoEnums::Described<PseudoEnums::Energy>::Uids)
        state.EnergyRefillTimestamps.Set(energy, call.Now);
    // Each battle item of the design gets a fresh state, whether or not the defaults give an
    // amount of it.
    for (const auto& item : call.Design().GetAll<BattleItemResource>())
        call.Own<ArmoryState>().BattleItems.GetOrAdd(*item->Uid) = std::make_shared<BattleItemState>();
}

// Makes a state for each character that a player can own, recruited or not, and then marks the
// unlocked ones. The order matters: Recruit refuses a character that has no state yet, and so
// would one that is unlocked by default but not ownable.
void GiveRoster(Call& call, const DefaultStateConfig& defaults) {
    for (const auto& character : call.Design().GetAll<CharacterData>()) {
        if (!character->IsPlayerOwnable) continue;
        const auto state = std::make_shared<CharacterState>();
        // One place for each slot of the first gear set, so that a piece can be put in by its
        // slot's index. A character without gear sets keeps an empty list.
        if (!character->GearSets.empty())
            state->GearItemsEquipped.resize(character->GearSets.front()->GearSlots.size());
        call.Own<RosterState>().CharacterStates.Set(*character->Uid, state);
    }
    for (const DataReference& character : defaults.UnlockedCharacters)
        Recruit(call, character.Uid);
}

// Makes a team that has its full number of slots, however many members are given. With two members
// and five slots, the last three would have a state but no character; members beyond the last slot
// are left out.
std::shared_ptr<TeamState> MakeTeam(std::span<const DataReference> members) {
    const auto team = std::make_shared<TeamState>();
    for (std::size_t slot = 0; slot < GameConstants::MaxCharactersInTeam; ++slot) {
        // The reference points into the vector and holds until the next emplace_back, so it is
        // used within this pass alone.
        const auto& member = team->CharacterTeamStates.emplace_back(std::make_shared<CharacterTeamState>());
        if (slot < members.size()) member->Character = members[slot];
    }
    team->BattleItems.resize(GameConstants::MaxBattleItems);
    return team;
}

void GiveTeams(Call& call, const DefaultStateConfig& defaults) {
    for (const std::string_view faction : PseudoEnums::Described<PseudoEnums::Faction>::Uids) {
        const auto teams = std::make_shared<FactionTeamsState>();
        // The first team of each faction gets the same default characters, but as an object of its
        // own, so a change to one faction's team doesn't show in another's.
        teams->Teams.push_back(MakeTeam(defaults.TeamCharacters));
        // Fills up with empty teams to the fixed number of slots.
        while (teams->Teams.size() < GameConstants::MaxTeamSlotsPerFaction)
            teams->Teams.push_back(MakeTeam({}));
        call.Own<TeamsState>().FactionsTeams.Set(faction, teams);
    }
}

/// Unlocks the items, and gives the first.
std::optional<DataReference> Unlock(const Call& call, const std::vector<DataReference>& items,
                                    auto& unlocked) {
    // Makes the list present even when there are no items, and drops what it held before. The
    // result is none in that case, so nothing is shown on the profile.
    unlocked.emplace();
    for (const DataReference& reference : items) {
        const auto item = std::make_shared<ProfileResourceItem>();
        item->ResourceItem = reference;
        item->AcquisitionTimestamp = call.Now;
        unlocked->push_back(item);
    }
    return items.empty() ? std::nullopt : std::optional(items.front());
}

void BeginAccount(Call& call) {
    // A world without content has no design to read. Its accounts begin empty, and without a
    // creation time.
    if (!call.World.Content) return;
    const auto defaults = call.Design().GetConfig<DefaultStateConfig>();
    GiveStartingResources(call, *defaults);
    GiveRoster(call, *defaults);
    GiveTeams(call, *defaults);

    auto& profile = call.Own<PlayerProfileState>();
    auto& shown = call.Own<PublicPlayerState>();
    shown.PlayerTitle = Unlock(call, defaults->UnlockedTitles, profile.Titles);
    shown.PlayerPortrait = Unlock(call, defaults->UnlockedPortraits, profile.Portraits);
    shown.PlayerFrame = Unlock(call, defaults->UnlockedFrames, profile.Frames);

    call.Own<AccountState>().CreationTimestamp = call.Now;
}

/// Gives an account what the design has come to ask for since it began.
void CatchUp(Call& call) {
    if (!call.World.Content) return;
    // The client adds no location by itself.
    for (const DataReference& location :
         call.Design().GetConfig<LivingWorldConfig>()->OrderedCampaignLocations)
        LocationStateOf(call, location.Uid);

    // A level that takes more experience than before isn't lost.
    std::int64_t& xp = call.Own<ResourceState>().Resources.GetOrAdd(
        PseudoEnumConverter::GetUid(PseudoEnums::Milestone::XP_Player));
    // The index counts from zero, the level from one: a last claimed index of 4 is level 5. If
    // level 5 now takes 1200 and the player has 1000, they are lifted to 1200; one with 1500 keeps
    // that.
    const int level = call.Own<PublicPlayerState>().LastClaimedLevelIndex + 1;
    xp = std::max<std::int64_t>(
        xp, GetCumulativeXpForLevel(*call.Design().GetConfig<PlayerLevelConfig>(), level));
}

void InitSession(Call& call, const SessionInitRequest& request, SessionInitResponse& response) {
    AccountState& account = call.Own<AccountState>();
    // Counts requests, so a client that sends this twice has two sessions.
    ++account.NbOfSessions;
    account.LastLoginTimestamp = call.Now;
    account.IsCoppa = request.IsCoppa;
    response.Server = ServerVersion;
}

std::shared_ptr<PlayerState> WholeState(Call& call) {
    // Must come before the snapshots: a hook may change any of the parts, and a copy taken earlier
    // wouldn't have it.
    for (const auto& bringUpToDate : call.World.Commands.BeforePlayerState)
        bringUpToDate(call);

    const auto state = std::make_shared<PlayerState>();
    // Works out each state's type from the pointer that it is to fill, and takes the parts from
    // left to right. A new part of PlayerState needs no more than its name in the list below.
    const auto fill = [&]<class... States>(std::shared_ptr<States>&... parts) {
        ((parts = Snapshot<States>(call)), ...);
    };
    fill(state->LivingWorldState, state->ResourceState, state->RosterState, state->TeamsState,
         state->ArmoryState, state->QuestsState, state->ShopState, state->TutorialState, state->MailState,
         state->PlayerProfileState, state->PublicPlayerState, state->EventsState, state->AccountState,
         state->GuildState, state->DebugState, state->InterstitialsState, state->UpsellsState,
         state->StrongholdRosterState, state->MatchmakingState, state->GachaState,
         state->PvpPlayerSeasonState, state->PvpDefenseState, state->PvpCasualState, state->InviteState);
    return state;
}

void GetPlayerState(Call& call, const PlayerStateRequest& request, PlayerStateResponse& response) {
    // An empty version means that the client asks for no migration.
    response.DidMigrate = !request.ForceMigrationVersion.empty();
    // Written before WholeState copies the account, so the answer already carries the new version.
    if (response.DidMigrate) call.Own<AccountState>().MigratedVersion = request.ForceMigrationVersion;
    response.PlayerState = WholeState(call);
}

void PostLogin(Call& call, const PostLoginRequest& request, PostLoginResponse& response) {
    AccountState& account = call.Own<AccountState>();
    // Stays as the first login left it, while the language follows the latest one.
    if (!account.FirstLoginMethod) account.FirstLoginMethod = request.LoginMethod;
    account.Language = request.Language;
    // Comes on every login, so objectives that ask the player to connect can move on, and the
    // response is passed along to tell of it.
    ReportProgress(call, response, ObjectiveActionType::Connect);
}

void RefillEnergy(Call& call, const RefillEnergyRequest& request, RefillEnergyResponse& response) {
    Wallet wallet(call, response);
    // An energy that is named twice gains nothing more the second time, since the first pass has
    // moved its stamp.
    for (const std::string& energy : request.EnergiesToRefill)
        wallet.Refill(energy);
    // Copied after the loop, for Refill moves the stamps that the client goes on counting from.
    response.EnergyRefillTimestamps = call.Own<ResourceState>().EnergyRefillTimestamps;
}

void NotePrompt(Call& call, const UpdateIdfaPromptStatusRequest& request,
                UpdateIdfaPromptStatusResponse& response) {
    // Each value goes into the account first and from there into the response, so the client reads
    // back what is stored.
    AccountState& account = call.Own<AccountState>();
    response.IdfaCurrentSetting = account.IdfaCurrentSetting = request.IdfaCurrentSetting;
    response.IdfaLastPromptDate = account.IdfaLastPromptDate = request.IdfaLastPromptDate;
    response.IdfaPromptCount = account.IdfaPromptCount = request.IdfaPromptCount;
    response.IdfaReturningUser = account.IdfaReturningUser = request.IdfaReturningUser;
}

void NoteNativePrompt(Call& call, const UpdateIdfaNativePromptStatusRequest& request,
                      UpdateIdfaNativePromptStatusResponse& response) {
    // The native prompt has fields of its own, so neither prompt overwrites what was noted of the
    // other.
    AccountState& account = call.Own<AccountState>();
    response.NativeIdfaCurrentSetting = account.NativeIdfaCurrentSetting = request.NativeIdfaCurrentSetting;
    response.NativeIdfaLastPromptDate = account.NativeIdfaLastPromptDate = request.NativeIdfaLastPromptDate;
    response.NativeIdfaPromptCount = account.NativeIdfaPromptCount = request.NativeIdfaPromptCount;
    response.NativeIdfaReturningUser = account.NativeIdfaReturningUser = request.NativeIdfaReturningUser;
}

}  // namespace

void Recruit(Call& call, std::string_view characterUid) {
    CharacterState* const state = call.Own<RosterState>().CharacterStates.FindObject(characterUid);
    // States are made for the whole ownable roster when the account begins, so a missing one means
    // a character that the player can't have.
    Require(state != nullptr, "FailedToFindState");
    state->Recruited = true;
}

void Recruit(Call& call, BaseResponse& response, std::string_view characterUid) {
    const CharacterState* const state = call.Own<RosterState>().CharacterStates.FindObject(characterUid);
    // Read before the plain Recruit sets the flag, or no character would ever count as new.
    // Without a state this is false, and the next call refuses.
    const bool isNew = state && !state->Recruited;
    Recruit(call, characterUid);
    // Reports a character once, on the change from not recruited to recruited. A plain response
    // has no room for progress, so nothing is reported there.
    if (auto* const reply = dynamic_cast<ObjectiveResponse*>(&response); reply && isNew)
        ReportProgress(call, *reply, ObjectiveActionType::UnlockCharacter, 1,
                       FactsOfCharacter(call, characterUid));
}

void AddPlayerStateCommands(Commands& commands) {
    // BeginAccount goes first: it sets starting amounts outright, and could undo the experience
    // that CatchUp has raised.
    commands.OnNewAccount.insert(commands.OnNewAccount.end(), {BeginAccount, CatchUp});
    // Again before each whole state, so that accounts older than a change of the design get it
    // too.
    commands.BeforePlayerState.push_back(CatchUp);
    commands.Add(InitSession);
    commands.Add(GetPlayerState);
    commands.Add(PostLogin);
    commands.Add(RefillEnergy);
    commands.Add(NotePrompt);
    commands.Add(NoteNativePrompt);
    // Nothing to keep: the answer alone tells the client that the server is there.
    commands.Add([](Call&, const HeartbeatRequest&, HeartbeatResponse&) {});
    commands.Add([](Call&, const GeneratePromoCodeRequest&, GeneratePromoCodeResponse&) {});
    // Changes nothing by itself beyond what the hooks in WholeState do, and answers with the state
    // as it then is.
    commands.Add([](Call& call, const MigratePlayerRequest&, MigratePlayerResponse& response) {
        response.PlayerState = WholeState(call);
    });
}

}  // namespace StandIn
