/*
 * Holds an account's login history, age status, spending and ban as plain fields, which the
 * session code reads and updates when a player logs in.
 */
#pragma once

#include "backend/core/session/LegislationState.h"
#include "stand-in/world/Call.h"

namespace StandIn {

/// What the platform knows of a player: `call.Own<Account>()`.
struct Account {
    struct Ban {
        FieldTable Fields() { return {{"start", Start}, {"end", End}, {"reason", Reason}}; }

        std::int64_t Start = 0;
        // Empty for a ban without an end. Otherwise the ban is over as soon as `call.Now` reaches
        // this.
        std::optional<std::int64_t> End;
        std::string Reason;
    };

    FieldTable Fields() {
        return {{"id", Id},
                {"createdAt", CreatedAt},
                {"lastLogin", LastLogin},
                {"lastDevice", LastDeviceUid},
                {"sessions", SessionCount},
                {"ageStatus", AgeStatus},
                {"level", ProgressionLevel},
                {"spent", TotalSpent},
                {"ban", Banned}};
    }

    // Id 1000000000001 gives "C1000000000001".
    std::string CustomerId() const { return "C" + std::to_string(Id); }

    std::int64_t Id = 0;
    std::int64_t CreatedAt = 0;
    std::int64_t LastLogin = 0;
    std::string LastDeviceUid;
    // `OpenSession` takes zero to mean a new account, so it has to read this before it counts the
    // login.
    std::int64_t SessionCount = 0;
    // Stays unknown until the client sends a birth date with `UpdateUserInfoRequest`.
    LegislationState AgeStatus = LegislationState::Unknown;
    std::int64_t ProgressionLevel = 0;
    std::int64_t TotalSpent = 0;
    std::optional<Ban> Banned;
};

/// Makes one, with what `Commands::OnNewAccount` gives it.
Account& CreateAccount(Call& call);

}  // namespace StandIn
