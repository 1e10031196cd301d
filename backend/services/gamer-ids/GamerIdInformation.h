#pragma once

#include <optional>
#include <string>

#include "support/observing/NotifyPropertyChanged.h"

namespace OvrinNet::WebServices {

enum class GamerIdState { NotFound, Validated, PendingValidation, Refused, Reset };

/// The player's own public name and icon, as last known.
class GamerIdInformation final : public NotifyPropertyChanged {
public:
    /// Alias and tag, as in "Robin#0042".
    const std::string& GamerId() const noexcept { return _gamerId; }
    GamerIdState Status() const noexcept { return _status; }
    std::int64_t IconId() const noexcept { return _iconId; }
    /// How often the alias may still be changed.
    std::int16_t RemainingTries() const noexcept { return _remainingTries; }

    void UpdateGamerId(std::string gamerId) { SetProperty(_gamerId, std::move(gamerId), "GamerId"); }
    void UpdateStatus(GamerIdState status) { SetProperty(_status, status, "Status"); }
    void UpdateIconId(std::int64_t iconId) { SetProperty(_iconId, iconId, "IconId"); }
    void UpdateRemainingTries(std::int16_t tries) { SetProperty(_remainingTries, tries, "RemainingTries"); }

    /// Several at once, announced once. What is absent stays as it is.
    void Update(std::string gamerId, std::optional<GamerIdState> status = {},
                std::optional<std::int64_t> iconId = {}, std::optional<std::int16_t> remainingTries = {});

private:
    std::string _gamerId;
    GamerIdState _status = GamerIdState::NotFound;
    std::int64_t _iconId = 0;
    std::int16_t _remainingTries = 0;
};

}  // namespace OvrinNet::WebServices
