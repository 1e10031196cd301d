/*
 * Holds the latest state of network, storage, memory and session, with one event for each of these
 * kinds. Set stores a value and then runs the handlers of its kind, passing them the whole object.
 * On gives access to a kind's event, for adding and removing handlers.
 */
#pragma once

#include <array>
#include <optional>
#include <span>

#include "core/events/Event.h"

namespace Talvera {

enum class AnalyticsStatusType { Network, Storage, Memory, Session };
enum class AnalyticsStatusNetwork { Unknown, Up, Down };
enum class AnalyticsStatusStorage { Full, Available };
enum class AnalyticsStatusMemory { Full, Available };
enum class AnalyticsStatusSession { Initial, Changed };

/// How the pipeline is doing. Setting a value tells of it only if that is a change; a new session always is.
class AnalyticsStatus {
public:
    // Its size is that of _handlers, which On indexes by enumerator, so a new type has to be added
    // here as well.
    static constexpr std::array AllNotifications{AnalyticsStatusType::Network, AnalyticsStatusType::Storage,
                                                 AnalyticsStatusType::Memory, AnalyticsStatusType::Session};

    Event<AnalyticsStatus>& On(AnalyticsStatusType type) { return _handlers[static_cast<std::size_t>(type)]; }

    AnalyticsStatusNetwork Network() const noexcept { return _network; }
    AnalyticsStatusStorage Storage() const noexcept { return _storage; }
    AnalyticsStatusMemory Memory() const noexcept { return _memory; }
    std::optional<AnalyticsStatusSession> Session() const noexcept { return _session; }

    void Set(AnalyticsStatusNetwork network) {
        // Stored before the handlers run, so that they read the new value.
        if (std::exchange(_network, network) != network) On(AnalyticsStatusType::Network)(*this);
    }
    void Set(AnalyticsStatusStorage storage) {
        if (std::exchange(_storage, storage) != storage) On(AnalyticsStatusType::Storage)(*this);
    }
    void Set(AnalyticsStatusMemory memory) {
        if (std::exchange(_memory, memory) != memory) On(AnalyticsStatusType::Memory)(*this);
    }
    void Set(AnalyticsStatusSession session) {
        // Changed is told even twice running, as each one is another session; a repeated Initial
        // is not.
        if (std::exchange(_session, session) != session || session == AnalyticsStatusSession::Changed)
            On(AnalyticsStatusType::Session)(*this);
    }

private:
    AnalyticsStatusNetwork _network = AnalyticsStatusNetwork::Unknown;
    AnalyticsStatusStorage _storage = AnalyticsStatusStorage::Available;
    AnalyticsStatusMemory _memory = AnalyticsStatusMemory::Available;
    std::optional<AnalyticsStatusSession> _session;
    std::array<Event<AnalyticsStatus>, AllNotifications.size()> _handlers;
};

}  // namespace Talvera
