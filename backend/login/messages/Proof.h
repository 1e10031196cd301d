#pragma once

#include <variant>

#include "backend/values/Values.h"

namespace OvrinNet {

// What a player proves with that he is a user of one login method. The same members go into a login, and into
// the request that adds the credential to an account.

/// Most proofs are for the server alone to judge.
struct BasicProof {
    /// One that isn't is never sent.
    bool IsComplete() const { return true; }
};

/// A guest is whoever knows the name and the key.
struct VisitorProof : BasicProof {
    static constexpr const char* LoginCommand = "c.lv";
    static constexpr const char* AddCommand = "c.ev";
    static constexpr std::size_t LongestName = 30;

    std::string Name{};
    /// Encoded.
    std::string SecretKey{};

    FieldTable ProofFields() { return {{"vn", Name}, {"vs", SecretKey, Field::Secret}}; }
};

/// Either id and masked token, or the cookie that stands for them.
struct FacebookProof : BasicProof {
    static constexpr const char* LoginCommand = "c.lf";
    static constexpr const char* AddCommand = "c.ef";

    std::optional<std::string> ProviderId{};
    std::optional<std::string> AccessToken{};
    std::optional<std::string> Uuid{};

    FieldTable ProofFields() {
        return {{"fi", ProviderId, Field::Optional},
                {"fa", AccessToken, Field::Optional | Field::Secret},
                {"fu", Uuid, Field::Optional | Field::Secret}};
    }
};

struct LimitedFacebookProof : BasicProof {
    static constexpr const char* LoginCommand = "c.llf";
    static constexpr const char* AddCommand = "c.elf";

    std::optional<std::string> ProviderId{};
    std::optional<std::string> AuthenticationToken{};
    std::optional<std::string> Uuid{};

    FieldTable ProofFields() {
        return {{"fi", ProviderId, Field::Optional},
                {"fla", AuthenticationToken, Field::Optional | Field::Secret},
                {"fu", Uuid, Field::Optional | Field::Secret}};
    }
};

struct GoogleProof {
    static constexpr const char* LoginCommand = "c.lg";
    static constexpr const char* AddCommand = "c.eg";

    bool IsComplete() const { return !AccessToken.empty(); }

    std::string ProviderId{};
    /// Masked.
    std::string AccessToken{};

    FieldTable ProofFields() { return {{"gi", ProviderId}, {"ga", AccessToken, Field::Secret}}; }
};

struct GameCenterProof : BasicProof {
    static constexpr const char* LoginCommand = "c.lc";
    static constexpr const char* AddCommand = "c.ec";

    std::string PublicKeyUrl{};
    std::int64_t Timestamp = 0;
    /// Masked.
    std::string Signature{};
    std::string Salt{};
    std::string GameCenterPlayerId{};
    std::string BundleIdentifier{};

    FieldTable ProofFields() {
        return {{"cu", PublicKeyUrl},        {"ct", Timestamp},          {"cs", Signature, Field::Secret},
                {"cl", Salt, Field::Secret}, {"cp", GameCenterPlayerId}, {"cb", BundleIdentifier}};
    }
};

/// Either token and code of a fresh sign-in, or the refresh token of a saved one.
struct AppleProof {
    static constexpr const char* LoginCommand = "c.ls";
    static constexpr const char* AddCommand = "c.es";

    bool IsComplete() const {
        const auto has = [](const auto& text) { return text && !text->empty(); };
        return !UserId.empty() && (has(RefreshToken) || (has(IdentityToken) && has(AuthorizationCode)));
    }

    std::string UserId{};
    std::optional<std::string> IdentityToken{};
    std::optional<std::string> AuthorizationCode{};
    std::optional<std::string> RefreshToken{};

    FieldTable ProofFields() {
        constexpr unsigned flags = Field::Optional | Field::Secret;
        return {{"su", UserId},
                {"st", IdentityToken, flags},
                {"sa", AuthorizationCode, flags},
                {"sr", RefreshToken, flags}};
    }
};

using Proof =
    std::variant<VisitorProof, FacebookProof, LimitedFacebookProof, GoogleProof, GameCenterProof, AppleProof>;

}  // namespace OvrinNet
