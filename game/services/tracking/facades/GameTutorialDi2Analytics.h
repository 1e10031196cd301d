/*
 * Declares the facade for tutorial events, which reads the last item action id from the
 * ItemActionDi2Analytics it shares with the rest of the game. The two methods differ in what they
 * describe, but add the type and that id through the same private helper.
 */
#pragma once

#include "game/services/tracking/facades/ItemActionDi2Analytics.h"

namespace Havrel {

/// Reports tutorial steps and narrative scenes, each with the item action that came last before it.
class GameTutorialDi2Analytics final : public TrackingFacade {
public:
    GameTutorialDi2Analytics(Ref<TrackingChannel> channel, Ref<ItemActionDi2Analytics> itemActions)
        : TrackingFacade(std::move(channel)), _itemActions(std::move(itemActions)) {}

    EventId SendEvent(const std::string& stepId, int stepNumber, const std::string& version, bool wasSkipped,
                      std::string_view tutorialName);
    EventId SendNarrativeEvent(const std::string& missionId, bool wasSkipped, std::string_view location,
                               int lastMessagePosition, int totalMessagesToRead,
                               std::string_view lastMessageLocKey);

private:
    CustomData Describe(std::string_view tutorialName) const;

    // Has to be the same object in which the item action ids are recorded; with a separate
    // instance the tutorial events would carry another id or none.
    const Ref<ItemActionDi2Analytics> _itemActions;
};

}  // namespace Havrel
