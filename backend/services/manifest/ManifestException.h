/*
 * Gives the ways of failing to get a manifest their own types under one base, so that a caller can
 * catch ManifestException for all of them or a derived type for one. The fetch and parse failures
 * can carry the exception that caused them.
 */
#pragma once

#include "core/errors/Errors.h"

namespace OvrinNet::WebServices {

/// Why there is no manifest of the assets.
class ManifestException : public Exception {
public:
    using Exception::Exception;
};

class ManifestFetchFailedException : public ManifestException {
public:
    explicit ManifestFetchFailedException(std::exception_ptr inner = nullptr)
        : ManifestException("Failed to get the manifest.", std::move(inner)) {}
};

class ManifestTooManyTagsException : public ManifestException {
public:
    // The 3 in the text is a literal equal to Manifest::MostTags, so the two have to change
    // together.
    explicit ManifestTooManyTagsException(std::size_t count)
        : ManifestException("There are " + std::to_string(count) + " tags and only 3 are supported.") {}
};

class ManifestParseFailedException : public ManifestException {
public:
    explicit ManifestParseFailedException(std::exception_ptr inner = nullptr)
        : ManifestException("Failed to parse the manifest.", std::move(inner)) {}
};

class ManifestNoAssetsException : public ManifestException {
public:
    ManifestNoAssetsException() : ManifestException("There seems to be no uploaded assets.") {}
};

class ManifestUnauthorizedException : public ManifestException {
public:
    ManifestUnauthorizedException()
        : ManifestException("The request is not authorized, most likely due to a wrong private key.") {}
};

class ManifestServerErrorException : public ManifestException {
public:
    // The code goes into the message, so 503 reads "HTTP/1.1 503", and stays in ResponseCode for
    // callers that branch on it.
    explicit ManifestServerErrorException(std::int64_t responseCode)
        : ManifestException("HTTP/1.1 " + std::to_string(responseCode)), ResponseCode(responseCode) {}

    std::int64_t ResponseCode;
};

}  // namespace OvrinNet::WebServices
