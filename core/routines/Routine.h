#pragma once

#include <any>
#include <concepts>
#include <coroutine>
#include <cstddef>
#include <exception>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <variant>

#include "core/life/MemberCoroutine.h"
#include "core/life/Ref.h"
#include "core/routines/AsyncOperation.h"

namespace Ovrin {

class Yielded;

/// Something that is advanced step by step, usually once per frame. Most routines are coroutines that return
/// `Routine`; a class derives from this when others need to reach the routine's own state.
class RoutineObject {
public:
    virtual ~RoutineObject() = default;

    /// Takes one step. False once the routine has ended; a routine that has ended or failed stays ended.
    virtual bool MoveNext() = 0;

    /// What the latest step yielded; nothing before the first step and after the end.
    virtual const Yielded& Current() const noexcept;

    /// Whether it can't go on to its end because its object is gone. Who wants to know what came of a routine
    /// asks once it takes no more steps.
    virtual bool IsCanceled() const noexcept { return false; }
};

/// Keeps a routine waiting, one frame at a time, until it has what it waits for.
class WaitObject : public RoutineObject {
public:
    virtual bool KeepWaiting() = 0;

    bool MoveNext() final { return KeepWaiting(); }
};

/// Refers to a routine, and keeps it alive:
///
///     Routine FadeOut(Ref<Panel> panel) {
///         while (panel && panel->Fade()) co_yield NextFrame;
///         co_yield WaitForSeconds(0.5f);
///         co_yield ClosePanel(panel);    // runs to its end first
///     }
///
/// A member function takes no more steps once its object is gone, whoever runs it. One that has nothing to do
/// is `{ co_return; }`: an empty routine has no steps to take, and yielding it waits a frame.
class [[nodiscard]] Routine {
public:
    class promise_type;

    Routine() noexcept = default;
    Routine(std::nullptr_t) noexcept {}
    template <std::derived_from<RoutineObject> T>
    Routine(std::shared_ptr<T> object) noexcept : _object(std::move(object)) {}

    explicit operator bool() const noexcept { return _object != nullptr; }

    bool MoveNext() { return _object->MoveNext(); }
    const Yielded& Current() const noexcept { return _object->Current(); }
    bool IsCanceled() const noexcept { return _object->IsCanceled(); }

    /// The routine as the class it was made from; none when it is another one.
    template <std::derived_from<RoutineObject> T>
    std::shared_ptr<T> As() const {
        return std::dynamic_pointer_cast<T>(_object);
    }

    friend bool operator==(const Routine&, const Routine&) noexcept = default;

private:
    std::shared_ptr<RoutineObject> _object;
};

/// A pause that only the engine's frame loop can time.
struct EngineWait {
    enum class Kind { Seconds, RealSeconds, EndOfFrame, FixedStep };

    constexpr EngineWait(Kind kind, float seconds = 0) noexcept : Until(kind), Seconds(seconds) {}

    Kind Until;
    float Seconds;
};

/// Waits in game time, which stands still while the game is paused.
constexpr EngineWait WaitForSeconds(float seconds) noexcept { return {EngineWait::Kind::Seconds, seconds}; }
constexpr EngineWait WaitForRealSeconds(float seconds) noexcept {
    return {EngineWait::Kind::RealSeconds, seconds};
}
inline constexpr EngineWait WaitForEndOfFrame{EngineWait::Kind::EndOfFrame};
inline constexpr EngineWait WaitForFixedStep{EngineWait::Kind::FixedStep};

/// Yielding this waits one frame.
inline constexpr std::monostate NextFrame;

/// What a routine hands out at each step: how long it wants to wait, its progress, or its result.
class Yielded {
public:
    using Value = std::variant<std::monostate, float, std::string, std::any, Routine,
                               std::shared_ptr<AsyncOperation>, EngineWait>;

