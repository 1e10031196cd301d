/*
 * Turns scheduled entries and stored payloads into typed events, and events back into payloads.
 * `FromScheduledEvent` and `FromPayload` both go through `CreateEvent`, which finds the kind, has
 * it read the content and sets the name; only `FromScheduledEvent` then adds times and tracking
 * data. Failures while reading become a warning and a null, so one bad event doesn't stop the
 * reading of others.
 */
#include "data/live-events/FimbrelHelper.h"

#include <fmt/format.h>
#include <string_view>

#include "core/errors/Errors.h"
#include "data/live-events/EventIds.h"
#include "data/live-events/EventKind.h"
#include "data/live-events/FimbrelEvent.h"
#include "data/live-events/ScheduledEvent.h"
#include "data/live-events/TimeTable.h"
#include "data/live-events/payloads/PayloadValues.h"
#include "data/logging/HvLogger.h"
#include "support/text/LetterCase.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

// Returns `nullptr_t` so that handlers can return the result directly as an empty pointer.
std::nullptr_t Unreadable(std::string_view name, const Exception& failure) {
    HvLogger::LogWarning(fmt::format("The live event '{}' can't be read: {}", name, failure.what()));
    return nullptr;
}

}  // namespace

// The try block spans the whole body because TimeTable's constructor throws on times out of range.
// `CreateEvent` has already dealt with its own failures, so these aren't logged twice.
std::shared_ptr<FimbrelEvent> FimbrelHelper::FromScheduledEvent(const ScheduledEvent& scheduled) try {
    auto event = CreateEvent(scheduled.Type, scheduled.Name, scheduled.Data);
    if (!event) return nullptr;

    event->TrackingId = scheduled.TrackingId;
    event->Revision = scheduled.Revision;
    event->TemporalName = scheduled.TemporalName;
    event->Global = {scheduled.Start, scheduled.End};
    const bool isAdjusted = scheduled.AdjustedStart != 0 || scheduled.AdjustedEnd != 0;
    // One adjusted time other than 0 is enough for both to be used: 0 and 5000 give a table from 0
    // to 5000, without falling back on Start.
    event->Actual = isAdjusted ? TimeTable(scheduled.AdjustedStart, scheduled.AdjustedEnd) : event->Global;
    event->Acquired = scheduled.Acquired;
    event->SpinUp = scheduled.SpinUp;
    event->Decay = scheduled.Decay;
    return event;
} catch (const Exception& failure) {
    return Unreadable(scheduled.Name, failure);
}

std::shared_ptr<FimbrelEvent> FimbrelHelper::CreateEvent(const Guid& typeId, std::string name,
                                                         const LooseValue& value) {
    const auto* kind = EventKind::Find(typeId);
    if (!kind) return nullptr;
    try {
        if (!value.Is<LooseMap>()) throw InvalidDataException("Its payload is no map.");
        auto event = kind->Read(value);
        // The name is moved only after `Read` has returned, because the handler below still needs
        // it for its warning.
        event->Name = std::move(name);
        return event;
    } catch (const Exception& failure) {
        return Unreadable(name, failure);
    }
}

LooseValue FimbrelHelper::ToPayload(const FimbrelEvent& event) {
    const auto& kind = EventKind::Of(event);
    // The GUID is written in lower case without hyphens, so "06B2DE28-D79D-..." begins
    // "06b2de28d79d...".
    return LooseMap{{"Type", ToLower(ReplaceAll(kind.TypeId, "-", ""))},
                    {"Name", event.Name},
                    {"Value", kind.Write(event)}};
}

std::shared_ptr<FimbrelEvent> FimbrelHelper::FromPayload(const LooseValue& payload) {
    // Read ahead of the try block so that the handler can name the event. Without a usable name it
    // is empty, and the event is still made.
    const std::string name = PayloadValues::ScalarText(payload["Name"]).value_or("");
    try {
        Guid typeId;
        PayloadValues::Read(payload["Type"], typeId);
        return CreateEvent(typeId, name, payload["Value"]);
    } catch (const Exception& failure) {
        return Unreadable(name, failure);
    }
}

// Goes by the first characters alone, in exactly this case: "CPG_1/x/y" is a campaign, "cpg_1/x/y"
// is unknown.
TemporalType FimbrelHelper::GetTemporalType(const FimbrelEvent& event) noexcept {
    if (event.TrackingId.starts_with("CPG_")) return TemporalType::Campaign;
    return event.TrackingId.starts_with("XPM_") ? TemporalType::Experiment : TemporalType::Unknown;
}

FimbrelEventTrackingInfo FimbrelHelper::GetTrackingInfo(const FimbrelEvent& event) {
    const auto ids = GetEventIds(event.TrackingId);
    // "CPG_1/t/e" fills the three parts in order, while "t/e" goes undivided into the middle one.
    // Empty ids count, so "/t/" has three parts as well.
    if (ids.size() != 3) return {"", event.TrackingId, ""};
    return {std::string(ids[0]), std::string(ids[1]), std::string(ids[2])};
}

}  // namespace Havrel
