#pragma once

#include "backend/http/validation/ValidatorLibrary.h"
#include "backend/services/rules/HttpResponseException.h"
#include "backend/services/rules/ValidatorHelper.h"
#include "backend/storage/cache/CacheController.h"
#include "core/errors/EnumName.h"

namespace OvrinNet {
class AccountInformation;
}

namespace OvrinNet::WebServices {

class GamerIdInformation;

/// What is checked before a command goes out, which answers are refusals, and what an answer means for the
/// cache. Each family of commands writes its rules in the words of this class.
class CommandRules final : public Trackable {
public:
    CommandRules(Ref<ValidatorLibrary> validators, Ref<CacheController> cache,
                 Ref<AccountInformation> account, Ref<GamerIdInformation> gamerId);

    std::int64_t OwnAccountId() const;
    const GamerIdInformation& OwnGamerId() const { return *_gamerId; }
    CacheController& Cache() const { return *_cache; }

    template <class Message>
    void Check(std::function<void(const Message&)> validator) {
        _validators->Add<Message>(std::move(validator));
    }

    /// The `accountId` of each of these bodies has to be another player's.
    template <class... Bodies>
    void CheckAccountId() {
        (Check<Bodies>([this](const Bodies& body) {
             ValidatorHelper::IsAccountIdValid(body.accountId, OwnAccountId());
         }),
         ...);
    }

    /// These reasons fail the command, each with its message.
    template <class Response, auto Reason = &Response::failureReasonCode>
    void Refusals(std::vector<std::pair<typename Response::FailureReasonCode, std::string>> refusals) {
        Check<Response>([refusals = std::move(refusals)](const Response& response) {
            for (const auto& [reason, message] : refusals) {
                if (response.*Reason == reason) throw HttpResponseException(typeid(Response), message);
            }
        });
    }

    /// Any reason fails the command, with its name as the message.
    template <class... Responses>
    void RefusalsByName() {
        (Check<Responses>([](const Responses& response) {
             if (response.failureReasonCode != Responses::FailureReasonCode::None)
                 throw HttpResponseException(typeid(Responses), EnumName(response.failureReasonCode));
         }),
         ...);
    }

    /// When the command has succeeded and a `Cached` is in the cache, `change(cached, body)` brings that up
    /// to date and tells whether it had to. One that also takes the response isn't called without it.
    template <class Command, class Cached, class Change>
    void Updates(Change change) {
        using Body = typename Command::BodyType;
        using Response = typename Command::ResponseType;
        Observe<Command, Cached>(
            [change](const LooseValue& body, LooseValue& response, CacheEntry& entry, CacheContext&) {
                if (entry.Object.IsNull()) return false;
                Cached cached = FromJsonValue<Cached>(entry.Object);
                bool isChanged = false;
                if constexpr (std::invocable<Change, Cached&, Body>) {
                    isChanged = change(cached, FromJsonValue<Body>(body));
                } else if (!response.IsNull()) {
                    isChanged = change(cached, FromJsonValue<Body>(body), FromJsonValue<Response>(response));
                }
                if (isChanged) entry.Object = ToJsonValue(cached);
                return isChanged;
            });
    }

    /// When the command has succeeded, the cached `Cached` is out of date.
    template <class Command, class Cached>
    void Invalidates() {
        Observe<Command, Cached>([](const LooseValue&, LooseValue&, CacheEntry& entry, CacheContext&) {
            entry.Object = nullptr;
            return true;
        });
    }

    /// The cached response answers only the very body that it was the answer to.
    void AnswersEqualBodyOnly(const CacheKey& response);

private:
    template <class Command, class Cached>
    void Observe(WriteObserver observer) {
        _cache->RegisterWriteObserver(TypeCacheKey<typename Command::ResponseType>(), TypeCacheKey<Cached>(),
                                      std::move(observer), 0);
    }

    const Ref<ValidatorLibrary> _validators;
    const Ref<CacheController> _cache;
    const Ref<AccountInformation> _account;
    const Ref<GamerIdInformation> _gamerId;
};

void AddBlockingRules(CommandRules& rules);
void AddFriendRules(CommandRules& rules);
void AddGamerIdRules(CommandRules& rules);
void AddGuildGiftAndStorageRules(CommandRules& rules);
void AddGuildMemberRules(CommandRules& rules);
void AddGuildProfileRules(CommandRules& rules);
void AddLeaderboardRules(CommandRules& rules);

}  // namespace OvrinNet::WebServices
