#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

#include "core/Namespaces.h"

struct ssl_st;

namespace OvrinNet {

/// A certificate that vouches for itself, with its key. Both in PEM.
struct TestCertificate {
    explicit TestCertificate(const std::string& hostname);

    std::string Certificate;
    std::string Key;
};

/// The other end of one connection, played byte by byte on a thread of its own. It shares no code with the
/// client.
class ScriptedPeer {
public:
    class Line {
    public:
        /// Fewer when the client has hung up.
        std::string Read(std::size_t count);
        std::string ReadUpTo(std::string_view end);
        void Write(std::string_view bytes);
        void WaitForEnd();

    private:
        friend class ScriptedPeer;
        int _socket = -1;
        ssl_st* _tls = nullptr;
    };

    /// Hangs up when the script ends.
    explicit ScriptedPeer(std::function<void(Line& line)> script,
                          std::optional<TestCertificate> certificate = {});
    ~ScriptedPeer();

    std::uint16_t Port() const noexcept { return _port; }
    /// Waits for the script's end.
    void Join() { _thread.join(); }

private:
    void Serve(const std::function<void(Line& line)>& script,
               const std::optional<TestCertificate>& certificate);

    int _listener;
    std::uint16_t _port;
    std::mutex _lock;
    int _client = -1;
    bool _isClosing = false;
    std::thread _thread;
};

}  // namespace OvrinNet
