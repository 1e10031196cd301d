#pragma once

#include "sdk/common/http/HttpRequest.h"

namespace Talvera {

enum class MultipartSubtype { Mixed, FormData };

/// Puts together a POST whose body has several parts. A line break in a name or a header is an
/// `ArgumentException`: it would begin a header of its own.
class MultipartRequestBuilder {
public:
    using FileName = std::optional<std::string_view>;

    MultipartRequestBuilder(std::string uri, MultipartSubtype subtype)
        : _request(HttpRequest::To(HttpRequestMethod::POST, std::move(uri))), _subtype(subtype) {}

    /// Of the latest part; before the first, of the request.
    MultipartRequestBuilder& Header(std::string_view name, std::string value);

    MultipartRequestBuilder& Part(std::string contentType, std::string body);
    MultipartRequestBuilder& StringPart(std::string body);
    MultipartRequestBuilder& JsonPart(const LooseValue& body);

    MultipartRequestBuilder& FormField(std::string_view name, std::string contentType, std::string body,
                                       FileName filename = {});
    MultipartRequestBuilder& StringFormField(std::string_view name, std::string body, FileName filename = {});
    MultipartRequestBuilder& JsonFormField(std::string_view name, const LooseValue& body,
                                           FileName filename = {});

    /// With a new boundary each time.
    HttpRequest Build() const;

private:
    struct PartThing {
        HttpHeaders Headers;
        std::string Body;
    };

    HttpRequest _request;
    MultipartSubtype _subtype;
    std::vector<PartThing> _parts;
};

}  // namespace Talvera
