#pragma once

#include <vector>

#include "backend/sfc/ISfcSender.h"
#include "backend/storage/directories/IDirectory.h"
#include "core/life/Ref.h"

namespace OvrinNet {

class ApplicationDirectoryManager;
class IDeviceInformation;
class SequenceCounter;
class SessionInformation;
class SfcEndpoint;

struct SfcCriticalRetryArgs {
    std::vector<SfcRequestPtr> SentRequests;
    std::vector<SfcRequestPtr> SkippedRequests;
};

/// Keeps each critical request in a file of the account's until it is answered, so that neither a lost
/// connection nor a crash loses it.
class SfcCriticalRetry final : public Trackable {
public:
    SfcCriticalRetry(Ref<ApplicationDirectoryManager> directories, Ref<IDeviceInformation> device,
                     Ref<SequenceCounter> sequence, Ref<SessionInformation> session,
                     Ref<SfcEndpoint> endpoint);

    /// After a retry that has found any.
    Event<SfcCriticalRetryArgs> CriticalRetriesSent;

    /// Sends through the main endpoint, and stores the request meanwhile if it is critical. That fails before
    /// there is an account; a file that can't be written doesn't keep the request from being sent.
    Task<SfcResponsePtr> SendAsync(SfcRequestPtr request, CancellationToken cancellation);
    /// Its file goes too.
    void Abort(const SfcRequestPtr& request);

    /// After a login: sends what is stored, oldest first and one at a time. What isn't answered stays.
    Task<> RetryAsync();

    /// Removes all files of the account's folder.
    void Purge();

private:
    /// The file of a request that was made in this run.
    struct Saved {
        std::weak_ptr<SfcRequest<>> Request;
        std::shared_ptr<IDirectory> Directory;
        std::string Name;
        bool IsUnderWay = true;
    };

    const std::shared_ptr<IDirectory>& Directory() const;
    std::shared_ptr<Saved> Save(const SfcRequestPtr& request);
    void Remove(const SfcRequestPtr& request);
    bool IsUnderWay(const IDirectory& directory, std::string_view name) const;

    const Ref<ApplicationDirectoryManager> _directories;
    const Ref<IDeviceInformation> _device;
    const Ref<SequenceCounter> _sequence;
    const Ref<SessionInformation> _session;
    const Ref<SfcEndpoint> _endpoint;
    std::vector<std::shared_ptr<Saved>> _saved;
};

}  // namespace OvrinNet
