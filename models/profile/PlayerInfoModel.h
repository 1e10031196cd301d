#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "data/PlayerProfileFrameData.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileTitleData.h"
#include "models/profile/ProfileElementInventory.h"

namespace Havrel {

class IDatabaseService;
class ResourceModel;
struct FactionTeamsState;
struct PlayerProfileState;
struct PublicPlayerState;
struct TeamState;
struct TeamsState;

/// The player's own profile: level, title, portrait and frame, and the teams that it shows.
class PlayerInfoModel : public Trackable {
public:
    using Titles = ProfileElementInventory<PlayerProfileTitleData>;
    using Portraits = ProfileElementInventory<PlayerProfilePortraitData>;
    using Frames = ProfileElementInventory<PlayerProfileFrameData>;

    PlayerInfoModel(Ref<const IDatabaseService> database, Ref<const ResourceModel> resources);

    /// Fills the inventories, once the design is loaded.
    void Initialize(std::shared_ptr<PlayerProfileState> privateState);

    /// The inventories stay as they are.
    void ApplyStateData(std::shared_ptr<PlayerProfileState> privateState);
    void ApplyStateData(std::shared_ptr<PublicPlayerState> publicState);
    void ApplyStateData(std::shared_ptr<TeamsState> teamsState);

    /// The last one whose reward has been claimed, from 1.
    int CachedPlayerLevel() const noexcept { return CachedPlayerLevelIndex() + 1; }
    int CachedPlayerLevelIndex() const noexcept;
    /// How far the experience has come towards the next level, from 0 to 1.
    float GetExpProgress() const;

    // Uids; empty for none
    const std::string& CurrentTitleEquipped() const noexcept { return TitleInventory.EquippedElement(); }
    const std::string& CurrentPortraitEquipped() const noexcept {
        return PortraitInventory.EquippedElement();
    }
    const std::string& CurrentFrameEquipped() const noexcept { return FrameInventory.EquippedElement(); }
    // What the editor previews, or else what is equipped; null for none
    std::shared_ptr<const PlayerProfileTitleData> GetTitle() const;
    std::shared_ptr<const PlayerProfilePortraitData> GetPortrait() const;
    std::shared_ptr<const PlayerProfileFrameData> GetFrame() const;

    void AddNewTitles(const Titles::Records& titles, std::int64_t timestamp) {
        TitleInventory.AddNew(titles, timestamp);
    }
    void AddNewPortraits(const Portraits::Records& portraits, std::int64_t timestamp) {
        PortraitInventory.AddNew(portraits, timestamp);
    }
    void AddNewFrames(const Frames::Records& frames, std::int64_t timestamp) {
        FrameInventory.AddNew(frames, timestamp);
    }
    void UpdateTitleSeen();
    void UpdatePortraitSeen();
    void UpdateFrameSeen();

    // The profile shows the neutral teams, which have to be there.
    const FactionTeamsState& GetCurrentFactionTeamsState() const;
    const TeamState& GetCurrentTeamState(int teamIndex) const;
    /// The profile shows none.
    std::optional<int> GetCurrentPvpRank() const noexcept { return std::nullopt; }

    Titles TitleInventory;
    Portraits PortraitInventory;
    Frames FrameInventory;

    // The uids that the editor previews; empty for none
    std::string TemporaryTitleEquipped;
    std::string TemporaryPortraitEquipped;
    std::string TemporaryFrameEquipped;

    /// As the backend tells; it is only passed on to analytics.
    bool IsCheater = false;

    Event<> PublicInfoUpdated;

private:
    template <class T>
    std::shared_ptr<const T> GetPlayerData(const std::string& uid, const std::string& overrideUid) const {
        return _database->Get<T>(overrideUid.empty() ? uid : overrideUid);
    }

    Ref<const IDatabaseService> _database;
    Ref<const ResourceModel> _resources;
    std::shared_ptr<PlayerProfileState> _privateState;
    std::shared_ptr<PublicPlayerState> _publicState;
    std::shared_ptr<TeamsState> _teamsState;
};

}  // namespace Havrel
