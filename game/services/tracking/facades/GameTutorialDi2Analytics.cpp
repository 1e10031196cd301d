/*
 * Builds GameTutorial events for tutorial steps and for narrative scenes. Both paths go through
 * Describe, which adds the tutorial type and the id of the last item action; the narrative path
 * then adds how far the player read. The id is read when the event is built, so an item action
 * that belongs to a step has to be recorded before the step is sent.
 */
#include "game/services/tracking/facades/GameTutorialDi2Analytics.h"

#include "sdk/events/GameTutorial.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

// Finds the type by looking for a known word anywhere in the name, in any letter case:
// "Intro_ChoiceReputation_1" gives "choice_mission". The views returned point to literals and stay
// valid.
std::string_view GetTutorialTypeFromName(std::string_view name) {
    static constexpr std::pair<std::string_view, std::string_view> types[] = {
        {"main", "main"},
        {"guild", "guild"},
        {"battlepass", "battlepass"},
        {"pvp", "pvp"},
        {"aldrevant", "aldrevant"},
        {"choicereputation", "choice_mission"},
        {"challenge", "challenge_event"},
        {"narrative_scene", "narrative_scene"},
    };
    // The first match wins, so the order of the table counts: a name with both "main" and "pvp" in
    // it is of type "main".
    for (const auto& [word, type] : types) {
        if (ContainsIgnoreCase(name, word)) return type;
    }
    HvLogger::LogWarning(name.empty() ? "Tutorial name must not be empty for game tutorial event."
                                      : "Missing tutorial type for game tutorial event.");
    // An empty type makes Describe leave out tutorialType. The event is still sent.
    return {};
}

}  // namespace

CustomData GameTutorialDi2Analytics::Describe(std::string_view tutorialName) const {
    return CustomData()
        .SetUnlessEmpty("tutorialType", GetTutorialTypeFromName(tutorialName))
        .SetId("preBalanceUUID", _itemActions->LastItemActionUuid);
}

EventId GameTutorialDi2Analytics::SendEvent(const std::string& stepId, int stepNumber,
                                            const std::string& version, bool wasSkipped,
                                            std::string_view tutorialName) {
    return _channel->Send(
        Tracked::GameTutorial{
            .WasSkipped = wasSkipped, .StepId = stepId, .StepNum = stepNumber, .FtueVersion = version},
        Describe(tutorialName));
}

EventId GameTutorialDi2Analytics::SendNarrativeEvent(const std::string& missionId, bool wasSkipped,
                                                     std::string_view location, int lastMessagePosition,
                                                     int totalMessagesToRead,
                                                     std::string_view lastMessageLocKey) {
    // The fixed name contains none of the earlier words in the table, so it reaches the last row
    // and gives the type "narrative_scene". A new row with a word found in it would change that.
    CustomData data = Describe("narrative_scene");
    data.SetUnlessEmpty("scene_location", location)
        .SetNumber("last_message_position", lastMessagePosition)
        .SetNumber("total_messages_to_read", totalMessagesToRead)
        .SetUnlessEmpty("last_message_loc_key", lastMessageLocKey);
    // A scene has no steps or version of its own: the mission id stands in the step id, with step
    // number 0 and version "0".
    return _channel->Send(
        Tracked::GameTutorial{
            .WasSkipped = wasSkipped, .StepId = missionId, .StepNum = 0, .FtueVersion = "0"},
        std::move(data));
}

}  // namespace Havrel
