/*
 * Writes a critical request to the account's folder before it is sent and removes the file once an
 * answer has come, so what is left there is what RetryAsync has to send after a login. SendAsync
 * and RetryAsync share that folder and `_saved`, which ties a request of this run to its file and
 * tells whether it is still under way. The level of a stored request comes from its file's name,
 * and its turn from the time of writing and the number in the name.
 */
#include "backend/sfc/critical/SfcCriticalRetry.h"

#include <algorithm>
#include <fmt/format.h>

#include "backend/core/information/IDeviceInformation.h"
#include "backend/core/session/SessionInformation.h"
#include "backend/sfc/SfcEndpoint.h"
#include "backend/sfc/critical/StoredRequest.h"
#include "backend/sfc/messages/SequenceCounter.h"
#include "backend/storage/directories/ApplicationDirectoryManager.h"
#include "backend/storage/directories/NullDirectory.h"
#include "support/text/Numbers.h"

namespace OvrinNet {

namespace {

// A name that doesn't begin with a number counts as 0.
std::int64_t NumberOf(std::string_view name) {
    return TryParse<std::int64_t>(name.substr(0, name.find('-'))).value_or(0);
}

/// Sequence ids begin anew in each run, so that of the request may be taken. A number above all others also
/// keeps the order of files that were written in the same moment.
std::string FreeName(const IDirectory& directory, const SfcRequest<>& request) {
    std::int64_t number = request.SequenceId;
    // With id 3 and the files 7-High.dat and 5-Low.dat, the number goes from 3 to 8 and stays 8.
    // The inner limit keeps the last addition from overflowing.
    for (const std::string& name : directory.Scan(FileType::File))
        number = std::max(number - 1, std::min(NumberOf(name), INT64_MAX - 1)) + 1;
    return fmt::format("{}-{}.dat", number, EnumName(*request.Attribute.Critical));
}

std::vector<std::string> OldestFirst(const IDirectory& directory) {
    std::vector<std::string> names = directory.Scan(FileType::File);
    std::erase_if(names, [](const std::string& name) { return !name.ends_with(".dat"); });
    std::ranges::sort(names, {}, [&](const std::string& name) {
        return std::pair(directory.GetTime(FileType::File, FileTime::Write, name), NumberOf(name));
    });
    return names;
}

// The file's content doesn't hold the level, so the ending that FreeName gave decides; any ending
// but -Low.dat counts as High. Null if the file is damaged or can't be read, and RetryAsync then
// removes it.
std::shared_ptr<StoredRequest> Load(const IDirectory& directory, const std::string& name) {
    const auto level = name.ends_with("-Low.dat") ? CriticalLevel::Low : CriticalLevel::High;
    try {
        return StoredRequest::Read(directory.Read(name).value_or(""), level);
    } catch (const IOException&) {
        return nullptr;
    }
}

void TryRemove(IDirectory& directory, std::string_view name) {
    try {
        directory.Remove(FileType::File, name);
    } catch (const IOException&) {
        // It is then sent once more, marked as a retry.
    }
}

void RefuseIfUnset(const std::shared_ptr<IDirectory>& directory) {
    if (directory == NullDirectory::Instance()) throw InvalidOperationException("Directory is unset.");
}

}  // namespace

SfcCriticalRetry::SfcCriticalRetry(Ref<ApplicationDirectoryManager> directories,
                                   Ref<IDeviceInformation> device, Ref<SequenceCounter> sequence,
                                   Ref<SessionInformation> session, Ref<SfcEndpoint> endpoint)
    : _directories(std::move(directories)),
      _device(std::move(device)),
      _sequence(std::move(sequence)),
      _session(std::move(session)),
      _endpoint(std::move(endpoint)) {}

Task<SfcResponsePtr> SfcCriticalRetry::SendAsync(SfcRequestPtr request, CancellationToken cancellation) {
    ThrowIfNull(request, "request");
    // Comes before the first wait, so that the file exists before anything is sent. If no folder
    // is set this throws, and the request isn't sent.
    const std::shared_ptr<Saved> saved = Save(request);
    try {
        const SfcResponsePtr response = co_await _endpoint->SendAsync(request, cancellation);
        if (saved) Remove(request);
        co_return response;
    } catch (...) {
        // The file stays after any exception, a cancellation included, and from now on RetryAsync
        // may take it.
        if (saved) saved->IsUnderWay = false;
        throw;
    }
}

void SfcCriticalRetry::Abort(const SfcRequestPtr& request) {
    _endpoint->Abort(request);
    Remove(request);
}

Task<> SfcCriticalRetry::RetryAsync() {
    // A copy of the pointer, so that the loop can compare the folder of the start with the current
    // one.
    const std::shared_ptr<IDirectory> directory = Directory();
    SfcCriticalRetryArgs outcome;
    for (const std::string& name : OldestFirst(*directory)) {
        if (directory != Directory()) break;  // another account has logged in meanwhile
        // Its own SendAsync still waits for an answer; sent from here too, it could reach the
        // server twice.
        if (IsUnderWay(*directory, name)) continue;
        const auto request = Load(*directory, name);
        if (!request) {
            TryRemove(*directory, name);
            continue;
        }
        const bool isOutdated = request->Attribute.Critical == CriticalLevel::Low &&
                                _session->Current().LastDeviceUid != _device->DeviceUid();
        // An outdated request isn't sent at all. One that gets no response is reported as skipped
        // too, but its file stays for the next call.
        const bool isSent = !isOutdated && (co_await _endpoint->SendWithIErrorAsync(request)).Response;
        if (isOutdated || isSent) TryRemove(*directory, name);
        (isSent ? outcome.SentRequests : outcome.SkippedRequests).push_back(request);
    }
    if (!outcome.SentRequests.empty() || !outcome.SkippedRequests.empty()) CriticalRetriesSent(outcome);
}

void SfcCriticalRetry::Purge() {
    RefuseIfUnset(Directory());
    for (const std::string& name : Directory()->Scan(FileType::File))
        TryRemove(*Directory(), name);
}

const std::shared_ptr<IDirectory>& SfcCriticalRetry::Directory() const {
    return _directories->Get(PathType::UserPersistent, PathContext::CriticalRetry);
}

std::shared_ptr<SfcCriticalRetry::Saved> SfcCriticalRetry::Save(const SfcRequestPtr& request) {
    // A stored request already has its file, which RetryAsync looks after.
    if (!request->IsCritical() || request->Retry == RetryState::Critical || !request->IsValid())
        return nullptr;
    RefuseIfUnset(Directory());
    // FreeName starts from this id, so it has to be set by then.
    if (request->SequenceId == request->SequenceIdUnset) request->SequenceId = _sequence->GetNextId();

    Remove(request);  // the same request, sent again by its caller, is still one
    try {
        const auto saved = std::make_shared<Saved>(request, Directory(), FreeName(*Directory(), *request));
        Directory()->Write(saved->Name, StoredRequest::Write(*request));
        // A name that is free again no longer stands for the request that had it.
        std::erase_if(_saved, [&](const auto& other) {
            // Entries whose request is gone are dropped here as well, while their files remain for
            // RetryAsync.
            return other->Request.expired() ||
                   (other->Name == saved->Name && other->Directory == saved->Directory);
        });
        _saved.push_back(saved);
        return saved;
    } catch (const IOException&) {
        return nullptr;
    }
}

void SfcCriticalRetry::Remove(const SfcRequestPtr& request) {
    const auto found =
        std::ranges::find(_saved, request, [](const auto& saved) { return saved->Request.lock(); });
    if (found == _saved.end()) return;
    // Uses the folder noted when saving, since another account may have logged in meanwhile.
    TryRemove(*(*found)->Directory, (*found)->Name);
    _saved.erase(found);
}

bool SfcCriticalRetry::IsUnderWay(const IDirectory& directory, std::string_view name) const {
    return std::ranges::any_of(_saved, [&](const auto& saved) {
        // The folder counts too, as two accounts may each have a file of the same name.
        return saved->IsUnderWay && saved->Directory.get() == &directory && saved->Name == name;
    });
}

}  // namespace OvrinNet
