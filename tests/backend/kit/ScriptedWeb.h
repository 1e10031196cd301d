#pragma once

#include <deque>

#include "backend/Framework.h"
#include "backend/http/protocols/IHttpProtocol.h"
#include "support/time/WallClock.h"
#include "tests/kit/TemporaryFolder.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace OvrinNet {

/// Takes the place of the network: exchanges wait until the test answers them.
class ScriptedProtocol final : public Trackable, public IHttpProtocol {
public:
    struct Exchange {
        RawHttpRequest Request;
        TaskCompletionSource<RawHttpResponse> Answer{};
    };

    Task<RawHttpResponse> SendAsync(RawHttpRequest request, CancellationToken token,
                                    std::optional<TimeSpan>) override;

    std::deque<Exchange> Waiting;
};

/// A backend whose web servers the test plays itself, on a date that moves only when told to.
class ScriptedWeb {
public:
    static constexpr std::int64_t Start = 1'700'000'000'000;
    static constexpr std::int64_t AccountId = 42;

    /// `settings` are laid over the sample configuration.
    explicit ScriptedWeb(LooseMap settings = {});

    /// Another backend on the same folders.
    void Restart(LooseMap settings = {});
    /// As after a login, with the token "tok". `limits` is what the server says of its commands.
    void Connect(std::int64_t accountId = AccountId, std::string_view limits = "[]");
    void Disconnect();
    void Pass(TimeSpan time);

    std::size_t Waiting() const { return _protocol->Waiting.size(); }
    /// The oldest request without an answer.
    const RawHttpRequest& Next() const;
    void Answer(RawHttpResponse response);
    void Fail(std::exception_ptr failure);
    /// A success with this JSON as its data, and perhaps more members in its envelope.
    void AnswerWith(std::string_view data, std::string_view more = {});

    template <class T>
    Ref<T> Get() {
        return _backend->Get<T>();
    }

    SimulatedDate Date{Start};
    TemporaryFolder Folder;
    std::vector<std::string> OpenedLinks;
    RecordedLog Log;
    FrameLoop Frames;

private:
    ScriptedProtocol::Exchange Take();

    std::unique_ptr<Framework> _backend;
    Ref<ScriptedProtocol> _protocol;
};

}  // namespace OvrinNet
