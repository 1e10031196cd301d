#pragma once

#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"

namespace Havrel {

/// Turns the report of a player into an interaction.
class GuildAnalytics final : public Trackable {
public:
    explicit GuildAnalytics(Ref<GameInteractionDi2Analytics> interactions)
        : _interactions(std::move(interactions)) {}

    /// The category ends in the number of its reason; without one nothing is sent.
    EventId SendGuildAction(std::string_view category, std::string_view additionalInformation,
                            std::string_view offenderGamerId);

private:
    const Ref<GameInteractionDi2Analytics> _interactions;
};

}  // namespace Havrel