    Yielded() noexcept = default;
    Yielded(std::monostate) noexcept {}
    Yielded(std::nullptr_t) noexcept {}
    Yielded(std::same_as<float> auto progress) noexcept : _value(progress) {}
    Yielded(std::string text) noexcept : _value(std::move(text)) {}
    Yielded(const char* text) : _value(std::string(text)) {}
    Yielded(Routine routine) noexcept;
    Yielded(EngineWait wait) noexcept : _value(wait) {}
    template <std::derived_from<AsyncOperation> T>
    Yielded(std::shared_ptr<T> operation) noexcept {
        if (operation) _value = std::shared_ptr<AsyncOperation>(std::move(operation));
    }
    template <std::derived_from<RoutineObject> T>
    Yielded(std::shared_ptr<T> routine) noexcept : Yielded(Routine(std::move(routine))) {}

    /// Any other object, as the routine's result; a null pointer is nothing. An engine object may be asked
    /// for by any class that it has.
    template <class T>
    static Yielded Object(T object) {
        Yielded yielded;
        if constexpr (std::equality_comparable_with<T, std::nullptr_t>) {
            if (object == nullptr) return yielded;
        }
        yielded._value.template emplace<std::any>(std::move(object));
        return yielded;
    }
    template <class T>
    static Yielded Object(const Ref<T>& object) {
        Yielded yielded;
        if (object) yielded._value.template emplace<std::any>(Ref<Trackable>(object));
        return yielded;
    }
    template <std::derived_from<Trackable> T>
    static Yielded Object(T* object) {
        return Object(Ref<T>(object));
    }

    const Value& Get() const noexcept { return _value; }
    bool IsEmpty() const noexcept { return _value.index() == 0; }

    template <class T>
    const T* GetIf() const noexcept {
        return std::get_if<T>(&_value);
    }

    /// The value as a T, if that is what was yielded.
    template <class T>
    std::optional<T> As() const;

private:
    Value _value;
};

namespace Detail {
template <class>
inline constexpr bool IsRef = false;
template <class T>
inline constexpr bool IsRef<Ref<T>> = true;

template <class T, class Variant>
inline constexpr bool IsAlternative = false;
template <class T, class... Alternatives>
inline constexpr bool IsAlternative<T, std::variant<Alternatives...>> = (std::same_as<T, Alternatives> ||
                                                                         ...);
}  // namespace Detail

template <class T>
std::optional<T> Yielded::As() const {
    if constexpr (Detail::IsAlternative<T, Value>) {
        if (const T* value = GetIf<T>()) return *value;
    } else if (const auto* object = GetIf<std::any>()) {
        if constexpr (Detail::IsRef<T>) {
            if (const auto* reference = std::any_cast<Ref<Trackable>>(object)) {
                if (T derived(dynamic_cast<decltype(std::declval<T>().Get())>(reference->Get())); derived)
                    return derived;
            }
        } else if (const T* value = std::any_cast<T>(object)) {
            return *value;
        }
    }
    return std::nullopt;
}

class Routine::promise_type final : public RoutineObject, public MemberCoroutine {
public:
    using MemberCoroutine::MemberCoroutine;

    Routine get_return_object() {
        return Routine(std::shared_ptr<RoutineObject>(this, [](promise_type* self) {
            self->_current = {};  // a nested routine may use what belongs to this one, so it goes first
            self->Handle().destroy();
        }));
    }
    std::suspend_always initial_suspend() const noexcept { return {}; }
    std::suspend_always final_suspend() const noexcept { return {}; }
    std::suspend_always yield_value(Yielded value) noexcept {
        _current = std::move(value);
        return {};
    }
    void return_void() const noexcept {}
    void unhandled_exception() noexcept { _failure = std::current_exception(); }

    bool MoveNext() override;
    const Yielded& Current() const noexcept override { return _current; }
    bool IsCanceled() const noexcept override { return !CanGoOn() && !Handle().done(); }

private:
    std::coroutine_handle<promise_type> Handle() const noexcept {
        return std::coroutine_handle<promise_type>::from_promise(const_cast<promise_type&>(*this));
    }

    Yielded _current;
    std::exception_ptr _failure;
};

inline Yielded::Yielded(Routine routine) noexcept {
    if (routine) _value = std::move(routine);
}

}  // namespace Ovrin

template <class... Parameters>
struct std::coroutine_traits<Ovrin::Routine, Parameters...> : Ovrin::Detail::CoroutineCheck<Parameters...> {
    using promise_type = Ovrin::Routine::promise_type;
};
