#include "stand-in/balance/Career.h"

#include "content/reader/GameContent.h"
#include "data/AbilityType.h"
#include "data/CharacterAbilityUpgradeRequest.h"
#include "data/CharacterData.h"
#include "data/CharacterGearEquipAllRequest.h"
#include "data/CharacterGearTierUpRequest.h"
#include "data/CharacterState.h"
#include "data/CharacterTrainRequest.h"
#include "data/DefaultStateConfig.h"
#include "data/LivingWorldBattleEndResponse.h"
#include "data/LivingWorldClaimProgressionGoalRequest.h"
#include "data/PlayerLevelUpRequest.h"
#include "data/PublicPlayerState.h"
#include "data/RosterState.h"
#include "data/XpResource.h"
#include "data/database/DataExtensionMethods.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/roster/CharacterUtil.h"
#include "models/roster/RosterCharacterModel.h"
#include "stand-in/Features.h"
#include "stand-in/Server.h"
#include "stand-in/accounts/Account.h"
#include "stand-in/campaign/Progress.h"
#include "stand-in/game/Requirements.h"
#include "stand-in/game/Wallet.h"
#include "support/collections/Empty.h"

namespace StandIn {

Career::Career(StandIn::World& world)
    : _world(world), _account(world.Run(0, [](Call& call) { return CreateAccount(call).Id; })) {}

template <class Request>
bool Career::Send(const Request& request) {
    try {
        _world.Run(_account, [&](Call& call) { _world.Commands.CarryOut(call, request); });
        return true;
    } catch (const Refusal&) {
        return false;
    }
}

bool Career::MayPlay(const CampaignMission& mission) {
    return _world.Run(_account, [&](Call& call) {
        return AreRequirementsMet(call, OrEmpty(FindMapMission(call, mission).Place->Requirements));
    });
}

void Career::Win(const CampaignMission& mission, int stars) {
    _world.Run(_account, [&](Call& call) {
        const MapMission won = FindMapMission(call, mission);
        LivingWorldBattleEndResponse response;
        GrantRewards(call, response, won, RecordWin(call, won, stars));
    });

    LivingWorldClaimProgressionGoalRequest goal;
    goal.LocationUid = mission.LocationUid;
    goal.NodeUid = mission.NodeUid;
    Send(goal);

    PlayerLevelUpRequest levelUp;
    do {
        levelUp.NextLevel = _world.Run(
            _account, [](Call& call) { return call.Own<PublicPlayerState>().LastClaimedLevelIndex + 1; });
    } while (Send(levelUp));
}

void Career::SpendAll() {
    const IDatabaseService& design = _world.Content->Design();
    const auto train = [&](const std::string& hero) {
        CharacterTrainRequest request;
        request.CharacterUid = hero;
        return std::ranges::any_of(design.GetAll<XpResource>(), [&](const auto& tonic) {
            request.XpAmounts = {{*tonic->Uid, 1}};
            return Send(request);
        });
    };
    const auto equip = [&](const std::string& hero) {
        CharacterGearEquipAllRequest equipAll;
        CharacterGearTierUpRequest tierUp;
        equipAll.CharacterUid = tierUp.CharacterUid = hero;
        const bool isEquipped = Send(equipAll);
        return Send(tierUp) || isEquipped;
    };
    const auto improvePowerMove = [&](const std::string& hero) {
        CharacterAbilityUpgradeRequest request;
        request.CharacterUid = hero;
        request.AbilityType = AbilityType::PowerMove;
        return Send(request);
    };

    // One thing for each in turn, so that none is left behind.
    bool hasGained = true;
    while (std::exchange(hasGained, false)) {
        for (const DataReference& hero : design.GetConfig<DefaultStateConfig>()->TeamCharacters) {
            for (const bool gain : {train(hero.Uid), equip(hero.Uid), improvePowerMove(hero.Uid)})
                hasGained |= gain;
        }
    }
}

int Career::Level() { return _world.Run(_account, PlayerLevel); }

Team Career::Team() {
    return _world.Run(_account, [](Call& call) {
        const IDatabaseService& design = call.Design();
        std::vector<std::shared_ptr<RosterCharacterModel>> team;
        for (const DataReference& hero : design.GetConfig<DefaultStateConfig>()->TeamCharacters)
            team.push_back(std::make_shared<RosterCharacterModel>(
                CharacterDataWrapper::CreateCharacterDataWrapper(design, hero),
                call.Own<RosterState>().CharacterStates[hero.Uid], &design));
        return GetPlayerBattleCharacterBuilds(team);
    });
}

Careers::Careers(const GameContent& content, int count)
    : _world({.Settings = ReadClientSettings(content.Folder() / "client"),
              .Content = &content,
              .KeepsJournal = false}) {
    AddFeatures(_world.Commands);
    for (int index = 0; index < count; ++index)
        _careers.emplace_back(_world);
}

void Careers::Win(const CampaignMission& mission, int stars) {
    for (Career& career : _careers)
        career.Win(mission, stars);
}

void Careers::SpendAll() {
    for (Career& career : _careers)
        career.SpendAll();
}

std::vector<Team> Careers::Teams() {
    std::vector<Team> teams;
    for (Career& career : _careers)
        teams.push_back(career.Team());
    return teams;
}

}  // namespace StandIn
