#include "backend/services/rules/CommandRules.h"

#include "backend/core/session/AccountInformation.h"
#include "backend/services/gamer-ids/GamerIdInformation.h"
#include "serialization/loose/LooseJson.h"

namespace OvrinNet::WebServices {

CommandRules::CommandRules(Ref<ValidatorLibrary> validators, Ref<CacheController> cache,
                           Ref<AccountInformation> account, Ref<GamerIdInformation> gamerId)
    : _validators(std::move(validators)),
      _cache(std::move(cache)),
      _account(std::move(account)),
      _gamerId(std::move(gamerId)) {
    for (const auto add : {AddBlockingRules, AddFriendRules, AddGamerIdRules, AddGuildGiftAndStorageRules,
                           AddGuildMemberRules, AddGuildProfileRules, AddLeaderboardRules})
        add(*this);
}

std::int64_t CommandRules::OwnAccountId() const { return _account->AccountId(); }

void CommandRules::AnswersEqualBodyOnly(const CacheKey& response) {
    // As text, because numbers don't keep their width in a file.
    static constexpr std::string_view answeredBody = "$request";
    _cache->RegisterWriteObserver(
        response, response,
        [](const LooseValue& body, LooseValue& answer, CacheEntry& entry, CacheContext&) {
            if (!answer.Is<LooseMap>()) return false;
            entry.Object = answer;
            entry.Object.If<LooseMap>()->Set(answeredBody, ToJson(body));
            return true;
        },
        0);
    _cache->RegisterReadObserver(
        response, response,
        [](const LooseValue& body, CacheEntry& entry, CacheContext&) {
            return entry.Object[answeredBody] == LooseValue(ToJson(body)) ? entry.Object : LooseValue();
        },
        0);
}

}  // namespace OvrinNet::WebServices
