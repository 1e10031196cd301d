/*
 * Registers the rules for creating a guild gift and for reading the guild's online storage: a
 * check on the outgoing body and messages for two refusals.
 */
#include "backend/services/guilds/GuildMessages.h"
#include "backend/services/guilds/gifts/CreateGuildGiftRequest.h"
#include "backend/services/guilds/storage/GetGuildOnlineStorage.h"
#include "backend/services/rules/CommandRules.h"

namespace OvrinNet::WebServices {

void AddGuildGiftAndStorageRules(CommandRules& rules) {
    // An amount of 1 passes, while 0, the body's default, is refused.
    rules.Check<CreateGuildGiftBody>([](const CreateGuildGiftBody& body) {
        ValidatorHelper::Require(body.requestedResourceAmount >= 1,
                                 "Requested resource amount {} must be positive.",
                                 body.requestedResourceAmount);
    });

    using Storage = GetGuildOnlineStorageResponse;
    // The member pointer names the field with the reason, which is called failureCodeReason in
    // this response.
    rules.Refusals<Storage, &Storage::failureCodeReason>({
        {Storage::FailureReasonCode::KeyDoesNotExist, "The key was not found in the online storage."},
        {Storage::FailureReasonCode::NotInGuild, GuildMessages::NotInGuild},
    });
}

}  // namespace OvrinNet::WebServices
