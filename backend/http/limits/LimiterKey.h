#pragma once

#include <string>

#include "backend/http/messages/HttpMethod.h"
#include "core/errors/EnumName.h"
#include "core/errors/Errors.h"
#include "support/text/LetterCase.h"

namespace OvrinNet {

/// A command, as far as rate limits tell commands apart. The case of its letters doesn't count.
struct LimiterKey {
    LimiterKey(std::string uri, HttpMethod method) : Uri(std::move(uri)), Method(method) {
        if (Uri.empty()) throw ArgumentNullException("uri");
    }

    std::string ToString() const { return Uri + '-' + EnumName(Method); }

    friend bool operator==(const LimiterKey& left, const LimiterKey& right) {
        return left.Method == right.Method && EqualsIgnoreCase(left.Uri, right.Uri);
    }

    struct Hash {
        std::size_t operator()(const LimiterKey& key) const {
            return IgnoreCase::Hash(key.Uri) * 397 ^ static_cast<std::size_t>(key.Method);
        }
    };

    std::string Uri;
    HttpMethod Method;
};

}  // namespace OvrinNet
