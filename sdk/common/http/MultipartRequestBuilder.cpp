#include "sdk/common/http/MultipartRequestBuilder.h"

#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "serialization/loose/LooseJson.h"
#include "support/bytes/Guid.h"
#include "support/text/Text.h"

namespace Talvera {
namespace {

constexpr char TextType[] = "text/plain; charset=UTF-8";
constexpr char JsonPartType[] = "application/json; charset=UTF-8";

void RequireOneLine(std::string_view text) {
    if (text.find_first_of("\r\n") != text.npos) throw ArgumentException("A header has a line break.");
}

std::string Quoted(std::string_view name) {
    RequireOneLine(name);
    return fmt::format("\"{}\"", ReplaceAll(ReplaceAll(name, "\\", "\\\\"), "\"", "\\\""));
}

}  // namespace

using Builder = MultipartRequestBuilder;

Builder& Builder::Header(std::string_view name, std::string value) {
    RequireOneLine(name);
    RequireOneLine(value);
    (_parts.empty() ? _request.Headers : _parts.back().Headers).Set(name, std::move(value));
    return *this;
}

Builder& Builder::Part(std::string contentType, std::string body) {
    RequireOneLine(contentType);
    _parts.push_back({{{"Content-Type", std::move(contentType)}}, std::move(body)});
    return *this;
}

Builder& Builder::StringPart(std::string body) { return Part(TextType, std::move(body)); }
Builder& Builder::JsonPart(const LooseValue& body) { return Part(JsonPartType, ToJson(body)); }

Builder& Builder::FormField(std::string_view name, std::string contentType, std::string body,
                            FileName filename) {
    const std::string disposition =
        "form-data; name=" + Quoted(name) + (filename ? "; filename=" + Quoted(*filename) : "");
    return Part(std::move(contentType), std::move(body)).Header("Content-Disposition", disposition);
}

Builder& Builder::StringFormField(std::string_view name, std::string body, FileName filename) {
    return FormField(name, TextType, std::move(body), filename);
}

Builder& Builder::JsonFormField(std::string_view name, const LooseValue& body, FileName filename) {
    return FormField(name, JsonPartType, ToJson(body), filename);
}

HttpRequest Builder::Build() const {
    const std::string boundary = Guid::New().ToString();
    std::string body;
    for (const PartThing& part : _parts) {
        body += fmt::format("--{}\r\n", boundary);
        for (const auto& [name, value] : part.Headers)
            body += fmt::format("{}: {}\r\n", name, value);
        body += fmt::format("\r\n{}\r\n", part.Body);
    }
    HttpRequest request = _request;
    request.Headers.Set("Content-Type",
                        fmt::format("multipart/{}; boundary={}",
                                    _subtype == MultipartSubtype::Mixed ? "mixed" : "form-data", boundary));
    request.Body = body + fmt::format("--{}--\r\n", boundary);
    return request;
}

}  // namespace Talvera
