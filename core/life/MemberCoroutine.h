#pragma once

#include <coroutine>

#include "core/life/Trackable.h"

namespace Ovrin {

template <class T>
concept TrackableObject = requires(const T& object) {
    LifeRef(object);
};

/// Base of the promises of coroutines. A coroutine that is a member function can't go on once its object is
/// gone.
class MemberCoroutine {
public:
    MemberCoroutine() noexcept = default;
    template <TrackableObject T, class... Parameters>
    explicit MemberCoroutine(const T& object, const Parameters&...) : _object(object), _isMember(true) {}

protected:
    bool CanGoOn() const noexcept { return !_isMember || _object.IsAlive(); }

private:
    LifeRef _object;
    bool _isMember = false;
};

/// Takes up a coroutine where it waits. One whose object is gone ends there instead.
class Resumption {
public:
    Resumption() noexcept = default;
    template <class Promise>
    explicit Resumption(std::coroutine_handle<Promise> coroutine) noexcept
        : _coroutine(coroutine), _goOn([](std::coroutine_handle<> waiting) {
              Promise::GoOn(std::coroutine_handle<Promise>::from_address(waiting.address()));
          }) {}

    void operator()() const { _goOn(_coroutine); }

private:
    std::coroutine_handle<> _coroutine;
    void (*_goOn)(std::coroutine_handle<> waiting) = nullptr;
};

}  // namespace Ovrin
