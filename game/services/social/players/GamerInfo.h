#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <utility>

#include "backend/services/gamer-ids/GamerIdInformation.h"
#include "backend/values/Field.h"
#include "game/services/social/players/PublicGamerInfo.h"

namespace OvrinNet::WebServices {
struct GetGamerIdResponse;
}

namespace Havrel {

using GamerIdState = OvrinNet::WebServices::GamerIdState;

/// The player's own name, with the change that he has asked for. It is kept in a file.
class GamerInfo final : public PublicGamerInfo {
public:
    static constexpr std::int16_t DefaultRemainingAttempts = 4;

    /// A rename is paid for only when the new name has passed, which may be in a later run.
    enum class Payment { OnceValidated, Due };

    /// He sees the name that he has asked for at once.
    PlayerText GamerId() const override { return PlayerText(_pendingGamerId.value_or(_gamerId)); }
    PlayerText DisplayGamerId() const { return GamerId().IsEmpty() ? DefaultGamerId() : GamerId(); }
    GamerIdState State() const noexcept {
        return ForcePendingValidation ? GamerIdState::PendingValidation : _state;
    }

    // These two tell whether a pending change has just been validated.
    bool SetInfo(const OvrinNet::WebServices::GetGamerIdResponse& answer);
    bool SetChangeState(GamerIdState state);

    /// For when the server can't be asked: without a name, he can't choose one for now.
    void SetFallback();
    void SetSubmitted(std::string alias) { _pendingGamerId = std::move(alias); }
    void SetPendingGamerId(std::string gamerId);
    void SetGamerIdRefused();
    void CancelPending();

    OvrinNet::FieldTable Fields();

    std::int16_t RemainingAttempts = DefaultRemainingAttempts;
    std::optional<Payment> RenamePayment;
    // To try out the wait for moderation.
    bool ForcePendingValidation = false;
    bool NextResponseIsPendingValidation = false;

private:
    bool IsNewGamerId(GamerIdState state) const noexcept {
        return state == GamerIdState::Validated && State() == GamerIdState::PendingValidation;
    }

    GamerIdState _state = GamerIdState::NotFound;
    std::optional<std::string> _pendingGamerId;
};

}  // namespace Havrel
