#pragma once

#include <utility>

#include "engine/log/Debug.h"
#include "runtime-kit/diagnostics/Profiling.h"
#include "runtime-kit/hook/Promise.h"

namespace Brannoc {

/// A promise that steps a routine, which says by what it yields how the promise fares: a `TPayload` fulfils
/// it, a text fails it, a number is its progress. Anything else passes for one step: flatten routines that
/// yield others. When the routine's object goes, the promise is cancelled.
///
/// Without a payload type only the routine's end fulfils it.
template <class TPayload = void>
class EnumeratorPromise : public Promise<TPayload> {
    static constexpr bool HasPayload = !std::is_void_v<TPayload>;

public:
    /// Steps nothing until asked to. With `succeedOnExit`, a routine that ends without a result fulfils the
    /// promise without payload; otherwise that is a mistake.
    explicit EnumeratorPromise(Routine enumerator, bool succeedOnExit = !HasPayload)
        : _enumerator(std::move(enumerator)), _succeedOnExit(succeedOnExit) {
        if constexpr (std::is_same_v<TPayload, std::string>) {
            Debug::LogWarning(
                "Both types of the promise are the same, any yield from the enumerator will be "
                "considered a fulfillment");
        }
    }

    /// Makes a promise and starts it.
    static std::shared_ptr<EnumeratorPromise> Start(Routine enumerator, bool succeedOnExit = !HasPayload) {
        const auto promise = std::make_shared<EnumeratorPromise>(std::move(enumerator), succeedOnExit);
        promise->StartProcessing();
        return promise;
    }

    /// Takes the first step at once and one each frame from then on.
    void StartProcessing() {
        if (_enumerator && Process()) this->StartPolling();
    }

    /// Takes one step. True while there are more to take.
    bool Process();

protected:
    void FinalizeProcessing() override {
        _enumerator = nullptr;
        Promise<TPayload>::FinalizeProcessing();
    }

private:
    void Poll() final { Process(); }

    Routine _enumerator;
    const bool _succeedOnExit;
};

template <class TPayload>
bool EnumeratorPromise<TPayload>::Process() {
    if (this->IsDone()) return false;
    const auto self = this->shared_from_this();
    Routine enumerator = _enumerator;  // lives to the end of its step, also when that ends the promise

    bool hasMore = false;
    if (enumerator) {
        std::exception_ptr failure;
        try {
            const Profiling::Scope scope("");
            hasMore = enumerator.MoveNext();
        } catch (...) {
            failure = std::current_exception();
        }
        if (failure) {
            this->Fail(MessageOf(failure), Describe(failure));
            if (HasPayload) std::rethrow_exception(failure);
            return false;
        }

        const Yielded& current = enumerator.Current();
        if constexpr (HasPayload) {
            if (auto payload = current.As<TPayload>()) this->Fulfill(std::move(*payload));
            if (const auto* reason = current.GetIf<std::string>()) this->Fail(*reason);
        }
        if (const float* progress = current.GetIf<float>(); progress && !this->IsDone())
            this->SetProgress(*progress);
    }
    if (this->IsDone()) return false;
    if (hasMore) return true;
    if (enumerator && enumerator.IsCanceled()) {
        this->Cancel();
        return false;
    }

    if (!_succeedOnExit) {
        FinalizeProcessing();
        throw PromiseException(
            "Promise has finished executing but was never fulfilled, failed, or cancelled");
    }
    this->Fulfill();
    return false;
}

}  // namespace Brannoc
