/*
 * Hands out gifts from claimed mails and secret codes, and writes the mails that greet a new
 * account. A claim takes the mail from the caller's Mailbox, and Pay reads its content for a
 * reward and numbered resource pairs, so the keys that Welcome writes must match those that Pay
 * reads. Shards received this way can also recruit their character.
 */
#include <fmt/format.h>

#include "data/BaseRewardData.h"
#include "data/CharacterShardResource.h"
#include "data/CharacterState.h"
#include "data/InGameMessageClaimRequest.h"
#include "data/InGameMessageClaimResponse.h"
#include "data/MailState.h"
#include "data/RedeemSecretCodeRequest.h"
#include "data/RedeemSecretCodeResponse.h"
#include "data/RosterState.h"
#include "data/database/IDatabaseService.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/platform/Mail.h"
#include "stand-in/shell/Shell.h"
#include "stand-in/world/World.h"

namespace StandIn {
namespace {

constexpr std::string_view Credits = PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::SC_Credits);

// Does nothing for a resource that is not character shards, or for a character who is missing from
// the roster or already recruited. Pay calls it after the grant, so it sees the roster as the
// grant left it.
void RecruitByShards(Call& call, const std::string& resourceUid, InGameMessageClaimResponse& response) {
    const auto shards = RecordCast<CharacterShardResource>(call.Design().Get<ResourceData>(resourceUid));
    const auto* const state =
        shards ? call.Own<RosterState>().CharacterStates.FindObject(shards->Character.Uid) : nullptr;
    if (!state || state->Recruited) return;
    Recruit(call, shards->Character.Uid);
    response.RecruitedCharacters.push_back(shards->Character.Uid);
    response.RosterState = Snapshot<RosterState>(call);
}

void Pay(Call& call, const LooseValue& content, InGameMessageClaimResponse& response) {
    Wallet wallet(call, response);
    if (const auto* const reward = content["reward"].If<std::string>())
        wallet.Grant(*call.Design().Get<BaseRewardData>(*reward));
    // Pair 1 is res1 with amo1, and so on up to MostGifts. Half a pair is skipped, and a gap does
    // not stop the pairs after it.
    for (int pair = 1; pair <= MostGifts; ++pair) {
        const auto* const uid = content[fmt::format("res{}", pair)].If<std::string>();
        const auto amount = content[fmt::format("amo{}", pair)].ToInteger<int>();
        if (!uid || !amount) continue;
        wallet.Grant(*uid, *amount);
        RecruitByShards(call, *uid, response);
    }
}

/// What is gone, or gives nothing, is passed over.
void ClaimMails(Call& call, const InGameMessageClaimRequest& request, InGameMessageClaimResponse& response) {
    Mailbox& mailbox = call.Own<Mailbox>();
    for (const std::int64_t id : request.MailIds) {
        const auto mail = std::ranges::find(mailbox.Messages, id, &OvrinNet::InGameMessage::MsgId);
        // A mail is already expired at the very moment of DateExpires.
        if (mail == mailbox.Messages.end() || mail->DateExpires <= call.Now) continue;
        // Held in a value of its own, because the mail is taken from the mailbox before it is
        // paid.
        const LooseValue content = mail->Content;
        const int type = content["type"].ToInteger<int>().value_or(0);
        // Both ends of the range can be claimed. A missing type counts as 0.
        if (type < ResourceMail || type > LeaderboardMail) continue;
        mailbox.Take(id);
        Pay(call, content, response);
        response.ClaimedMailIds.push_back(id);
    }
    response.NewMailState = Snapshot<MailState>(call);
}

// Kept for each account, so a code used by one player stays open to others.
struct RedeemedCodes {
    FieldTable Fields() { return {{"codes", Codes}}; }
    std::vector<std::string> Codes;
};

void Redeem(Call& call, const RedeemSecretCodeRequest& request, RedeemSecretCodeResponse& response) {
    Wallet wallet(call, response);
    auto& redeemed = call.Own<RedeemedCodes>().Codes;
    response.SecretCode = request.SecretCode;
    response.Type = "gift";
    // The code must match exactly, capitals included. The outcome is a status and not a refusal: N
    // for an unknown code, R for one that this account has used, S when the gems are granted.
    if (request.SecretCode != "WELCOME") {
        response.RedeemStatus = "N";
    } else if (std::ranges::count(redeemed, request.SecretCode) > 0) {
        response.RedeemStatus = "R";
    } else {
        redeemed.push_back(request.SecretCode);
        wallet.Grant(Gems, 50);
        response.RedeemStatus = "S";
    }
}

// The first mail has neither a reward nor resource keys, so it carries nothing for Pay to grant.
void Welcome(Call& call) {
    if (!call.World.Content) return;
    SendMail(call, call.AccountId,
             {.Content = {{"type", 0},
                          {"coppa", true},
                          {"messageType", "IDS_MAIL_TYPE_NEWS"},
                          {"title", "IDS_MAIL_NEWS_TITLE"},
                          {"message", "IDS_MAIL_NEWS_DESC"},
                          {"img", "Pictures/high-tide.pvr"},
                          {"urlType", "ingame"},
                          {"url", "mirovantis://Gacha/premium"}}});
    // Nothing is granted yet: the 100 gems and 2500 credits come when the mail is claimed.
    SendMail(call, call.AccountId,
             {.Content = {{"type", ResourceMail},
                          {"messageType", "IDS_MAIL_TYPE_GIFT"},
                          {"title", "IDS_MAIL_WELCOME_TITLE"},
                          {"message", "IDS_MAIL_WELCOME_DESC"},
                          {"res1", Gems},
                          {"amo1", 100},
                          {"res2", Credits},
                          {"amo2", 2500}}});
}

}  // namespace

void AddGiftCommands(Commands& commands) {
    commands.OnNewAccount.push_back(Welcome);
    commands.Add(ClaimMails);
    commands.Add(Redeem);
}

}  // namespace StandIn
