/*
 * Opens TCP connections without holding up the caller. Connect posts an operation to the socket
 * thread, the name is looked up on the pool, and the addresses found are posted back and tried in
 * turn. The first to answer is handed over as the connection. Success, failure, timeout,
 * cancellation and the thread's stopping all compete for one completion source: the first settles
 * it, and later ones leave it alone.
 */
#include "backend/transport/ConnectionManager.h"

#include <algorithm>
#include <asio/connect.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/steady_timer.hpp>

#include "backend/transport/TcpConnection.h"

namespace OvrinNet {

namespace {

using asio::ip::tcp;
using Addresses = std::vector<tcp::endpoint>;

/// Blocks, and can't be stopped: on the pool it holds up neither the sockets nor the client's end.
Addresses LookUp(const std::string& hostname, std::uint16_t port) {
    // The resolver can't be built without a context, but a blocking lookup never runs it.
    asio::io_context unused;
    std::error_code error;
    Addresses addresses;
    for (const auto& entry : tcp::resolver(unused).resolve(hostname, std::to_string(port), {}, error))
        addresses.push_back(entry.endpoint());
    if (error) throw SocketException(SocketError::Other, error.message());
    if (addresses.empty()) throw InvalidOperationException("No usable addresses.");
    // IPv6 goes first, and the resolver's order is kept within each family: v4a, v6a, v4b, v6b
    // becomes v6a, v6b, v4a, v4b.
    std::ranges::stable_partition(addresses,
                                  [](const tcp::endpoint& each) { return each.address().is_v6(); });
    return addresses;
}

/// One attempt, on the socket thread. It lives for as long as a step of it is under way.
class ConnectOperation final : public Trackable, public std::enable_shared_from_this<ConnectOperation> {
public:
    ConnectOperation(std::shared_ptr<SocketThread> thread, ConnectOptions options,
                     TaskCompletionSource<std::shared_ptr<IConnection>> done)
        : _thread(std::move(thread)),
          _options(std::move(options)),
          _done(done),
          _socket(_thread->Io()),
          _deadline(_thread->Io()),
          _patience(_thread->Io()) {}

    // Apart from the constructor, because weak_from_this works only once a shared_ptr owns the
    // object.
    void Start(std::string hostname, std::uint16_t port) {
        if (_thread->IsStopping()) return Cancel();
        // Held weakly, so that a waiting timer or registration doesn't keep a finished operation
        // alive.
        const auto cancel = [weak = weak_from_this()] {
            if (const auto self = weak.lock()) self->Cancel();
        };
        _thread->Stopping += {this, cancel};
        // Cancellation may come from another thread, so it is posted rather than run on the spot.
        _registration = _options.Cancellation.Register([thread = _thread, cancel] { thread->Post(cancel); });
        // The time starts before the lookup, and so covers it and all the attempts together.
        if (_options.Timeout) {
            _deadline.expires_after(*_options.Timeout);
            _deadline.async_wait([cancel](std::error_code error) {
                // A timer that is cancelled or destroyed calls back too, with an error, and that
                // is no timeout.
                if (!error) cancel();
            });
        }

        const auto addresses = RunOnPool([=] { return LookUp(hostname, port); });
        // The shared pointer keeps the operation alive during the lookup, even if it is cancelled
        // meanwhile.
        WhenEnded(addresses.State(), nullptr, [self = shared_from_this(), addresses] {
            self->_thread->Post([self, addresses] { self->Connect(addresses); });
        });
    }

private:
    void Connect(const Task<Addresses>& addresses) {
        // Asked again, since a posted Cancel may still be waiting in the queue.
        if (_options.Cancellation.IsCancellationRequested()) Cancel();
        if (addresses.IsFaulted()) _done.TrySetException(addresses.Failure());
        // Going on after a Cancel would open the closed socket again.
        if (_done.Task().IsCompleted()) return;
        // Runs before each attempt. Of two different addresses, the first gets three seconds and
        // the second has only the overall deadline, if there is one.
        const auto limit = [this, last = addresses.Result().back()](std::error_code,
                                                                    const tcp::endpoint& next) {
            if (next != last) {
                LimitAttempt();
            } else {
                // This also cancels the wait of the attempt before, and a callback of it that is
                // already queued sees that the time hasn't come.
                _patience.expires_at(asio::steady_timer::time_point::max());
            }
            return true;
        };
        // The bound pointer keeps the operation alive until OnConnected, which is why the
        // condition can hold a plain this.
        asio::async_connect(_socket, addresses.Result(), limit,
                            std::bind_front(&ConnectOperation::OnConnected, shared_from_this()));
    }

    /// Where IPv6 leads nowhere, the first address would take up the whole time.
    void LimitAttempt() {
        _patience.expires_after(std::chrono::seconds(3));
        _patience.async_wait([weak = weak_from_this()](std::error_code error) {
            const auto self = weak.lock();
            // The next attempt may have begun in the same moment.
            if (self && !error && self->_patience.expiry() <= std::chrono::steady_clock::now())
                self->_socket.cancel(error);
        });
    }

    void OnConnected(std::error_code error, const tcp::endpoint& address) {
        // A Cancel that came first has already closed the socket and settled the task.
        if (_done.Task().IsCompleted()) return;
        if (error)
            return _done.SetException(
                std::make_exception_ptr(SocketException(SocketError::Other, error.message())));
        // release gives up the descriptor, so the end of this operation doesn't close the
        // connection.
        _done.SetResult(MakeTcpConnection(_thread, _socket.release(), address.address().is_v6(),
                                          std::move(_options.Idle)));
    }

    void Cancel() {
        std::error_code ignored;
        // Closing ends the whole series of attempts, where the cancel in LimitAttempt only moves
        // on to the next address.
        _socket.close(ignored);
        _deadline.cancel();
        _done.TrySetCanceled();
    }

    const std::shared_ptr<SocketThread> _thread;
    ConnectOptions _options;
    const TaskCompletionSource<std::shared_ptr<IConnection>> _done;
    tcp::socket _socket;
    asio::steady_timer _deadline;
    asio::steady_timer _patience;
    CancellationRegistration _registration;
};

}  // namespace

Task<std::shared_ptr<IConnection>> ConnectionManager::Connect(std::string hostname, std::uint16_t port,
                                                              ConnectOptions options) {
    // Bad arguments throw at once; later failures arrive through the task.
    if (hostname.empty()) throw ArgumentNullException("hostname");
    if (port == 0) throw ArgumentOutOfRangeException("port");
    const TaskCompletionSource<std::shared_ptr<IConnection>> done;
    _thread->Post([=, thread = _thread] {
        std::make_shared<ConnectOperation>(thread, options, done)->Start(hostname, port);
    });
    return done.Task();
}

std::shared_ptr<IConnection> ConnectionManager::Adopt(int socket, bool isIPv6) {
    return MakeTcpConnection(_thread, socket, isIPv6, std::nullopt);
}

}  // namespace OvrinNet
