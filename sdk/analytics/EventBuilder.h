#pragma once

#include "sdk/analytics/AvroAnalytics.h"

namespace Talvera {

/// An event that is filled step by step and sent once. Its lists and maps are all there from the start.
///
///     auto click = analytics.Builder(Events::GameInteraction{.InteractionType = "click", .FeatureId =
///     "shop"}); click->Description = "close button"; click.AddCustomData("tab", "daily").Send();
template <GameEvent T>
class EventBuilder {
public:
    EventBuilder(AvroAnalytics& avro, T event)
        : _avro(&avro), _event(Events::WithCollections(std::move(event))) {}

    T& operator*() noexcept { return _event; }
    T* operator->() noexcept { return &_event; }

    EventBuilder& AddCustomData(std::string_view key, std::string value) {
        if (!_event.CustomData) _event.CustomData.emplace();
        _event.CustomData->Set(key, std::move(value));
        return *this;
    }

    /// The envelope and the context are those of this moment. Later calls only return the same id.
    Events::UUID Send() {
        return _event.EventUUID == Events::UUID() ? _avro->Send(_event) : _event.EventUUID;
    }

private:
    Ref<AvroAnalytics> _avro;
    T _event;
};

}  // namespace Talvera
