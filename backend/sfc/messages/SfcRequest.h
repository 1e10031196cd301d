#pragma once

#include <optional>

#include "backend/core/requests/SendingState.h"
#include "backend/sfc/messages/SfcExceptions.h"
#include "backend/sfc/messages/SfcResponse.h"
#include "backend/storage/cache/CacheKey.h"
#include "core/events/Event.h"

namespace OvrinNet {

enum class RetryState { Original, Critical };
constexpr auto WireTexts(RetryState) { return std::array{"O", "C"}; }

enum class CriticalLevel {
    /// Dropped when the account has been on another device since.
    Low,
    High
};

/// What a command is called, and how it is to be treated.
struct SfcRequestAttribute {
    std::string Id;
    /// Kept on disk until it is answered, and sent again after the next login.
    std::optional<CriticalLevel> Critical;
    /// In place of the setting "SfcNbRetries".
    std::optional<int> NbRetries;
    bool IsLogin = false;
    bool RequiresLogin = !IsLogin;
    bool CanBeRateLimited = true;
    bool CancelInsteadOfQueue = false;
};

/// A command for the game server, and what has become of it. It knows what it is answered with, so commands
/// need no registering:
///
///     struct OnlineOptionsReadRequest : SfcRequest<OnlineOptionsReadResponse> {
///         OnlineOptionsReadRequest() : SfcRequest({"c.pr"}) {}
///         FieldTable Parameters() override { return {{"k", Key}}; }
///
///         std::string Key;
///     };
template <class Response = void>
class SfcRequest;

template <>
class SfcRequest<void> {
public:
    using ResponseType = SfcResponse;
    static constexpr std::int64_t SequenceIdUnset = -1;

    virtual ~SfcRequest() = default;

    const std::string& Id() const noexcept { return Attribute.Id; }
    bool IsCritical() const noexcept { return Attribute.Critical.has_value(); }

    /// One that isn't is never sent.
    virtual bool IsValid() const { return !Check(); }
    /// What is wrong with it, where a request can tell.
    virtual std::exception_ptr Check() const { return nullptr; }

    FieldTable Fields();
    virtual FieldTable Parameters() { return {}; }

    bool IsRunning() const noexcept { return _isRunning; }
    bool IsCancelled() const noexcept { return _isCancelled; }
    bool IsError() const noexcept { return _error != nullptr; }
    bool Continue() const noexcept { return !IsError() && !IsCancelled(); }
    const std::exception_ptr& Error() const noexcept { return _error; }
    std::string ErrorString() const { return _error ? Describe(_error) : ""; }

    /// Also one that the server has refused.
    const SfcResponsePtr& GetResponse() const noexcept { return _response; }

    /// Forgets the outcome of an earlier sending.
    void Initialize();
    /// It no longer counts as running, with or without an error.
    void Fail(std::exception_ptr error) noexcept;
    void SetCancelled() noexcept;
    void SetNotConnected();
    void SetQueued(int numberPreviousRequestsQueued);
    void SetRateLimited(TimeSpan delay);
    /// Takes a response unchecked.
    void SetResponse(SfcResponsePtr response) noexcept;

    virtual SfcResponsePtr NewResponse() const = 0;
    /// Throws when they don't make one.
    virtual SfcResponsePtr ReadResponse(LooseMap& parameters) const;
    /// Null unless its responses are cached.
    virtual const CacheKey* ResponseCacheKey() const { return nullptr; }

    virtual void OnSent() {}
    /// Takes the response, and an error if that is no good.
    virtual void OnResponseReceived(SfcResponsePtr response);

    const SfcRequestAttribute Attribute;

    /// How long the answer may take. Zero stands for the setting "SfcTimeout", none for no limit.
    std::optional<TimeSpan> TimeOut = TimeSpan::zero();

    Event<TimeSpan> OnRateLimitedEvent;
    /// With the number of those of its command that wait before it.
    Event<int> OnQueuedEvent;

    // Set on its way.
    std::int64_t SequenceId = SequenceIdUnset;
    RetryState Retry = RetryState::Original;
    std::optional<std::string> Hash;
    std::optional<std::string> Command;  // within a composite command
    OvrinNet::SendingState SendingState = SendingState::Undefined;
    std::optional<MonotonicTime> TimeSent;

protected:
    explicit SfcRequest(SfcRequestAttribute attribute) : Attribute(std::move(attribute)) {}

    virtual bool IsItsResponse(const SfcResponse& response) const = 0;

private:
    SfcResponsePtr _response;
    std::exception_ptr _error;
    bool _isRunning = false;
    bool _isCancelled = false;
};

using SfcRequestPtr = std::shared_ptr<SfcRequest<>>;

template <class T>
class SfcRequest : public SfcRequest<void> {
public:
    using ResponseType = T;

    std::shared_ptr<T> Response() const { return std::static_pointer_cast<T>(GetResponse()); }

    SfcResponsePtr NewResponse() const override { return std::make_shared<T>(); }

    const CacheKey* ResponseCacheKey() const override {
        if constexpr (requires { T::Cacheable; }) return &TypeCacheKey<T>();
        return nullptr;
    }

protected:
    explicit SfcRequest(SfcRequestAttribute attribute) : SfcRequest<void>(std::move(attribute)) {}

    bool IsItsResponse(const SfcResponse& response) const final { return dynamic_cast<const T*>(&response); }
};

}  // namespace OvrinNet
