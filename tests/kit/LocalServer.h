#pragma once

#include <functional>
#include <mutex>
#include <string>
#include <thread>

/// A web server on this machine that only the test can reach. It takes one request after the other.
class LocalServer {
public:
    /// Gets a request as it was sent and returns the response as it is to be sent. Says nothing for an empty
    /// one.
    using Answer = std::function<std::string(const std::string& request)>;

    explicit LocalServer(Answer answer);
    /// Hangs up on a client that is still there.
    ~LocalServer();

    std::string Url(const std::string& path) const;

    /// A complete response.
    static std::string Respond(const std::string& status, const std::string& body = {},
                               const std::string& headers = {});

private:
    void Serve();
    void SetClient(int client);
    void Talk(int client) const;

    const Answer _answer;
    int _socket;
    int _port;
    std::mutex _lock;
    int _client = -1;  // the one that is served now
    bool _isClosing = false;
    std::thread _thread;
};
