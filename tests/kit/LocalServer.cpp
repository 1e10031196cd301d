/*
 * A small HTTP server on the loopback address, which answers requests with a given function. One
 * thread accepts clients and serves them one after the other, a single request for each
 * connection. The destructor wakes that thread from whatever call it is blocked in and waits for
 * it; `_lock` guards the client socket and the closing flag that both sides use.
 */
#include "tests/kit/LocalServer.h"

#include <cstdlib>
#include <netinet/in.h>
#include <stdexcept>
#include <sys/socket.h>
#include <unistd.h>

LocalServer::LocalServer(Answer answer)
    : _answer(std::move(answer)), _socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    auto* const plain = reinterpret_cast<sockaddr*>(&address);
    socklen_t size = sizeof address;
    // The port was left at 0, so the system picks a free one, and `getsockname` reads it back.
    if (bind(_socket, plain, size) != 0 || listen(_socket, 8) != 0 ||
        getsockname(_socket, plain, &size) != 0) {
        throw std::runtime_error("The test's server can't listen.");
    }
    _port = ntohs(address.sin_port);
    // Started last, because the thread uses the members set above.
    _thread = std::thread([this] { Serve(); });
}

LocalServer::~LocalServer() {
    {
        const std::lock_guard lock(_lock);
        _isClosing = true;
        // Ends a `recv` that the thread may be waiting in; the shutdown of the listening socket
        // below does the same for `accept4`.
        shutdown(_client, SHUT_RDWR);
    }
    shutdown(_socket, SHUT_RDWR);
    _thread.join();
    // Closed only after the join, so the thread never works on a descriptor that is already
    // closed.
    close(_socket);
}

std::string LocalServer::Url(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(_port) + path;
}

// Each line in `headers` must bring its own line end; an empty string adds none.
std::string LocalServer::Respond(const std::string& status, const std::string& body,
                                 const std::string& headers) {
    return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) +
           "\r\n" + headers + "\r\n" + body;
}

void LocalServer::SetClient(int client) {
    const std::lock_guard lock(_lock);
    _client = client;
    // The closing may have begun between accepting this client and storing it. The destructor then
    // missed it, and without this the join could wait forever.
    if (_isClosing) shutdown(_client, SHUT_RDWR);
}

void LocalServer::Serve() {
    while (true) {
        const int client = accept4(_socket, nullptr, nullptr, SOCK_CLOEXEC);
        if (client < 0) return;
        SetClient(client);
        Talk(client);
        // Forgotten before it is closed, so the destructor can't shut down a number that the
        // system has given to another descriptor.
        SetClient(-1);
        close(client);
    }
}

void LocalServer::Talk(int client) const {
    std::string request;
    // Stays at this value until the blank line after the headers has come.
    std::size_t expected = std::string::npos;
    char bytes[4096];
    while (request.size() < expected) {
        const ssize_t received = recv(client, bytes, sizeof bytes, 0);
        if (received <= 0) return;
        request.append(bytes, static_cast<std::size_t>(received));
        const auto head = request.find("\r\n\r\n");
        if (expected != std::string::npos || head == std::string::npos) continue;
        const auto length = request.find("Content-Length: ");
        // With the blank line at 100 and a length of 5, the request is complete at 100 + 4 + 5 =
        // 109 bytes. 16 is the length of the header's name with colon and space. A match after the
        // head belongs to the body and counts as none, as does no match.
        expected = head + 4 + (length < head ? std::strtoul(request.c_str() + length + 16, nullptr, 10) : 0);
    }
    // Runs on the server's thread, so whatever the function shares with the test needs its own
    // protection.
    const std::string response = _answer(request);
    send(client, response.data(), response.size(), MSG_NOSIGNAL);
    // Until the client has read everything and closes.
    while (recv(client, bytes, sizeof bytes, 0) > 0) {
    }
}
