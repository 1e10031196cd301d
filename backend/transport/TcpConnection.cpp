/*
 * Implements `IConnection` on an asio socket, plain or under TLS. Public calls are posted to the
 * socket thread, which queues reads and writes and has at most one of each under way; the handler
 * of one starts the next. `End` is where a connection finishes: it keeps the first failure, closes
 * the socket and completes the waiting closes. Closing the socket makes the pending handlers run,
 * and these fail what is left in their queues. `CloseWhenDrained` is tried whenever a queue runs
 * empty, so a close can wait for earlier work.
 */
#include "backend/transport/TcpConnection.h"

#include <asio/ip/tcp.hpp>
#include <asio/ssl.hpp>
#include <asio/steady_timer.hpp>
#include <asio/write.hpp>
#include <deque>

namespace OvrinNet {

namespace {

using asio::ip::tcp;
using Bytes = std::vector<std::byte>;
using Clock = std::chrono::steady_clock;

constexpr std::size_t FirstBufferSize = 64 * 1024;

std::exception_ptr Failure(SocketError code, const std::string& message) {
    return std::make_exception_ptr(SocketException(code, message));
}

std::exception_ptr NotConnected() {
    return Failure(SocketError::NotConnected, "The socket is not connected.");
}
std::exception_ptr WasShutDown() {
    return Failure(SocketError::Shutdown, "The connection has been shut down.");
}
std::exception_ptr WasReset() {
    return Failure(SocketError::ConnectionReset, "The connection has been reset.");
}

/// All its state belongs to the socket thread. Each operation under way holds it.
class TcpConnection final : public Trackable,
                            public IConnection,
                            public std::enable_shared_from_this<TcpConnection> {
public:
    TcpConnection(std::shared_ptr<SocketThread> thread, int socket, bool isIPv6,
                  std::optional<ConnectionIdleHandler> idle)
        : _thread(std::move(thread)),
          _socket(_thread->Io(), isIPv6 ? tcp::v6() : tcp::v4(), socket),
          _idleTimer(_thread->Io()),
          _idle(std::move(idle)) {}

    // Separate from the constructor because `weak_from_this` yields nothing until a `shared_ptr`
    // owns the object.
    void Start() {
        std::error_code ignored;
        _socket.set_option(tcp::no_delay(true), ignored);  // messages are written whole
        // Whoever holds it last may be another thread, so it is asked for, not pointed to.
        _thread->Stopping += {this, [weak = weak_from_this()] {
                                  if (const auto self = weak.lock()) self->End(WasReset());
                              }};
        // `Stopping` has already been raised by then, so the handler just added would not be
        // called for it.
        if (_thread->IsStopping()) return Reset(WasReset());
        if (_idle) WatchForIdleness();
    }

    Task<Bytes> Read(std::size_t size) override {
        // This isn't a coroutine, so a bad argument throws at the call itself and not through the
        // task.
        if (size == 0) throw ArgumentOutOfRangeException("size");
        return WhileOpen<Bytes>([this, size](const auto& done) {
            _reads.push_back({done, size});
            // Only the first in the queue starts the chain; with others before it, `OnRead` gets
            // to it in its turn.
            if (_reads.size() == 1) ReadMore();
        });
    }

    Task<> Write(Bytes data) override {
        if (data.empty()) throw ArgumentException("Cannot write empty data.", "data");
        return WhileOpen<void>([this, data = std::move(data)](const auto& done) mutable {
            _writes.push_back({done, std::move(data)});
            if (_writes.size() == 1) WriteNext();
        });
    }

    Task<> AuthenticateAsClient(std::string hostname, std::string trustedCertificate) override {
        return WhileOpen<void>([=, this](const auto& done) {
            SetUpTls(hostname, trustedCertificate);
            _tls->async_handshake(asio::ssl::stream_base::client,
                                  [self = shared_from_this(), done](std::error_code error) {
                                      if (!error) return done.SetResult();
                                      done.SetException(Failure(SocketError::Other, error.message()));
                                  });
        });
    }

    Task<> Close(CloseType type) override {
        return OnThread<void>([this, type](const auto& done) {
            // Only a forced close may follow another. `End` then completes the tasks of both.
            if (_hasEnded || (_closeType && type != CloseType::Forced))
                return done.SetException(NotConnected());
            _closeType = type;
            _closes.push_back(done);
            type == CloseType::Forced ? Reset(WasReset()) : CloseWhenDrained();
        });
    }

private:
    struct ReadOperation {
        TaskCompletionSource<Bytes> Done;
        std::size_t Size;
        Bytes Buffer;
        std::size_t Cursor = 0;
    };
    struct WriteOperation {
        TaskCompletionSource<> Done;
        Bytes Buffer;
    };

    template <class T, class Begin>
    Task<T> OnThread(Begin begin) {
        const TaskCompletionSource<T> done;
        // `begin` captures a bare `this`, so `self` has to keep the connection alive until it has
        // run. Posting even from the socket thread keeps the operations in the order of their
        // calls.
        _thread->Post([self = shared_from_this(), done, begin = std::move(begin)]() mutable {
            try {
                begin(done);
            } catch (...) {
                // `begin` may have settled the task before it threw, and then the first outcome
                // stands.
                done.TrySetException(std::current_exception());
            }
        });
        // Its one reader may take the bytes instead of copying them.
        Task<T> task = done.Task();
        task.State()->SetHasOneReader(true);
        return task;
    }

    template <class T, class Begin>
    Task<T> WhileOpen(Begin begin) {
        return OnThread<T>([this, begin = std::move(begin)](const auto& done) mutable {
            // Callers that come after the end get the failure that caused it, not a general one.
            if (_hasEnded) return done.SetException(_failure);
            if (_closeType) return done.SetException(NotConnected());
            begin(done);
        });
    }

    void OnStream(auto operation) { _tls ? operation(*_tls) : operation(_socket); }

    void ReadMore() {
        ReadOperation& read = _reads.front();
        // The buffer grows only once it is full, to twice what has arrived. A read of 200,000
        // bytes has room for 65,536, then 131,072, then 200,000. It never exceeds `Size`, so bytes
        // of the next read stay in the stream.
        if (read.Cursor == read.Buffer.size())
            read.Buffer.resize(std::min(read.Size, std::max(FirstBufferSize, 2 * read.Cursor)));
        OnStream([&](auto& stream) {
            // asio writes straight into the queued operation. Later calls may still append to the
            // deque, since `push_back` leaves references to its elements valid.
            stream.async_read_some(asio::buffer(read.Buffer) + read.Cursor,
                                   std::bind_front(&TcpConnection::OnRead, shared_from_this()));
        });
    }

    void OnRead(std::error_code error, std::size_t count) {
        // A handler that had already succeeded may still be waiting to run when the connection
        // ends, so the flag counts as well as the error.
        if (error || _hasEnded) return FailAll(_reads, error);
        _lastActivity = Clock::now();
        if ((_reads.front().Cursor += count) < _reads.front().Size) return ReadMore();

        ReadOperation read = std::move(_reads.front());
        _reads.pop_front();
        // The finished read is off the queue by now, as `ReadMore` works on the front. If it was
        // the last, a graceful close may have been waiting for it.
        _reads.empty() ? CloseWhenDrained() : ReadMore();
        read.Done.SetResult(std::move(read.Buffer));
    }

    void WriteNext() {
        OnStream([&](auto& stream) {
            // `async_write` may need several partial writes for one buffer, so a second one begun
            // meanwhile could mix its bytes in. Hence one at a time.
            asio::async_write(stream, asio::buffer(_writes.front().Buffer),
                              std::bind_front(&TcpConnection::OnWritten, shared_from_this()));
        });
    }

    void OnWritten(std::error_code error, std::size_t) {
        if (error || _hasEnded) return FailAll(_writes, error);
        _lastActivity = Clock::now();
        // Copied out, because `pop_front` destroys the operation that holds it.
        const TaskCompletionSource<> done = _writes.front().Done;
        _writes.pop_front();
        _writes.empty() ? CloseWhenDrained() : WriteNext();
        done.SetResult();
    }

    /// Only from the handler of the queue's first operation: until then its buffer is in use.
    template <class Operation>
    void FailAll(std::deque<Operation>& operations, std::error_code error) {
        if (error == asio::error::eof || error == asio::ssl::error::stream_truncated) {
            End(WasShutDown());
        } else {
            Reset(error == asio::error::connection_reset ? WasReset()
                                                         : Failure(SocketError::Other, error.message()));
        }
        // `_failure` may be older than this error. After a forced close the pending read reports
        // an aborted operation, but its caller gets the reset that `End` had stored.
        for (const Operation& operation : std::exchange(operations, {}))
            operation.Done.SetException(_failure);
    }

    // Does nothing until a close has been asked for and the writes are done. A graceful close with
    // reads pending shuts only the sending side, and the last read calls this again. An immediate
    // one goes straight to `End`, which makes those reads fail.
    void CloseWhenDrained() {
        if (!_closeType || _hasEnded || !_writes.empty()) return;
        std::error_code ignored;
        if (_closeType == CloseType::Graceful && !_reads.empty()) {
            _socket.shutdown(tcp::socket::shutdown_send, ignored);
        } else if (_tls && _reads.empty()) {
            // The peer is told, but its answer isn't waited for.
            SSL_set_shutdown(_tls->native_handle(), SSL_RECEIVED_SHUTDOWN);
            _tls->async_shutdown([self = shared_from_this()](std::error_code) { self->End(WasShutDown()); });
        } else {
            End(WasShutDown());
        }
    }

    void Reset(std::exception_ptr failure) {
        std::error_code ignored;
        // Lingering for zero seconds makes `close` drop unsent data and send a reset instead of an
        // orderly end. It has to be set while the socket is still open.
        if (!_hasEnded) _socket.set_option(tcp::socket::linger(true, 0), ignored);
        End(std::move(failure));
    }

    // Only the first call counts, so its failure is the one reported. Queued reads and writes
    // aren't failed here, as asio may still use their buffers; their handlers do it. Pending
    // closes succeed whatever the reason for the end.
    void End(std::exception_ptr failure) {
        if (std::exchange(_hasEnded, true)) return;
        _failure = std::move(failure);
        std::error_code ignored;
        _socket.close(ignored);
        _idleTimer.cancel();
        for (const auto& done : std::exchange(_closes, {}))
            done.SetResult();
    }

    void SetUpTls(const std::string& hostname, const std::string& trustedCertificate) {
        // May be local: the `SSL` object made from it holds its own reference to the settings.
        asio::ssl::context context(asio::ssl::context::tls_client);
        SSL_CTX_set_min_proto_version(context.native_handle(), TLS1_2_VERSION);
        context.set_default_verify_paths();
        if (!trustedCertificate.empty()) context.add_certificate_authority(asio::buffer(trustedCertificate));
        _tls.emplace(_socket, context);
        _tls->set_verify_mode(asio::ssl::verify_peer);
        // The chain check alone would accept a valid certificate of some other host. This one ties
        // it to the name asked for.
        _tls->set_verify_callback(asio::ssl::host_name_verification(hostname));
        // Names the host in the handshake, so a server with several hosts can choose the right
        // certificate.
        SSL_set_tlsext_host_name(_tls->native_handle(), hostname.c_str());
    }

    void WatchForIdleness() {
        // Reads and writes only move `_lastActivity` and leave the timer alone. With a delay of 30
        // s and activity at 20 s, it fires at 30 s, finds the line not quiet and is set for 50 s.
        _idleTimer.expires_at(_lastActivity + _idle->Delay);
        _idleTimer.async_wait([weak = weak_from_this()](std::error_code error) {
            if (const auto self = weak.lock(); self && !error && !self->_hasEnded) self->CheckIdleness();
        });
    }

    void CheckIdleness() {
        const bool isQuiet = Clock::now() >= _lastActivity + _idle->Delay;
        // Counts the idle call as activity; otherwise the new expiry would lie in the past and the
        // timer would fire at once.
        if (isQuiet) _lastActivity = Clock::now();
        // Set before the callback runs, so that if it throws, `Reset` cancels this wait too.
        WatchForIdleness();
        try {
            if (isQuiet && _writes.empty() && !_closeType) _idle->Callback();
        } catch (...) {
            Reset(std::current_exception());
        }
    }

    // Declared first and so destroyed last: the socket and the timer need its `io_context` until
    // they are gone.
    const std::shared_ptr<SocketThread> _thread;
    tcp::socket _socket;
    // Refers to `_socket`, which must be declared before it to outlive it.
    std::optional<asio::ssl::stream<tcp::socket&>> _tls;
    std::deque<ReadOperation> _reads;
    std::deque<WriteOperation> _writes;

    asio::steady_timer _idleTimer;
    const std::optional<ConnectionIdleHandler> _idle;
    Clock::time_point _lastActivity = Clock::now();

    std::optional<CloseType> _closeType;
    std::vector<TaskCompletionSource<>> _closes;
    bool _hasEnded = false;
    std::exception_ptr _failure;
};

}  // namespace

std::shared_ptr<IConnection> MakeTcpConnection(std::shared_ptr<SocketThread> thread, int socket, bool isIPv6,
                                               std::optional<ConnectionIdleHandler> idle) {
    const auto connection =
        std::make_shared<TcpConnection>(std::move(thread), socket, isIPv6, std::move(idle));
    connection->Start();
    return connection;
}

}  // namespace OvrinNet
