/*
 * Applies several new values to the player's gamer id data and raises at most one event for them.
 */
#include "backend/services/gamer-ids/GamerIdInformation.h"

namespace OvrinNet::WebServices {

void GamerIdInformation::Update(std::string gamerId, std::optional<GamerIdState> status,
                                std::optional<std::int64_t> iconId,
                                std::optional<std::int16_t> remainingTries) {
    std::vector<std::string_view> changed;
    const auto take = [&](auto& field, auto value, std::string_view name) {
        // An absent or equal value is skipped, so it neither overwrites the field nor counts as a
        // change.
        if (!value || *value == field) return;
        field = std::move(*value);
        changed.push_back(name);
    };
    take(_gamerId, std::optional(std::move(gamerId)), "GamerId");
    take(_status, status, "Status");
    take(_iconId, iconId, "IconId");
    take(_remainingTries, remainingTries, "RemainingTries");
    // One change is announced under its own name, two or more in a single shared event, and none
    // raises nothing.
    if (!changed.empty()) RaisePropertyChanged(changed.size() == 1 ? changed.front() : "");
}

}  // namespace OvrinNet::WebServices
