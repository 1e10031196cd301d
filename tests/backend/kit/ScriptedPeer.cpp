/*
 * Plays the server's end of one connection on real sockets. The constructor listens on a loopback
 * port and starts a thread, which accepts one client, performs the TLS handshake if there is a
 * certificate, and runs the script on a Line. The destructor may come at any moment, so it shuts
 * the sockets down to wake the thread, joins it and only then closes them. The lock guards _client
 * and _isClosing, which both threads use.
 */
#include "tests/backend/kit/ScriptedPeer.h"

#include <csignal>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <unistd.h>

#include "core/errors/Errors.h"

namespace OvrinNet {

namespace {

// Result is a parameter because OpenSSL's release functions differ in what they return: BIO_free
// gives an int, X509_free nothing. A null object is not released.
template <class T, class Result>
auto Own(T* object, Result (*release)(T*)) {
    return std::unique_ptr<T, Result (*)(T*)>(object, release);
}

std::string Written(const std::function<void(BIO*)>& write) {
    const auto memory = Own(BIO_new(BIO_s_mem()), BIO_free);
    write(memory.get());
    char* text = nullptr;
    // The text still belongs to the BIO, so it is copied before the BIO is freed.
    const long size = BIO_get_mem_data(memory.get(), &text);
    return {text, text + size};
}

auto ServerContext(const TestCertificate& certificate) {
    auto context = Own(SSL_CTX_new(TLS_server_method()), SSL_CTX_free);
    // The certificate must come first: reading it skips other PEM blocks, and a key in front would
    // be used up. The BIO reads from this string without copying it, so the string has to outlive
    // it.
    const std::string both = certificate.Certificate + certificate.Key;
    const auto memory = Own(BIO_new_mem_buf(both.c_str(), -1), BIO_free);
    // The context takes its own reference, so the certificate can be freed right after, as can the
    // key below.
    SSL_CTX_use_certificate(context.get(),
                            Own(PEM_read_bio_X509(memory.get(), nullptr, nullptr, nullptr), X509_free).get());
    SSL_CTX_use_PrivateKey(
        context.get(),
        Own(PEM_read_bio_PrivateKey(memory.get(), nullptr, nullptr, nullptr), EVP_PKEY_free).get());
    return context;
}

}  // namespace

TestCertificate::TestCertificate(const std::string& hostname) {
    const auto key = Own(EVP_PKEY_Q_keygen(nullptr, nullptr, "EC", "P-256"), EVP_PKEY_free);
    const auto certificate = Own(X509_new(), X509_free);
    // Valid from an hour ago until an hour from now.
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -3600);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
    // Points into the certificate and is not freed separately.
    X509_NAME* name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC,
                               reinterpret_cast<const unsigned char*>(hostname.c_str()), -1, -1, 0);
    // Issuer and subject are the same and the signature is made with its own key, so a client has
    // to be told to trust it.
    X509_set_issuer_name(certificate.get(), name);
    X509_set_pubkey(certificate.get(), key.get());
    X509_sign(certificate.get(), key.get(), EVP_sha256());

    Certificate = Written([&](BIO* memory) { PEM_write_bio_X509(memory, certificate.get()); });
    Key = Written([&](BIO* memory) {
        PEM_write_bio_PrivateKey(memory, key.get(), nullptr, nullptr, 0, nullptr, nullptr);
    });
}

std::string ScriptedPeer::Line::Read(std::size_t count) {
    std::string bytes(count, '\0');
    std::size_t filled = 0;
    while (filled < count) {
        // One call may bring less than was asked for, hence the loop. Zero or an error ends it,
        // and the string is cut to what came.
        const long got = _tls ? SSL_read(_tls, &bytes[filled], static_cast<int>(count - filled))
                              : read(_socket, &bytes[filled], count - filled);
        if (got <= 0) break;
        filled += static_cast<std::size_t>(got);
    }
    bytes.resize(filled);
    return bytes;
}

// Reads byte by byte so that nothing after the end mark is taken: from "a\r\nbc", up to "\r\n",
// the next read begins at "b".
std::string ScriptedPeer::Line::ReadUpTo(std::string_view end) {
    std::string bytes;
    for (std::string next; !bytes.ends_with(end) && !(next = Read(1)).empty();)
        bytes += next;
    return bytes;
}

void ScriptedPeer::Line::Write(std::string_view bytes) {
    while (!bytes.empty()) {
        const long sent = _tls ? SSL_write(_tls, bytes.data(), static_cast<int>(bytes.size()))
                               : write(_socket, bytes.data(), bytes.size());
        // A client that has gone ends the writing silently, and the script goes on.
        if (sent <= 0) return;
        bytes.remove_prefix(static_cast<std::size_t>(sent));
    }
}

void ScriptedPeer::Line::WaitForEnd() {
    while (!Read(1024).empty()) {
    }
}

ScriptedPeer::ScriptedPeer(std::function<void(Line& line)> script, std::optional<TestCertificate> certificate)
    : _listener(socket(AF_INET, SOCK_STREAM, 0)) {
    // Applies to the whole process: writing to a closed connection then returns an error instead
    // of ending the program.
    std::signal(SIGPIPE, SIG_IGN);
    // The port is left at zero, so the system picks a free one, which getsockname then reports.
    // Listening starts before the thread does, so a client can connect as soon as the constructor
    // returns.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    auto* const any = reinterpret_cast<sockaddr*>(&address);
    if (bind(_listener, any, size) != 0 || listen(_listener, 1) != 0 ||
        getsockname(_listener, any, &size) != 0)
        throw IOException("The peer can't listen.");
    _port = ntohs(address.sin_port);
    _thread = std::thread(&ScriptedPeer::Serve, this, std::move(script), std::move(certificate));
}

ScriptedPeer::~ScriptedPeer() {
    {
        const std::lock_guard lock(_lock);
        _isClosing = true;
        shutdown(_listener, SHUT_RDWR);
        if (_client >= 0) shutdown(_client, SHUT_RDWR);
    }
    // Join may already have been called. Closing waits for the thread, so that it never uses a
    // descriptor number given to something else.
    if (_thread.joinable()) _thread.join();
    if (_client >= 0) close(_client);
    close(_listener);
}

void ScriptedPeer::Serve(const std::function<void(Line& line)>& script,
                         const std::optional<TestCertificate>& certificate) {
    Line line;
    line._socket = accept(_listener, nullptr, nullptr);
    {
        const std::lock_guard lock(_lock);
        _client = line._socket;
        // The destructor may have run before _client was set and so could not shut it down; the
        // flag tells the thread to stop.
        if (_isClosing || _client < 0) return;
    }
    const int on = 1;
    // Small writes go out at once instead of being gathered.
    setsockopt(line._socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);

    // The SSL object holds its own reference to the context, which is released at the end of this
    // line.
    const auto tls = Own(certificate ? SSL_new(ServerContext(*certificate).get()) : nullptr, SSL_free);
    line._tls = tls.get();
    if (tls) SSL_set_fd(tls.get(), line._socket);
    // After a failed handshake the script does not run.
    if (!tls || SSL_accept(tls.get()) == 1) script(line);
    shutdown(line._socket, SHUT_WR);
}

}  // namespace OvrinNet
