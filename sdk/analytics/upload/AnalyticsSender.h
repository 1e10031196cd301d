#pragma once

#include "sdk/analytics/store/MemoryAnalyticsStore.h"
#include "sdk/analytics/upload/AnalyticsWebService.h"
#include "sdk/common/concurrency/ReentranceProtect.h"
#include "support/collections/OrderedSet.h"

namespace Talvera {

/// Decides when the queued events become a box, and posts it. A box that isn't answered with 2xx or 4xx is
/// kept, and follows once a newer one has been.
class AnalyticsSender final : public Trackable {
public:
    /// Whichever is reached first makes the box.
    struct Batching {
        int MaxEvents;
        /// Since the last event.
        int IdleSendTimeoutMs;
        /// Since the first.
        int MaxTimeBetweenSendMs;
    };

    AnalyticsSender(MemoryAnalyticsStore& store, IExecutor& executor, AnalyticsStatus& status,
                    AnalyticsWebService webService, Batching batching);
    ~AnalyticsSender() override;

    /// Without `queue` the event goes at once in a box of its own, and is lost if that fails.
    void SendEvent(const Events::RecordSchema& schema, std::vector<std::byte> bytes, bool queue);
    /// Boxes and posts what is queued.
    void PrepareMessageBox();

    /// For the boxes made from now on.
    bool MaskIpAddress = false;

private:
    using Box = MemoryAnalyticsStore::Box;
    using Timer = std::optional<Future<>>;

    void QueueAvroEvent(const Events::RecordSchema& schema, std::vector<std::byte> bytes);
    Future<> StartTimer(int delayMs);
    void SendMessageBox(const Box& box);
    void OnAnswer(AvroMessageBox& box, int status);
    void OnFailure(const AvroMessageBox& box, const std::exception_ptr& error);
    void CheckPendings();

    MemoryAnalyticsStore& _store;
    IExecutor& _executor;
    AnalyticsStatus& _status;
    const AnalyticsWebService _webService;
    const Batching _batching;
    Timer _idleTimer;
    Timer _fullTimer;
    /// By id: a box that memory had no room for is another object once it has been read back.
    OrderedSet<std::string> _inFlight;
    ReentranceProtect _preparing;
    ReentranceProtect _checkingPendings;
};

}  // namespace Talvera
