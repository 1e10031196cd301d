/*
 * Turns bodies and headers into text for the log, and bodies into JSON values and back.
 * BodyAsString aims at something readable and may not preserve the bytes, while BodyToJson and
 * BodyFromJson restore them exactly. Headers that carry credentials keep their names in the log
 * text, but their values are masked.
 */
#include "sdk/common/http/HttpContent.h"

#include <fmt/format.h>
#include <unicode/unistr.h>

#include "sdk/common/json/JsonConverter.h"
#include "support/bytes/Base64.h"
#include "support/text/Text.h"

namespace Talvera {
namespace {

std::string Decode(const std::string& bytes, const std::string& charset) {
    const icu::UnicodeString decoded(bytes.data(), static_cast<std::int32_t>(bytes.size()), charset.c_str());
    // A server that names a character set which nobody knows mustn't fail a request that is only logged.
    if (decoded.isBogus()) return DecodeUtf8(bytes);
    std::string text;
    return decoded.toUTF8String(text);
}

// Part of the name is enough, so "Proxy-Authorization" and "Set-Cookie" are covered as well.
bool IsSecret(std::string_view header) {
    return ContainsIgnoreCase(header, "Authorization") || ContainsIgnoreCase(header, "Cookie");
}

}  // namespace

std::string BodyAsString(const std::optional<std::string>& body, const HttpHeaders& headers) {
    if (!body) return {};
    const std::string contentType = headers.TryGet("Content-Type").value_or("");
    const std::vector<std::string_view> parts = Split(contentType, ';');
    const std::string_view type = Trim(parts.front());
    if (EqualsIgnoreCase(type, "application/octet-stream") || StartsWithIgnoreCase(type, "x-"))
        return ToBase64(AsBytes(*body));
    constexpr std::string_view Charset = "charset=";
    // For text/plain; charset="latin1" the second part, trimmed and without its quotes, gives
    // latin1. The first part that names a character set wins.
    for (const std::string_view part : parts) {
        if (StartsWithIgnoreCase(Trim(part), Charset))
            return Decode(*body, ReplaceAll(Trim(part).substr(Charset.size()), "\"", ""));
    }
    return DecodeUtf8(*body);
}

std::string HeadersAsString(const HttpHeaders& headers) {
    std::vector<std::string> entries;
    for (const auto& [name, value] : headers)
        entries.push_back(fmt::format("{}:{}", name, IsSecret(name) ? "***" : value));
    return fmt::format("{{{}}}", fmt::join(entries, ","));
}

LooseValue BodyToJson(const std::optional<std::string>& body) {
    return body ? LooseValue(ToBase64(AsBytes(*body))) : LooseValue();
}

// Null stands for no body and an empty text for a body of no bytes, so the two stay distinct.
std::optional<std::string> BodyFromJson(const LooseValue& json) {
    if (json.IsNull()) return std::nullopt;
    return std::string(AsText(FromBase64(FromJsonValue<std::string>(json))));
}

}  // namespace Talvera
