/*
 * Declares the redeeming of a reward code and the peek at one. Both send the code as a secret
 * field and get the same set of fields back, from the resources to the outcome. The outcome and
 * the kind of campaign travel as single letters, which the WireTexts tables give for the enums.
 */
#pragma once

#include "backend/sfc/messages/SfcRequest.h"

// Codes that a player types in or gets by a link.

namespace OvrinNet {

enum class CampaignType { ReferralLinkNoRewards, ReferralLinkWithRewards, RedeemableCode, InvalidCampaign };
// Indexed by the value of the enum, so RedeemableCode, which is 2, has "C". InvalidCampaign has no
// text. The array type is written out because it can't be deduced from texts mixed with nullptr.
constexpr auto WireTexts(CampaignType) { return std::array<const char*, 4>{"N", "R", "C", nullptr}; }

enum class RewardResponse {
    Success,
    InvalidCode,
    AlreadyRedeemedCode,
    DisabledCode,
    EarlyCodeRedemption,
    LateCodeRedemption,
    BlockRedemptionMaxedOut,
    CodeRedemptionMaxedOut,
    AccountRedemptionMaxedOut
};
// The texts follow the order of RewardResponse: EarlyCodeRedemption is 4 and has "E". A new enum
// value needs its text at the same position.
constexpr auto WireTexts(RewardResponse) { return std::array{"S", "N", "R", "D", "E", "L", "B", "C", "A"}; }

struct RewardRessource {
    FieldTable Fields() { return {{"t", Type}, {"a", Amount}}; }

    std::int64_t Type = 0;
    std::int64_t Amount = 0;
};

struct GameRewardCampaignResponse : SfcResponse {
    FieldTable Parameters() override {
        return {
            {"r", Resources}, {"g", GameSpecificRewards}, {"m", MetaData}, {"ct", CodeType}, {"e", Response}};
    }

    std::vector<RewardRessource> Resources;
    std::vector<std::string> GameSpecificRewards;
    GameServerMap MetaData;
    // Value-initialized to ReferralLinkNoRewards, as Response is to Success, so a response that
    // hasn't been read yet looks like a successful one.
    CampaignType CodeType{};
    RewardResponse Response{};
};

/// Redeems the code.
struct GameRewardCampaignRequest : SfcRequest<GameRewardCampaignResponse> {
    GameRewardCampaignRequest() : SfcRequest({"c.gc", CriticalLevel::High}) {}
    FieldTable Parameters() override { return {{"k", SecretCode, Field::Secret}}; }

    std::string SecretCode;
};

// A type of its own with inherited fields, so a field added to the redeem response appears here
// too.
struct GamePeekRewardCampaignResponse : GameRewardCampaignResponse {};

/// Only looks at it.
struct GamePeekRewardCampaignRequest : SfcRequest<GamePeekRewardCampaignResponse> {
    // Names no critical level, whereas redeeming is High.
    GamePeekRewardCampaignRequest() : SfcRequest({"c.gp"}) {}
    FieldTable Parameters() override { return {{"k", SecretCode, Field::Secret}}; }

    std::string SecretCode;
};

}  // namespace OvrinNet
