/*
 * Serves the online options that are shared by everybody, each player's own storage, and the
 * common storage, which other accounts may read but only the owner may change by command. A write
 * by command carries a version and is refused if that is lower than the stored one.
 * SetOnlineOption and SetCommonStorage write from the server's side without that check.
 */
#include "stand-in/platform/Storage.h"

#include <fmt/format.h>

#include "backend/game-server/commands/CommonStorageCommands.h"
#include "backend/game-server/commands/OnlineOptionsCommands.h"
#include "backend/game-server/commands/OnlineStorageCommands.h"

namespace StandIn {

namespace {

// An unknown key is no error: the answer repeats the key and its value is left untouched.
void ReadOption(Call& call, const OnlineOptionsReadRequest& request, OnlineOptionsReadResponse& response) {
    response.Key = request.Key;
    if (const auto* option = call.Find<BasicOnlineOption>(Call::Everybody, request.Key))
        response.Value = option->Value;
}

/// What isn't there is empty.
void ReadOwn(Call& call, const OnlineStorageReadRequest& request, OnlineStorageReadResponse& response) {
    response.Key = request.Key;
    if (const auto* stored = call.Find<BasicOnlineStorage>(call.AccountId, request.Key)) {
        response.Content = stored->Content;
        response.Version = stored->Version;
    }
}

void WriteOwn(Call& call, const OnlineStorageWriteRequest& request, OnlineStorageWriteResponse& response) {
    auto& stored = call.Own<BasicOnlineStorage>(request.Key);
    // An equal version is accepted and overwrites. With version 3 stored, 3 and 4 pass and 2 is
    // refused.
    Require(request.Version >= stored.Version, "OutdatedVersion");
    stored = {request.Key, request.Content, request.Version};
    response.Key = request.Key;
}

// Reading by filter aside, this name is how a store is found, so writing and deleting must build
// it alike. A missing second reference counts as 0: key "a" with a first reference of 7 gives
// "7/0/a", whether the second is left out or sent as 0.
std::string CommonName(const std::string& key, std::int64_t refId, std::optional<std::int64_t> refId2) {
    return fmt::format("{}/{}/{}", refId, refId2.value_or(0), key);
}

void ReadCommon(Call& call, const CommonStorageReadRequest& request, CommonStorageReadResponse& response) {
    for (const std::int64_t accountId : request.AccountIds) {
        for (const auto* store : call.All<CommonStorageStore>(accountId)) {
            // A filter that the request leaves out is replaced by the store's own value, and so
            // lets every store pass.
            if (store->KeyId == request.KeyId.value_or(store->KeyId) &&
                store->RefId == request.RefId.value_or(store->RefId) &&
                store->RefId2 == request.RefId2.value_or(store->RefId2))
                response.Store.push_back(*store);
        }
    }
    response.NumberOfStores = std::ssize(response.Store);
}

void WriteCommon(Call& call, const CommonStorageWriteRequest& request, SfcResponse&) {
    Require(request.OwnerAccountId == call.AccountId, "NotTheOwner");
    auto& store = call.Own<CommonStorageStore>(CommonName(request.KeyId, request.RefId, request.RefId2));
    // The same rule as for a player's own storage: the version may stay equal but not go back.
    Require(request.Version >= store.Version, "OutdatedVersion");
    store = {request.KeyId,   call.AccountId, request.RefId, request.RefId2.value_or(0),
             request.Content, request.Version};
}

void DeleteCommon(Call& call, const CommonStorageDeleteRequest& request, SfcResponse&) {
    Require(request.OwnerAccountId == call.AccountId, "NotTheOwner");
    call.Remove<CommonStorageStore>(call.AccountId, CommonName(request.KeyId, request.RefId, request.RefId2));
}

}  // namespace

void AddStorageCommands(Commands& commands) {
    commands.Add(ReadOption);
    commands.Add(ReadOwn);
    commands.Add(WriteOwn);
    commands.Add(ReadCommon);
    commands.Add(WriteCommon);
    commands.Add(DeleteCommon);
}

void SetOnlineOption(Call& call, const std::string& key, std::string value) {
    call.Shared<BasicOnlineOption>(key) = {key, std::move(value)};
}

void SetCommonStorage(Call& call, std::int64_t accountId, const std::string& key, GameServerMap content) {
    auto& store = call.Of<CommonStorageStore>(accountId, CommonName(key, 0, 0));
    // The new version is worked out from the old one before the assignment replaces it, so it
    // rises by one with each call. A client that writes the same document afterwards must send at
    // least this version.
    store = {.KeyId = key,
             .OwnerAccountId = accountId,
             .Content = std::move(content),
             .Version = store.Version + 1};
}

}  // namespace StandIn
