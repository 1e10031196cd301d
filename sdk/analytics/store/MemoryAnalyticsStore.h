#pragma once

#include <memory>

#include "sdk/analytics/AnalyticsStatus.h"
#include "sdk/analytics/store/IAnalyticsStorePersister.h"
#include "support/collections/OrderedDictionary.h"

namespace Talvera {

/// Holds each event from when it is queued until the collector has its box. On disk it is in its own file or
/// in its box's at every moment; where a crash has left it in both, the next start deletes its own.
class MemoryAnalyticsStore {
public:
    using Box = std::shared_ptr<AvroMessageBox>;

    /// Takes up what earlier runs have left.
    MemoryAnalyticsStore(std::int64_t maxMemory, IAnalyticsStorePersister& persister, AnalyticsStatus& status,
                         Events::VersionInfo versionInfo);

    const std::vector<AvroMessage>& QueuedMessages() const noexcept { return _messages; }
    std::vector<Box> QueuedMessageBoxes() const;

    void EnqueueMessage(AvroMessage message);
    /// Boxes all that is queued; none if that is nothing. Once memory is full, a box is returned but not
    /// held.
    Box EnqueueMessageBox(bool maskIpAddress);
    /// A box that is neither held nor written.
    Box CreateBox(std::vector<Events::Message> messages, bool maskIpAddress) const;
    void RemoveMessageBox(AvroMessageBox& box);

    /// Takes up the boxes that are only on disk.
    void Reload();

private:
    void LoadMessages();
    void AddMessageBox(const Box& box);

    const std::int64_t _maxMemory;
    IAnalyticsStorePersister& _persister;
    AnalyticsStatus& _status;
    const Events::VersionInfo _versionInfo;
    std::vector<AvroMessage> _messages;
    OrderedDictionary<std::string, Box> _boxes;
    std::int64_t _totalBytes = 0;
};

}  // namespace Talvera
