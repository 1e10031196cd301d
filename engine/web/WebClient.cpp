#include "engine/web/WebClient.h"

#include <algorithm>
#include <curl/curl.h>
#include <fmt/core.h>
#include <mutex>
#include <string_view>
#include <thread>
#include <utility>
#include <vector>

#include "core/errors/Errors.h"
#include "engine/loop/MainThread.h"
#include "engine/web/WebRequest.h"
#include "support/text/Text.h"
#include "support/text/Url.h"

namespace Ostrel {

namespace {

struct FreeHandle {
    void operator()(CURL* handle) const noexcept { curl_easy_cleanup(handle); }
    void operator()(curl_slist* list) const noexcept { curl_slist_free_all(list); }
};

}  // namespace

/// One request on its way.
class WebTransfer {
public:
    explicit WebTransfer(std::shared_ptr<WebOperation> operation) : _operation(std::move(operation)) {
        const WebRequest& request = _operation->_request;
        Set(CURLOPT_PRIVATE, this);
        Set(CURLOPT_URL, request.Url.c_str());
        Set(CURLOPT_PROTOCOLS_STR, "http,https,file");
        Set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_FOLLOWLOCATION, request.FollowsRedirects ? 1L : 0L);
        Set(CURLOPT_MAXREDIRS, 32L);
        // The proxy that the environment names would look for it on its own machine.
        if (const auto url = Url::TryParse(request.Url); url && url->IsLoopback()) Set(CURLOPT_PROXY, "");
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_TIMEOUT_MS, static_cast<long>(request.Timeout.count()));
        Set(CURLOPT_ERRORBUFFER, _error);
        Set(CURLOPT_WRITEFUNCTION, &WebTransfer::OnBody);
        Set(CURLOPT_WRITEDATA, this);
        Set(CURLOPT_HEADERFUNCTION, &WebTransfer::OnHeader);
        Set(CURLOPT_HEADERDATA, this);
        SetMethodAndBody(request);
        if (!request.TrustedCertificate.empty()) Trust(request.TrustedCertificate);
        for (const auto& [name, value] : request.RequestHeaders)
            AddHeader(value.empty() ? name + ";" : fmt::format("{}: {}", name, value));
        Set(CURLOPT_HTTPHEADER, _headers.get());
    }
    WebTransfer(const WebTransfer&) = delete;

    CURL* Handle() const noexcept { return _handle.get(); }
    bool IsAborted() const noexcept { return _operation->_isAborted; }

    void End(CURLcode code) {
        WebOperation& operation = *_operation;
        long status = 0;
        curl_easy_getinfo(Handle(), CURLINFO_RESPONSE_CODE, &status);
        operation._responseCode = static_cast<int>(status);
        if (code == CURLE_WRITE_ERROR) {
            Fail(WebResult::DataProcessingError,
                 IsTooLong() ? "The answer is too long." : "The download handler refused the data.");
        } else if (code != CURLE_OK) {
            Fail(WebResult::ConnectionError, *_error ? _error : curl_easy_strerror(code));
        } else if (status >= 400) {
            Fail(WebResult::ProtocolError, fmt::format("The server answered with status {}.", status));
        } else {
            operation._result = WebResult::Success;
        }
        Finish();
    }

    void Abort() {
        Fail(WebResult::ConnectionError, "The request was aborted.");
        Finish();
    }

