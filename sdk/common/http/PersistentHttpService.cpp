#include "sdk/common/http/PersistentHttpService.h"

#include "core/events/Handler.h"
#include "engine/files/ListFiles.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "sdk/common/files/Paths.h"
#include "sdk/common/logging/Logger.h"
#include "serialization/loose/LooseJson.h"
#include "support/time/TimeSpan.h"
#include "support/time/WallClock.h"

namespace Talvera {
namespace {

constexpr Logger PersistentHttpLog("Talvera.CommonSdk.Http.PersistentHttpService");

/// Of the local time, since the year 1.
std::int64_t TicksNow() {
    constexpr std::chrono::days UntilEpoch{719'162};
    return TimeSpan(UntilEpoch + std::chrono::milliseconds(WallClock::NowMs()) + WallClock::ZoneOffset())
        .count();
}

void Delete(const std::string& file) {
    std::error_code ignored;
    std::filesystem::remove(file, ignored);
}

}  // namespace

PersistentHttpService::PersistentHttpService(IHttpService& service, std::string queueDir)
    : _service(service) {
    try {
        std::filesystem::create_directories(queueDir);
    } catch (const std::exception&) {
        PersistentHttpLog.Error(
            std::current_exception(),
            "Could not create queue directory, http request persistence will be disabled!");
        return;
    }
    _queueDir = std::move(queueDir);
    for (const std::string& file : ListFiles(*_queueDir))
        Replay(file);
}

ResponseFuture PersistentHttpService::Request(HttpRequest request) {
    if (!_queueDir) return _service.Request(std::move(request));
    _lastTicks = std::max(_lastTicks + 1, TicksNow());
    const std::string file = AddPath(*_queueDir, std::to_string(_lastTicks));
    // Its headers may well hold a secret.
    WriteFile(file, ToJson(request.ToJsonValue()), Flush::Later, Readers::Owner);
    return Send(std::move(request), file);
}

void PersistentHttpService::Replay(const std::string& file) {
    try {
        Send(HttpRequest::FromJson(ParseJson(ReadFile(file).value_or(""))), file);
    } catch (const IOException& failure) {
        PersistentHttpLog.Warn("{}", failure.what());
    } catch (const std::exception& failure) {
        PersistentHttpLog.Warn("Giving up the stored request {}: {}", file, failure.what());
        Delete(file);
    }
}

ResponseFuture PersistentHttpService::Send(HttpRequest request, const std::string& file) {
    // A request that ends because this service does keeps its file.
    const Handler<> forget(this, [file] { Delete(file); });
    const ResponseFuture response = _service.Request(std::move(request));
    response.Then(forget);
    return response.Catch([forget](const std::exception_ptr&) { forget(); });
}

}  // namespace Talvera
