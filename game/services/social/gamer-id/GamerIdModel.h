#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "core/events/Event.h"
#include "core/life/Trackable.h"
#include "game/services/social/gamer-id/GamerIdCache.h"
#include "game/services/social/players/GamerInfo.h"

namespace OvrinNet {
class Preferences;
}

namespace Havrel {

class PlayerTable;
class SocialServiceMediator;

/// The player's own gamer id, which a file knows before the server has answered, and those of others.
class GamerIdModel final : public Trackable {
public:
    static constexpr std::string_view GamerInfoCacheKey = "GamerInfo";

    GamerIdModel(SocialServiceMediator& services, PlayerTable& players);
    ~GamerIdModel() override;

    /// With whether a pending change has just been validated.
    Event<bool> GamerIdUpdated;

    const GamerInfo& Own() const noexcept { return *_own; }
    /// Reads the file of the account that is logged in.
    void InitCache();

    // Each of these is saved, and told.
    void SetInfo(const OvrinNet::WebServices::GetGamerIdResponse& answer) { Changed(_own->SetInfo(answer)); }
    void SetChangeState(GamerIdState state) { Changed(_own->SetChangeState(state)); }
    void SetSubmitted(std::string alias, bool isPaid);
    void SetPendingGamerId(std::string gamerId);
    void SetGamerIdRefused();
    void CancelPending();
    void SetIcon(std::int64_t iconId);

    /// Isn't saved.
    void SetFallback();
    /// Whether a rename has to be paid for now. It says so once.
    bool TakeDuePayment();

    void ForcePendingGamerId(bool isOn) { _own->ForcePendingValidation = isOn; }
    void NextPendingGamerId(bool isOn) { _own->NextResponseIsPendingValidation = isOn; }

    GamerIdCache Cache;

private:
    void Changed(bool isNewlyValidated = false);
    void RefreshCache();

    SocialServiceMediator& _services;
    PlayerTable& _players;
    std::shared_ptr<GamerInfo> _own = std::make_shared<GamerInfo>();
    std::unique_ptr<OvrinNet::Preferences> _userIdCache;
};

}  // namespace Havrel
