#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "stand-in/world/Call.h"

namespace Havrel {
struct BaseResponse;
struct BaseRewardData;
struct RewardObject;
}  // namespace Havrel

namespace StandIn {

constexpr std::string_view Gems = PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::HC_Gems);

/// The caller's resources. What a command gives and takes through it is noted in its response, both as
/// changes and as new amounts.
///
///     Wallet wallet(call, response);
///     wallet.Spend(price.Uid, price.Amount);
///     wallet.Grant(*call.Design().Get<BaseRewardData>(rewardUid));
///
/// Where the response can carry the progress of objectives, gains and spendings count for those.
class Wallet {
public:
    using Amounts = OrderedDictionary<std::string, std::int64_t>;

    Wallet(Call& call, BaseResponse& response);

    std::int64_t Amount(std::string_view uid) const;

    void Grant(std::string_view uid, std::int64_t amount);
    /// Draws the drops and quantities of a reward. Some drops are only for a first time: it tells what
    /// those have given.
    Amounts Grant(const BaseRewardData& reward, bool isFirstTime = false, double multiplier = 1);

    /// As live events give them. Shards of a character recruit it.
    void Grant(std::span<const RewardObject> rewards, int times = 1);
    /// Refuses the command when there isn't enough. Energy that is full begins to come back from now.
    void Spend(std::string_view uid, std::int64_t amount,
               const std::string& errorType = "InsufficientResources");

    /// Adds the energy that has come back with time, up to its maximum.
    void Refill(std::string_view energyUid);

private:
    void Change(std::string_view uid, std::int64_t delta);

    Call& _call;
    BaseResponse& _response;
};

/// From 1, by the caller's experience.
int PlayerLevel(Call& call);

}  // namespace StandIn
