#include "backend/transport/web-socket/WebSocketHandshake.h"

#include <fmt/format.h>

#include "backend/transport/web-socket/WebSocketFrames.h"
#include "support/bytes/Aes.h"
#include "support/bytes/Base64.h"
#include "support/bytes/HashWriter.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"
#include "support/time/WallClock.h"

namespace OvrinNet {

namespace {

constexpr std::string_view HandshakeKey = "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
constexpr std::size_t MostLineBytes = 8 << 10;
constexpr std::size_t MostHeaders = 100;
constexpr std::size_t MostBodyBytes = 1 << 20;

struct Response {
    std::vector<std::string> ValuesOf(std::string_view wanted) const {
        std::vector<std::string> values;
        for (const auto& [name, value] : Headers)
            if (EqualsIgnoreCase(name, wanted)) values.push_back(value);
        return values;
    }

    int Status = 0;
    WebSocketHeaders Headers;
    MonotonicTime HeadersTime{};
    std::string Body;
};

/// Byte by byte, as the first frame may follow the last line. The connection's end ends it too.
Task<std::string> ReadLine(std::shared_ptr<IConnection> connection) {
    std::string line;
    try {
        while (!line.ends_with("\r\n")) {
            if (line.size() == MostLineBytes)
                throw InvalidDataException("A line of the response is too long.");
            line += AsText(co_await connection->Read(1));
        }
        line.resize(line.size() - 2);
    } catch (const SocketException& failure) {
        if (failure.Code != SocketError::Shutdown) throw;
    }
    co_return line;
}

Task<Response> ReadResponse(std::shared_ptr<IConnection> connection) {
    const std::string statusLine = co_await ReadLine(connection);
    if (!statusLine.starts_with("HTTP/1.1 ")) throw InvalidDataException("Not an HTTP response.");
    Response response{Parse<int>(Split(statusLine, ' ')[1])};

    for (std::string line; !(line = co_await ReadLine(connection)).empty();) {
        if (response.Headers.size() == MostHeaders)
            throw InvalidDataException("The response has too many headers.");
        const std::size_t colon = line.find(':');
        response.Headers.emplace_back(line.substr(0, colon),
                                      colon == line.npos ? "" : Trim(line.substr(colon + 1)));
    }

    response.HeadersTime = WallClock::Steady();

    const auto lengths = response.ValuesOf("Content-Length");
    const std::size_t length = lengths.size() == 1 ? TryParse<std::size_t>(lengths[0]).value_or(0) : 0;
    if (length > MostBodyBytes) throw InvalidDataException("The body of the response is too long.");
    if (length > 0) response.Body = AsText(co_await connection->Read(length));
    co_return response;
}

void CheckHeader(const Response& response, std::string_view name, std::string_view expected,
                 bool caseCounts = false) {
    const auto values = response.ValuesOf(name);
    if (values.empty()) throw KeyNotFoundException(fmt::format(R"(Missing value for header "{}".)", name));
    if (values.size() > 1)
        throw InvalidDataException(fmt::format(R"(Multiple values for header "{}".)", name));
    if (caseCounts ? values[0] == expected : EqualsIgnoreCase(values[0], expected)) return;
    throw InvalidDataException(fmt::format(R"(Unexpected value for header "{}"; expected "{}", got "{}".)",
                                           name, expected, values[0]));
}

void Check(const Response& response, std::string_view clientKey) {
    if (response.Status != 101)
        throw InvalidDataException(
            fmt::format("Unexpected response code; expected [101, 101], got {}.", response.Status));
    CheckHeader(response, "Connection", "Upgrade");
    CheckHeader(response, "Upgrade", "websocket");

    HashWriter hash(HashAlgorithm::Sha1);
    hash.Write(clientKey);
    hash.Write(HandshakeKey);
    CheckHeader(response, "Sec-WebSocket-Accept", ToBase64(hash.Finish()), true);
}

DebugHeaders ForDebugging(const WebSocketHeaders& headers) {
    DebugHeaders shown;
    for (const auto& [name, value] : headers)
        shown.Set(name, value);
    return shown;
}

std::vector<std::byte> RequestBytes(const Url& url, const WebSocketHeaders& headers) {
    std::string text = fmt::format("GET {} HTTP/1.1\r\n", url.PathAndQuery());
    for (const auto& [name, value] : headers)
        text += fmt::format("{}: {}\r\n", name, value);
    const auto bytes = AsBytes(text += "\r\n");
    return {bytes.begin(), bytes.end()};
}

[[noreturn]] void FailHandshake() {
    throw WebSocketProtocolException(1002, false, "Protocol handshake failed.", std::current_exception());
}

}  // namespace

Task<> ShakeHands(std::shared_ptr<IConnection> connection, Url url, WebSocketHeaders headers,
                  DebugReport report, MonotonicTime start) {
    const std::string key = ToBase64(Aes::NewVector());  // sixteen bytes that nobody can guess
    const std::string host = url.Host.find(':') == std::string::npos ? url.Host : '[' + url.Host + ']';
    headers.insert(headers.begin(), {{"Host", host},
                                     {"Connection", "Upgrade"},
                                     {"Upgrade", "websocket"},
                                     {"Sec-WebSocket-Version", "13"},
                                     {"Sec-WebSocket-Key", key}});

    const std::string port = url.Port ? fmt::format(":{}", *url.Port) : "";
    report(HttpRequestEvent{"GET", fmt::format("{}://{}{}{}", url.Scheme, host, port, url.PathAndQuery()),
                            ForDebugging(headers)});
    co_await connection->Write(RequestBytes(url, headers));
    try {
        const Response response = co_await ReadResponse(connection);
        report(HttpResponseEvent{
            .Status = response.Status,
            .Headers = ForDebugging(response.Headers),
            .HeaderDelta = duration_cast<std::chrono::milliseconds>(response.HeadersTime - start),
            .Size = response.Body.size(),
            .Body = response.Body});
        Check(response, key);
    } catch (const InvalidDataException&) {
        FailHandshake();
    } catch (const KeyNotFoundException&) {
        FailHandshake();
    }
}

}  // namespace OvrinNet
