#pragma once

#include "backend/core/errors/RequestError.h"
#include "backend/sfc/messages/SfcRequest.h"
#include "backend/sfc/protocol/ServerEvents.h"
#include "core/tasks/CancellationToken.h"
#include "core/tasks/Task.h"
#include "runtime-kit/tasks/Forget.h"

namespace OvrinNet {

/// What a game server of any kind is spoken to through, on the main thread.
class ISfcSender {
public:
    template <class Request>
    using ResponseOf = std::shared_ptr<typename Request::ResponseType>;

    virtual ~ISfcSender() = default;

    /// Ends with the response, also with one that refuses: the request's `Error` then says so. Without a
    /// response the task fails or is cancelled, and that error tells why.
    template <class Request>
    Task<ResponseOf<Request>> SendAsync(std::shared_ptr<Request> request,
                                        CancellationToken cancellation = {}) {
        return As<typename Request::ResponseType>(
            SendRequestAsync(std::move(request), std::move(cancellation)));
    }

    /// The same with every failure as a value.
    template <class Request>
    Task<RequestResult<typename Request::ResponseType>> SendWithIErrorAsync(
        std::shared_ptr<Request> request, CancellationToken cancellation = {}) {
        return AsResult(SendAsync(request, std::move(cancellation)), request);
    }

    /// Calls back with the response, or with none.
    template <class Request>
    void Send(std::shared_ptr<Request> request, Handler<ResponseOf<Request>> callback = nullptr) {
        Forget(CallBack(SendAsync(std::move(request)), std::move(callback)));
    }

    /// Cancels a request wherever it waits. The server may have carried it out all the same.
    virtual void Abort(const SfcRequestPtr& request) = 0;

    /// `RegisterEventCallback<TopicDeleted>(Bind<&Topics::Deleted>(this))`
    template <class T>
    void RegisterEventCallback(Handler<T> callback) {
        Events().template Of<T>() += std::move(callback);
    }
    template <class T>
    void UnregisterEventCallback(const Handler<T>& callback) {
        Events().template Of<T>() -= callback;
    }
    virtual ServerEvents& Events() = 0;

protected:
    virtual Task<SfcResponsePtr> SendRequestAsync(SfcRequestPtr request, CancellationToken cancellation) = 0;

private:
    template <class T>
    static Task<std::shared_ptr<T>> As(Task<SfcResponsePtr> sending) {
        const auto response = std::dynamic_pointer_cast<T>(co_await sending);
        if (!response) throw InvalidCastException("Response type does not match.");
        co_return response;
    }

    template <class T>
    static Task<RequestResult<T>> AsResult(Task<std::shared_ptr<T>> sending, SfcRequestPtr request) {
        try {
            const auto response = co_await sending;
            co_return RequestResult<T>{response, ErrorOf(*request, nullptr)};
        } catch (...) {
            co_return RequestResult<T>{nullptr, ErrorOf(*request, std::current_exception())};
        }
    }

    template <class T>
    static Task<> CallBack(Task<std::shared_ptr<T>> sending, Handler<std::shared_ptr<T>> callback) {
        std::shared_ptr<T> response;
        try {
            response = co_await sending;
        } catch (...) {
            // The request has the error.
        }
        callback(response);
    }

    static std::shared_ptr<const RequestError> ErrorOf(const SfcRequest<>& request,
                                                       const std::exception_ptr& thrown);
};

}  // namespace OvrinNet
