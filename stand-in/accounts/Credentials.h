#pragma once

#include "backend/login/messages/CredentialCommands.h"
#include "stand-in/world/Call.h"

namespace StandIn {

enum class CredentialKind { Visitor, Facebook, Google, GameCenter, Apple };

/// Somebody who has proved who he is. Each is stored under his kind and id, with the account that he logs in
/// to.
struct Credential {
    FieldTable Fields() { return {{"kind", Kind}, {"id", Id}, {"secret", Secret}, {"account", AccountId}}; }

    CredentialKind Kind = CredentialKind::Visitor;
    std::string Id{};
    /// A guest's key, or a refresh token.
    std::string Secret{};
    std::int64_t AccountId = 0;
};

/// Null when he has no account.
Credential* FindCredential(Call& call, CredentialKind kind, std::string_view id);
void LinkCredential(Call& call, std::int64_t accountId, Credential credential);
/// At most one of each kind.
std::vector<Credential> CredentialsOf(Call& call, std::int64_t accountId);
void RemoveCredentials(Call& call, std::int64_t accountId);

}  // namespace StandIn
