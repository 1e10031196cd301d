#pragma once

#include <string>

#include "backend/values/ValueConverter.h"
#include "backend/values/ValueExceptions.h"
#include "serialization/loose/LooseJson.h"

// Between messages and trees of values. Reading takes the tree apart: hand it over with `std::move`.

namespace OvrinNet {

/// What the game server keeps or passes on without knowing its form.
using GameServerMap = LooseMap;

template <class T>
LooseValue ToValue(const T& message, Dialect dialect, unsigned flags = 0) {
    return ValueConverter<T>::Write(message, dialect, flags);
}

/// What the tree doesn't have keeps its default.
template <class T>
T FromValue(LooseValue value, Dialect dialect) {
    T message{};
    ValueConverter<T>::Read(message, value, dialect);
    return message;
}

template <class T>
LooseValue ToJsonValue(const T& message) {
    return ToValue(message, Dialect::Json);
}

template <class T>
T FromJsonValue(LooseValue value) {
    return FromValue<T>(std::move(value), Dialect::Json);
}

/// For logs: indented JSON without the secrets.
template <class T>
std::string Print(const T& message) {
    return ToIndentedJson(ToValue(message, Dialect::Log));
}

}  // namespace OvrinNet
