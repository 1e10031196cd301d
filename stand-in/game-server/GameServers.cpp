/*
 * Listens for clients on the loopback and serves their connections. The constructor opens one
 * acceptor for each server on the connection manager's thread; an accepted socket becomes a Peer,
 * and a coroutine answers its frames until the connection ends. A timer renews tokens alongside.
 * The pending waits keep the Listeners alive, and Stop ends them.
 */
#include "stand-in/game-server/GameServers.h"

#include <asio/ip/tcp.hpp>
#include <asio/steady_timer.hpp>
#include <deque>

#include "backend/sfc/protocol/Frame.h"
#include "backend/transport/ConnectionManager.h"
#include "stand-in/accounts/Sessions.h"
#include "stand-in/game-server/Exchange.h"
#include "stand-in/world/KeepPort.h"

namespace StandIn {

namespace {

using asio::ip::tcp;

Task<> Serve(World* world, std::shared_ptr<Peer> peer) {
    try {
        // The first frame is answered with the handshake, whatever it holds.
        co_await ReadFrame(peer->Connection);
        AnswerHandshake(*world, peer);
        // The next frame is read only after the last has been handled, so the requests of a peer
        // keep their order. An exception from a request ends the connection.
        for (;;)
            AnswerRequest(*world, peer, DecodePacket(co_await ReadFrame(peer->Connection)));
    } catch (const SocketException&) {
        // The client has gone.
    } catch (...) {
        world->Journal.NoteProblem(Describe(std::current_exception()));
    }
    const std::lock_guard lock(world->Lock);
    peer->HangUp();
    std::erase(world->Peers, peer);
}

}  // namespace

/// Lives on the servers' thread, for as long as it has something to wait for.
class GameServers::Listeners final : public Trackable, public std::enable_shared_from_this<Listeners> {
public:
    Listeners(World& world, ConnectionManager& connections)
        : _world(world), _connections(connections), _timer(connections.Thread()->Io()) {
        connections.Thread()->Stopping += Bind<&Listeners::Stop>(this);
    }

    int Listen(ServerKind server, int wanted) {
        const auto portOf = [](int port) {
            return tcp::endpoint(asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(port));
        };
        tcp::acceptor& acceptor = _acceptors.emplace_back(_connections.Thread()->Io(), tcp::v4());
        acceptor.set_option(tcp::acceptor::reuse_address(true));
        std::error_code isTaken;
        acceptor.bind(portOf(wanted), isTaken);
        // Port 0 lets the system choose a free one, so the result is read back from the acceptor
        // and can differ from the wanted port.
        if (isTaken) acceptor.bind(portOf(0));
        acceptor.listen();
        Accept(acceptor, server);
        return acceptor.local_endpoint().port();
    }

    /// Looks often, as a test may move the date at any moment.
    void KeepTokensFresh() {
        _timer.expires_after(std::chrono::milliseconds(20));
        _timer.async_wait([self = shared_from_this()](std::error_code) {
            // Cancelling the timer still calls this, with an error, so the flag is what ends the
            // loop.
            if (self->_isStopped) return;
            self->_world.Run(Call::Everybody, RenewTokens);
            self->KeepTokensFresh();
        });
    }

private:
    void Accept(tcp::acceptor& acceptor, ServerKind server) {
        acceptor.async_accept(
            [self = shared_from_this(), &acceptor, server](std::error_code error, tcp::socket socket) {
                if (self->_isStopped) return;
                if (!error)
                    self->Welcome(std::make_shared<Peer>(server, self->_connections.Adopt(socket.release())));
                self->Accept(acceptor, server);
            });
    }

    void Welcome(const std::shared_ptr<Peer>& peer) {
        const std::lock_guard lock(_world.Lock);
        _world.Peers.push_back(peer);
        // Nobody awaits the task, so Serve catches its exceptions itself and takes the peer off
        // the list when it is done.
        std::ignore = Serve(&_world, peer);
    }

    void Stop() {
        _isStopped = true;
        _timer.cancel();
        for (tcp::acceptor& acceptor : _acceptors)
            acceptor.close();
    }

    World& _world;
    ConnectionManager& _connections;
    // A deque, as adding to its end leaves the earlier acceptors in place, and the pending accepts
    // refer to them.
    std::deque<tcp::acceptor> _acceptors;
    asio::steady_timer _timer;
    bool _isStopped = false;
};

GameServers::GameServers(World& world) : _connections(std::make_unique<ConnectionManager>()) {
    _connections->Thread()->Send([&] {
        const auto listeners = std::make_shared<Listeners>(world, *_connections);
        // The index is the ServerKind, by which AddressOf looks the port up again.
        for (std::size_t index = 0; index < _ports.size(); ++index) {
            const auto server = static_cast<ServerKind>(index);
            _ports[index] = static_cast<std::uint16_t>(KeepPort(
                world, EnumName(server), [&](int wanted) { return listeners->Listen(server, wanted); }));
        }
        listeners->KeepTokensFresh();
    });
}

// Defined here, where ConnectionManager is a complete type, which the unique_ptr needs to delete
// it.
GameServers::~GameServers() = default;

}  // namespace StandIn
