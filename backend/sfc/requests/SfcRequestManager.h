#pragma once

#include "backend/sfc/protocol/SfcProtocol.h"
#include "backend/sfc/requests/SfcConnectivity.h"
#include "backend/sfc/requests/SfcLimiter.h"
#include "backend/storage/cache/CacheBehavior.h"

namespace OvrinNet {

/// The gate of an endpoint's requests. It answers one from the cache, refuses it, parks it until there is a
/// connection, has the limiter hold it or hands it to the protocol; and it brings the response back.
class SfcRequestManager final : public Trackable {
public:
    SfcRequestManager(const SfcContext& context, const SfcConnectivity& connectivity, SfcLimiter& limiter,
                      SfcProtocol& protocol);

    /// Those that wait for a connection.
    RequestList OfflineList;

    /// What is done on a quiet connection.
    std::function<void()> IdleStrategy = [this] { SendKeepAlive(); };

    Task<SfcResponsePtr> SendAsync(SfcRequestPtr request, const CancellationToken& cancellation = {});
    void Abort(const SfcRequestPtr& request);

    /// Queues a request for another attempt.
    void Enqueue(const PendingRequestPtr& pending);

    void Tick();

private:
    std::optional<Task<SfcResponsePtr>> AnswerFromCache(SfcRequest<>& request, LoadCondition condition);
    void SaveInCache(SfcRequest<>& request);

    PendingRequestPtr MakePending(SfcRequestPtr request, const CancellationToken& cancellation);
    bool IsUnableToSend(const SfcRequest<>& request) const;
    bool Prepare(PendingRequest& pending);
    void Send(const PendingRequestPtr& pending);
    void SendKeepAlive();
    void OnResponse(const PendingRequestPtr& pending, const SfcResponsePtr& response);

    const SfcContext& _context;
    const SfcConnectivity& _connectivity;
    SfcLimiter& _limiter;
    SfcProtocol& _protocol;
};

}  // namespace OvrinNet
