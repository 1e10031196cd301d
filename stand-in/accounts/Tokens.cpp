/*
 * Signs small statements and reads them back, so that a token proves itself without being stored.
 * `SignToken` writes account, expiry and subject as text and appends a hash over purpose, text and
 * the world's secret. `ReadToken` computes the hash again and takes the text apart if it matches.
 * Expiry is left to the caller, who asks `HasExpired`.
 */
#include "stand-in/accounts/Tokens.h"

#include <fmt/format.h>

#include "support/bytes/HashWriter.h"
#include "support/bytes/Hex.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace StandIn {

namespace {

// Random for each world, so tokens from one world don't hold in another.
struct TokenSecret {
    FieldTable Fields() { return {{"value", Value}}; }

    Guid Value = Guid::New();
};

std::string Signature(Call& call, std::string_view purpose, std::string_view content) {
    HashWriter hash(HashAlgorithm::Sha256);
    hash.Write(fmt::format("{}.{}.{}", purpose, content, call.Shared<TokenSecret>().Value.ToString()));
    return ToHex(hash.Finish());
}

}  // namespace

std::string SignToken(Call& call, std::string_view purpose, const Token& token) {
    // The subject is written in hex so that a dot in it can't upset the split on reading. Account
    // 7, expiry 5000 and subject "ab" give "7.5000.6162", followed by a dot and the signature.
    const std::string content =
        fmt::format("{}.{}.{}", token.AccountId, token.ExpiresAt, ToHex(AsBytes(token.Subject)));
    return content + '.' + Signature(call, purpose, content);
}

std::optional<Token> ReadToken(Call& call, std::string_view purpose, std::string_view text) {
    const auto parts = Split(text, '.');
    // The signature covers the text up to the last dot and is checked before anything is parsed.
    if (parts.size() != 4 || parts[3] != Signature(call, purpose, text.substr(0, text.rfind('.'))))
        return std::nullopt;
    // The text has the expiry before the subject, but the fields of `Token` come the other way
    // round, hence part 2 before part 1.
    return Token{Parse<std::int64_t>(parts[0]), std::string(AsText(FromHex(parts[2]))),
                 Parse<std::int64_t>(parts[1])};
}

}  // namespace StandIn
