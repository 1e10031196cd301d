/*
 * Keeps credentials in two places that have to agree: the credential itself, shared by the whole
 * world under its kind and id, and a list of those names for the account. A login goes from the
 * credential to the account, while listing and removing go from the account's names to the
 * credentials. Linking writes both and removing clears both.
 */
#include "stand-in/accounts/Credentials.h"

#include "core/errors/EnumName.h"

namespace StandIn {
namespace {

struct AccountCredentials {
    FieldTable Fields() { return {{"names", Names}}; }

    std::vector<std::string> Names;
};

// The kind in front keeps equal ids of two services apart: "Google:42" isn't "Apple:42".
std::string NameOf(CredentialKind kind, std::string_view id) {
    return EnumName(kind) + ':' + std::string(id);
}

}  // namespace

Credential* FindCredential(Call& call, CredentialKind kind, std::string_view id) {
    return call.Find<Credential>(Call::Everybody, NameOf(kind, id));
}

// Replaces whatever is stored under the name and doesn't look for an earlier owner, so callers
// first ask `FindCredential`.
void LinkCredential(Call& call, std::int64_t accountId, Credential credential) {
    // Taken before the credential is moved from.
    const std::string name = NameOf(credential.Kind, credential.Id);
    credential.AccountId = accountId;
    call.Shared<Credential>(name) = std::move(credential);
    call.Of<AccountCredentials>(accountId).Names.push_back(name);
}

std::vector<Credential> CredentialsOf(Call& call, std::int64_t accountId) {
    std::vector<Credential> credentials;
    if (const auto* linked = call.Find<AccountCredentials>(accountId)) {
        for (const std::string& name : linked->Names)
            credentials.push_back(call.Shared<Credential>(name));
    }
    return credentials;
}

void RemoveCredentials(Call& call, std::int64_t accountId) {
    // The exchange empties the account's list and leaves the loop with a copy of its own to walk.
    for (const std::string& name : std::exchange(call.Of<AccountCredentials>(accountId).Names, {}))
        call.Remove<Credential>(Call::Everybody, name);
}

}  // namespace StandIn
