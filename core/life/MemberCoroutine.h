#pragma once

#include <concepts>
#include <coroutine>
#include <cstddef>
#include <span>
#include <string_view>
#include <type_traits>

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

namespace Detail {

template <class T>
concept IsComplete = requires {
    sizeof(T);
};

/// A lambda isn't complete within its own body, so nothing can be said about it.
template <class Object>
constexpr bool MayDangle() {
    return IsComplete<Object> && !TrackableObject<Object>;
}

template <class T>
inline constexpr bool IsBorrowed = std::is_reference_v<T>;
template <class Char>
inline constexpr bool IsBorrowed<std::basic_string_view<Char>> = true;
template <class T, std::size_t Extent>
inline constexpr bool IsBorrowed<std::span<T, Extent>> = true;

/// Refuses a coroutine that could go on with what is gone. Pointers pass: they say that the caller vouches
/// for the object.
template <class... Parameters>
struct ParameterCheck {
    static_assert(!(IsBorrowed<Parameters> || ...), "This may go during a wait: take a value or a Ref.");
};
template <class... Parameters>
struct CoroutineCheck : ParameterCheck<Parameters...> {};
template <class Object, class... Parameters>
struct CoroutineCheck<Object&, Parameters...> : ParameterCheck<Parameters...> {
    static_assert(!MayDangle<Object>(), "The object may go during a wait: derive it from Trackable.");
};

}  // namespace Detail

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
