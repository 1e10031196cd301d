#pragma once

#include "backend/values/Values.h"

namespace OvrinNet {

/// What every web service wraps its answer in.
struct Envelope {
    std::string application{};
    std::string callUuid{};
    /// Its being there, even empty, means that the call has failed.
    std::optional<std::vector<std::string>> error{};
    std::string host{};
    std::string links{};
    std::string tirroServer{};
    std::string time{};
    /// Only a server fills it in.
    std::string uri{};
    /// The command mustn't be sent again before this time.
    std::int64_t nextCallTimeMillis = 0;

    FieldTable Fields() {
        return {{"application", application},
                {"callUuid", callUuid},
                {"error", error, Field::Optional},
                {"host", host},
                {"links", links},
                {"tirro-server", tirroServer},
                {"time", time},
                {"uri", uri},
                {"nextCallTimeMillis", nextCallTimeMillis}};
    }
};

/// An envelope with the response that it holds.
template <class T>
struct Payload : Envelope {
    bool IsCached() const noexcept { return uri.empty() && data; }

    std::optional<T> data{};

    FieldTable Fields() { return Envelope::Fields() + FieldTable{{"data", data}}; }
};

}  // namespace OvrinNet
