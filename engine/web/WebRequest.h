#pragma once

#include <atomic>
#include <chrono>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/routines/AsyncOperation.h"
#include "engine/web/DownloadHandler.h"

namespace Ostrel {

class WebOperation;

/// What to ask of a server, or of a file at a "file://" address.
struct WebRequest {
    using Headers = std::vector<std::pair<std::string, std::string>>;

    static WebRequest Get(std::string url) { return {"GET", std::move(url)}; }
    static WebRequest Put(std::string url, std::string body) {
        return {"PUT", std::move(url), {}, std::move(body)};
    }

    /// Sends it. The answer is there once the operation is done.
    std::shared_ptr<WebOperation> Send() const& { return WebRequest(*this).Send(); }
    std::shared_ptr<WebOperation> Send() &&;

    std::string Method;
    std::string Url;
    Headers RequestHeaders{};
    std::string Body{};
    /// For the whole exchange; none for 0.
    std::chrono::milliseconds Timeout{0};
    /// The body is kept in memory unless a handler takes it.
    std::shared_ptr<DownloadHandler> Handler{};
    /// Otherwise a redirection is the answer.
    bool FollowsRedirects = true;
    /// A longer body ends the request with a `DataProcessingError`; no limit for 0.
    std::uint64_t MostBodyBytes = 0;
    /// A certificate in PEM form that is trusted beside the system's.
    std::string TrustedCertificate{};
};

enum class WebResult {
    InProgress,
    Success,
    /// No answer: the server can't be reached, or took too long, or the request was aborted.
    ConnectionError,
    /// The server answered with a status of 400 or above.
    ProtocolError,
    /// The download handler refused the body, or it was too long.
    DataProcessingError
};

/// A request that has been sent, and its answer.
class WebOperation final : public AsyncOperation {
public:
    explicit WebOperation(WebRequest request);

    const WebRequest& Request() const noexcept { return _request; }
    void Abort() noexcept;

    std::uint64_t DownloadedBytes() const noexcept {
        return _downloadedBytes.load(std::memory_order_relaxed);
    }

    // The rest is to be read once the operation is done.

    WebResult Result() const noexcept { return IsDone() ? _result : WebResult::InProgress; }
    /// 0 when there was no answer.
    int ResponseCode() const noexcept { return _responseCode; }
    /// Empty for a success.
    const std::string& Error() const noexcept { return _error; }
    const WebRequest::Headers& ResponseHeaders() const noexcept { return _responseHeaders; }
    /// Names compare without regard to case.
    std::optional<std::string> ResponseHeader(std::string_view name) const;
    /// The body, unless the request had a download handler of its own.
    const std::string& Data() const noexcept { return _buffer.Data; }

private:
    friend class WebTransfer;

    const WebRequest _request;
    BufferDownloadHandler _buffer;
    WebRequest::Headers _responseHeaders;
    std::string _error;
    int _responseCode = 0;
    WebResult _result = WebResult::InProgress;
    std::atomic<std::uint64_t> _downloadedBytes{0};
    std::atomic<bool> _isAborted{false};
};

}  // namespace Ostrel