private:
    template <class Value>
    void Set(CURLoption option, Value value) {
        curl_easy_setopt(Handle(), option, value);
    }

    void SetMethodAndBody(const WebRequest& request) {
        const char* usual = "GET";
        if (request.Method == "HEAD") {
            Set(CURLOPT_NOBODY, 1L);
            usual = "HEAD";
        }
        if (!request.Body.empty() || request.Method == "PUT" || request.Method == "POST") {
            Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.Body.size()));
            Set(CURLOPT_POSTFIELDS, request.Body.data());
            usual = "POST";
            AddHeader("Expect:");  // don't wait for the server's leave to send it
            const bool hasType = std::ranges::any_of(request.RequestHeaders, [](const auto& header) {
                return curl_strequal(header.first.c_str(), "Content-Type") != 0;
            });
            if (!hasType) AddHeader("Content-Type: application/octet-stream");
        }
        // A server that sends us elsewhere gets the body there. Only "303 See Other" makes a GET of a POST; a
        // method that is set by hand would stay, without the body.
        const bool isUsual = request.Method == usual;
        const long keepingBody = isUsual ? CURL_REDIR_POST_301 | CURL_REDIR_POST_302 : CURL_REDIR_POST_ALL;
        Set(CURLOPT_POSTREDIR, keepingBody);
        if (!isUsual) Set(CURLOPT_CUSTOMREQUEST, request.Method.c_str());
    }

    // It takes the place of the system's file of certificates; the system's folder of them still counts.
    void Trust(const std::string& certificate) {
        curl_blob blob{const_cast<char*>(certificate.data()), certificate.size(), CURL_BLOB_COPY};
        Set(CURLOPT_CAINFO_BLOB, &blob);
    }

    bool IsTooLong() const noexcept {
        const std::uint64_t most = _operation->_request.MostBodyBytes;
        return most != 0 && _operation->_downloadedBytes > most;
    }

    void AddHeader(const std::string& line) {
        // The list's first entry stays the same one once there is any.
        curl_slist* const list = curl_slist_append(_headers.get(), line.c_str());
        if (!_headers) _headers.reset(list);
    }

    static std::size_t OnBody(const char* bytes, std::size_t, std::size_t size, void* transfer) {
        return static_cast<WebTransfer*>(transfer)->ReceiveBody({bytes, size}) ? size : 0;
    }

    bool ReceiveBody(std::string_view bytes) noexcept {
        WebOperation& operation = *_operation;
        const std::uint64_t received = operation._downloadedBytes += bytes.size();
        if (IsTooLong()) return false;
        curl_off_t length = 0;
        curl_easy_getinfo(Handle(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        if (length > 0) operation.SetProgress(static_cast<float>(received) / static_cast<float>(length));
        try {
            DownloadHandler* const handler = operation._request.Handler.get();
            return handler ? handler->Receive(bytes) : operation._buffer.Receive(bytes);
        } catch (...) {
            return false;
        }
    }

    static std::size_t OnHeader(const char* bytes, std::size_t, std::size_t size, void* transfer) {
        auto& headers = static_cast<WebTransfer*>(transfer)->_operation->_responseHeaders;
        const std::string_view line(bytes, size);
        const auto colon = line.find(':');
        if (line.starts_with("HTTP/")) {
            headers.clear();  // those so far belonged to a redirection
        } else if (colon != std::string_view::npos) {
            headers.emplace_back(Trim(line.substr(0, colon)), Trim(line.substr(colon + 1)));
        }
        return size;
    }

    void Fail(WebResult result, std::string error) {
        _operation->_result = result;
        _operation->_error = std::move(error);
    }

    void Finish() {
        _operation->SetDone();
        MainThread().Post([operation = std::move(_operation)] { operation->Complete(); });
    }

    std::shared_ptr<WebOperation> _operation;
    const std::unique_ptr<CURL, FreeHandle> _handle{curl_easy_init()};
    std::unique_ptr<curl_slist, FreeHandle> _headers;
    char _error[CURL_ERROR_SIZE] = {};
};

class WebClient::Worker {
public:
    Worker() : _thread([this] { Run(); }) {}

    ~Worker() {
        {
            const std::lock_guard lock(_lock);
            _isStopping = true;
        }
        Wake();
        _thread.join();
        curl_multi_cleanup(_multi);
    }

    void Start(std::shared_ptr<WebOperation> operation) {
        {
            const std::lock_guard lock(_lock);
            _started.push_back(std::move(operation));
        }
        Wake();
    }

    void Wake() noexcept { curl_multi_wakeup(_multi); }

private:
    void Run() {
        while (TakeStarted()) {
            int running = 0;
            curl_multi_perform(_multi, &running);
            EndFinished();
            RemoveIf([](const WebTransfer& transfer) { return transfer.IsAborted(); });
            curl_multi_poll(_multi, nullptr, 0, 60'000, nullptr);
        }
        RemoveIf([](const WebTransfer&) { return true; });
    }

    bool TakeStarted() {
        std::vector<std::shared_ptr<WebOperation>> started;
        bool isStopping;
        {
            const std::lock_guard lock(_lock);
            started.swap(_started);
            isStopping = _isStopping;
        }
        for (auto& operation : started) {
            const auto& transfer =
                _transfers.emplace_back(std::make_unique<WebTransfer>(std::move(operation)));
            curl_multi_add_handle(_multi, transfer->Handle());
        }
        return !isStopping;
    }

    void EndFinished() {
        int left = 0;
        while (const CURLMsg* const message = curl_multi_info_read(_multi, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            const CURLcode result = message->data.result;
            WebTransfer* transfer = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            curl_multi_remove_handle(_multi, transfer->Handle());
            transfer->End(result);
            std::erase_if(_transfers, [&](const auto& other) { return other.get() == transfer; });
        }
    }

    template <class Predicate>
    void RemoveIf(Predicate isUnwanted) {
        std::erase_if(_transfers, [&](const auto& transfer) {
            if (!isUnwanted(*transfer)) return false;
            curl_multi_remove_handle(_multi, transfer->Handle());
            transfer->Abort();
            return true;
        });
    }

    CURLM* const _multi = curl_multi_init();
    std::vector<std::unique_ptr<WebTransfer>> _transfers;  // the thread's own
    std::mutex _lock;
    std::vector<std::shared_ptr<WebOperation>> _started;
    bool _isStopping = false;
    std::thread _thread;
};

WebClient::WebClient() = default;

WebClient::~WebClient() = default;

void WebClient::Start(std::shared_ptr<WebOperation> operation) {
    if (!_worker) {
        static const CURLcode initialized = curl_global_init(CURL_GLOBAL_DEFAULT);
        if (initialized != CURLE_OK) throw InvalidOperationException("The web library can't be used.");
        _worker = std::make_unique<Worker>();
    }
    _worker->Start(std::move(operation));
}

void WebClient::Stop() { _worker.reset(); }

void WebClient::Wake() noexcept {
    if (_worker) _worker->Wake();
}

}  // namespace Ostrel
