/*
 * Makes promises that have already ended, so a handler for that outcome, added later, runs at once
 * inside the call that adds it.
 */
#pragma once

#include <memory>
#include <string>
#include <utility>

#include "runtime-kit/hook/Promise.h"

// Promises whose outcome is known from the beginning.

namespace Brannoc {

template <class TPayload>
std::shared_ptr<Promise<TPayload>> Fulfilled(TPayload payload) {
    const auto promise = std::make_shared<Promise<TPayload>>();
    promise->Fulfill(std::move(payload));
    return promise;
}

// The caller has to name TPromise, as no argument reveals it.
template <class TPromise>
std::shared_ptr<TPromise> Failed(std::string reason) {
    const auto promise = std::make_shared<TPromise>();
    promise->Fail(std::move(reason));
    return promise;
}

}  // namespace Brannoc
