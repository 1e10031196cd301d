/*
 * Builds the sectors and nodes of one location and keeps them in line with its saved state.
 * Sectors are created first, because each node is then attached to one; the location's node
 * collection owns the nodes, while the sectors refer to them by plain pointer. ApplyStateData
 * hands each node its state and then recomputes the sector states. The remaining queries filter or
 * add up what the sectors and nodes report.
 */
#include "models/campaign/LivingWorldLocationModel.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "data/LevelRequirement.h"
#include "data/LivingWorldChoiceNodeConfigData.h"
#include "data/LivingWorldLocationState.h"
#include "data/LivingWorldNodeData.h"
#include "data/LivingWorldNodeState.h"
#include "data/campaign/Locations.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/notifications/InGameNotification.h"
#include "serialization/records/RecordCast.h"
#include "support/collections/ElementAt.h"

namespace Havrel {

LivingWorldLocationModel::LivingWorldLocationModel(std::shared_ptr<const LivingWorldLocationData> data,
                                                   const LivingWorldModel& world, int firstNodeNumber,
                                                   int previousCampaignLocationIndex,
                                                   const Ref<const IDatabaseService>& database)
    : _data(std::move(data)),
      _world(world),
      _firstNodeNumber(firstNodeNumber),
      _previousCampaignLocationIndex(previousCampaignLocationIndex),
      _state(std::make_shared<LivingWorldLocationState>()) {
    // A fresh state stands in until ApplyStateData brings one, so _state is not null and
    // CurrentSectorIndex can be asked from the start.
    _state->LocationUid = _data->Location.Uid;

    for (const auto& [index, sector] : OrEmpty(_data->SectorDatas))
        _sectors.push_back(std::make_unique<SectorModel>(index, firstNodeNumber + index, sector));
    // SectorOf and ComputeState rely on this order: the first takes a sector's index as its
    // position, the second looks at the neighbour before it. The index lookup needs sector indexes
    // that run from 0 without gaps.
    std::ranges::sort(_sectors, {}, &SectorModel::Index);

    AddCampaignNodes(database);
    AddChoiceNodes(*database);
}

SectorModel* LivingWorldLocationModel::SectorOf(const LivingWorldNodeData& node,
                                                std::string_view kind) const {
    const auto index = node.SectorIndex;
    // Both a missing index and one outside the list end in the log and a null result, upon which
    // the callers leave the node out.
    if (index && *index >= 0 && *index < std::ssize(_sectors)) return _sectors[*index].get();
    HvLogger::LogError(fmt::format("{} node with no sector -  name : {} | sector index {}", kind,
                                   OrEmpty(node.FriendlyName), index ? std::to_string(*index) : ""));
    return nullptr;
}

void LivingWorldLocationModel::AddCampaignNodes(const Ref<const IDatabaseService>& database) {
    const auto& records = OrEmpty(_data->CampaignNodes);
    for (int index = 0; index < std::ssize(records); ++index) {
        auto* sector = SectorOf(*records[index], "Campaign");
        if (!sector) continue;
        // The index is the place in the records, not among the nodes created. If the location
        // starts at 10 and the second of three records has no sector, the others are still
        // numbered 10 and 12.
        auto node = std::make_unique<CampaignNodeModel>(records[index], sector, database, this, index);
        // The sector takes its plain pointer before ownership moves into the collection;
        // afterwards the local pointer is null.
        sector->CampaignNodes.push_back(node.get());
        _nodes.Add(UidOf(*records[index]), std::move(node));
    }
}

void LivingWorldLocationModel::AddChoiceNodes(const IDatabaseService& database) {
    const auto& records = OrEmpty(_data->ChoiceNodes);
    const auto config = ChoiceProgressionData();
    // Without records a missing configuration is no error, and the loop below doesn't run. Past
    // this check, each record that is handled has a configuration to dereference.
    if (!config && !records.empty()) {
        HvLogger::LogError(
            fmt::format("The choice nodes of the location '{}' have no configuration.", Uid()));
        return;
    }
    for (const auto& record : records) {
        auto* sector = SectorOf(*record, "Dynamic");
        if (!sector) continue;
        const auto has = [&](PseudoEnums::Faction faction) {
            return record->MissionsByFaction.Contains(PseudoEnumConverter::GetUid(faction));
        };
        // Both factions are required here, so the node's constructor finds an entry for each. A
        // record with only one is logged and left out, and the rest go on.
        if (!has(PseudoEnums::Faction::Hero) || !has(PseudoEnums::Faction::Villain)) {
            HvLogger::LogError("There is missing Hero or Villain Mission in the Choice Mission " +
                               OrEmpty(record->FriendlyName));
            continue;
        }
        auto node = std::make_unique<ChoiceNodeModel>(record, sector, database, this, *config);
        sector->ChoiceNodes.push_back(node.get());
        sector->GetOrCreateLandmarkModel(OrEmpty(record->SpawnPointUid));
        _nodes.Add(UidOf(*record), std::move(node));
    }
}

std::shared_ptr<const LivingWorldChoiceNodeConfigData> LivingWorldLocationModel::ChoiceProgressionData()
    const {
    // Called during construction, so the world needs its choice configuration before it creates
    // its locations.
    return _world.GetChoiceProgressionData();
}

void LivingWorldLocationModel::ApplyStateData(std::shared_ptr<LivingWorldLocationState> state) {
    ThrowIfNull(state, "state");
    // Has to come before the move on the next line, after which the parameter is empty.
    BuildNodeCache(*state);
    _state = std::move(state);
    for (const auto& [uid, nodeState] : _state->NodeStatesByUid) {
        // States for nodes that this location didn't create are passed over.
        if (auto* node = _nodes.FindObject(uid)) node->ApplyStateData(nodeState);
    }
    // Comes last, because the sector states depend on the new current index and on the completion
    // of missions, which the nodes have only just received.
    UpdateSectorsState();
}

void LivingWorldLocationModel::UpdateSectorsState() {
    for (std::size_t position = 0; position < _sectors.size(); ++position)
        _sectors[position]->SetState(ComputeState(position));
}

SectorState LivingWorldLocationModel::ComputeState(std::size_t position) const {
    const SectorModel& sector = *_sectors[position];
    // With current index 1, sector 0 is Inactive and sector 1 Active. Sector 2 becomes Unlockable
    // once sector 1 is completed, if the location is reached and the sector's first campaign node
    // has missions.
    if (sector.Index() == CurrentSectorIndex()) return SectorState::Active;
    if (sector.Index() < CurrentSectorIndex()) return SectorState::Inactive;

    // A negative previous index means that no earlier location has to be finished, so the world
    // isn't asked. The first sector has no neighbour to wait for.
    const bool isReached = (_previousCampaignLocationIndex < 0 || _world.IsLocationUnlocked(Uid())) &&
                           (position == 0 || _sectors[position - 1]->IsCompleted());
    const auto* firstNode = sector.FirstCampaignNode();
    if (isReached && firstNode && !firstNode->Missions().empty()) return SectorState::Unlockable;
    return sector.IsReleased() ? SectorState::Locked : SectorState::Unreleased;
}

void LivingWorldLocationModel::UpdateChoiceNodesStatus() {
    for (const auto& sector : _sectors) {
        // Choice nodes of locked sectors are not updated and keep the status they had.
        if (!sector->IsLocked()) std::ranges::for_each(sector->ChoiceNodes, &ChoiceNodeModel::UpdateStatus);
    }
}

int LivingWorldLocationModel::CurrentSectorIndex() const noexcept { return _state->CurrentSectorIndex; }

SectorModel* LivingWorldLocationModel::GetUnlockableSector() const {
    // As the sectors are sorted, this is the one with the lowest index if several qualify.
    const auto found = std::ranges::find_if(_sectors, &SectorModel::IsUnlockable);
    return found == _sectors.end() ? nullptr : found->get();
}

int LivingWorldLocationModel::GetSectorLevelRequirement(int sectorIndex) const {
    if (const auto* node = ElementAt(_sectors, sectorIndex)->FirstCampaignNode()) {
        for (const auto& requirement : OrEmpty(node->Data()->Requirements)) {
            // The cast gives null for other kinds of requirement, so the first level requirement
            // counts. Without a campaign node or such a requirement the level is 1.
            if (const auto* level = RecordCast<LevelRequirement>(requirement.get())) return level->Level;
        }
    }
    return 1;
}

std::vector<CampaignNodeModel*> LivingWorldLocationModel::GetActiveCampaignNodes() const {
    auto nodes = GetAllNodesOfType<CampaignNodeModel>();
    std::erase_if(nodes, [](const CampaignNodeModel* node) {
        // Completed nodes count as active here, in contrast to the choice nodes below. A node
        // whose sector isn't released is dropped whatever its status.
        const bool isOpen =
            node->Status() == CampaignNodeStatus::Active || node->Status() == CampaignNodeStatus::Completed;
        return !isOpen || !node->SectorModel()->IsReleased();
    });
    return nodes;
}

std::vector<ChoiceNodeModel*> LivingWorldLocationModel::GetActiveChoiceNodes() const {
    auto nodes = GetAllNodesOfType<ChoiceNodeModel>();
    std::erase_if(nodes,
                  [](const ChoiceNodeModel* node) { return node->Status() != ChoiceNodeStatus::Active; });
    return nodes;
}

bool LivingWorldLocationModel::IsFullyCompleted() const {
    // A location without sectors counts as fully completed, since all_of is true for an empty
    // list.
    return std::ranges::all_of(_sectors, &SectorModel::IsCompleted);
}

int LivingWorldLocationModel::GetStarsForDifficulty(MissionDifficulty difficulty) const {
    int stars = 0;
    for (const auto& sector : _sectors)
        stars += sector->GetStarsForDifficulty(difficulty);
    return stars;
}

int LivingWorldLocationModel::GetMaxStars() const {
    int stars = 0;
    for (const auto& sector : _sectors)
        stars += sector->GetMaxStars();
    return stars;
}

void LivingWorldLocationModel::UpdateUnlockableLocationCount(InGameNotification& notification) const {
    // Adds at most 1 for the whole location, however many of its sectors can be unlocked; those
    // are counted separately below.
    notification.AddDefaultNotifications(IsNewlyUnlockable ? 1 : 0);
}

void LivingWorldLocationModel::UpdateUnlockableSectorCount(InGameNotification& notification) const {
    notification.AddDefaultNotifications(
        static_cast<int>(std::ranges::count_if(_sectors, &SectorModel::IsUnlockable)));
}

}  // namespace Havrel
