#include "backend/matchmaking/OfflineMatchmaking.h"

#include "backend/core/errors/DisconnectionException.h"
#include "engine/log/Debug.h"

namespace OvrinNet {

OfflineMatchmaking::OfflineMatchmaking(Ref<SfcContext> context, Ref<NetworkInformation> network,
                                       Ref<SfcToken> token)
    : MatchmakingConnection(ServiceName, std::move(context), std::move(network), std::move(token)) {
    Endpoint.UnrecoverableException() += Bind<&OfflineMatchmaking::OnUnrecoverableException>(this);
    Endpoint.RegisterEventCallback<Answer>({this, [this](const Answer& answer) {
                                                if (_isListening) AnswerReceived(answer);
                                            }});
}

Task<> OfflineMatchmaking::ConnectAsync() {
    if (IsDisabled()) throw DisconnectionException("Offline matchmaking is disabled on the Status service.");
    if (IsInUse()) throw DisconnectionException("Client is already connected.");
    _isListening = false;
    co_await Open();

    const auto request = std::make_shared<MatchmakingCreateNotificationQueueRequest>();
    request->OnRateLimitedEvent +=
        {this, [this, id = std::string(request->Id())](TimeSpan delay) { RateLimited(id, delay); }};
    const auto result = co_await Endpoint.SendWithIErrorAsync(request);
    if (result.Error) {
        Disconnect();
        throw DisconnectionException("Couldn't create the message queues.");
    }
    _isListening = true;
}

void OfflineMatchmaking::Disconnect() {
    _isListening = false;
    Endpoint.Disconnect();
}

void OfflineMatchmaking::OnUnrecoverableException(const SfcProtocolExceptionArgs& failure) {
    Debug::LogWarning("An exception was encountered within the endpoint. " + MessageOf(failure.Exception));
    // Not the endpoint's state: it has mostly hung up over this already.
    if (!_isListening) return;
    Disconnect();
    Disconnected(std::make_exception_ptr(DisconnectionTimeOutException(failure.Exception)));
}

}  // namespace OvrinNet
