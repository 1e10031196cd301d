#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <vector>

#include "core/errors/TypeName.h"

namespace Talvera {

/// Owns the parts of one SDK.
class IInjector {
public:
    virtual ~IInjector() = default;

    /// Called once, when the scope already holds the injector.
    virtual void Init() {}
};

/// Holds at most one injector of each kind, and destroys them last first. The game has only the default one.
class Scope final : public std::enable_shared_from_this<Scope> {
public:
    ~Scope();

    /// While `create` runs this is the current scope, so that it may ask for other injectors.
    template <std::derived_from<IInjector> T>
    T& GetInjector(const std::function<std::unique_ptr<T>()>& create) {
        return static_cast<T&>(FindOrAdd(typeid(T), create));
    }

    /// Fails for one that the scope doesn't hold.
    template <std::derived_from<IInjector> T>
    T& GetInjector() {
        return static_cast<T&>(FindOrAdd(typeid(T), nullptr));
    }

    void Dispose();
    bool Disposed() const noexcept { return _isDisposed; }

private:
    IInjector& FindOrAdd(const std::type_info& type,
                         const std::function<std::unique_ptr<IInjector>()>& create);
    void DestroyInjectors();

    std::recursive_mutex _lock;
    std::vector<std::unique_ptr<IInjector>> _injectors;
    std::atomic<bool> _isDisposed = false;
};

/// Which scope the SDK's static entry points work in: the thread's own, else the default.
namespace InjectorScope {

std::shared_ptr<Scope> Create();
std::shared_ptr<Scope> GetCurrentScope();
void SetDefaultScope(std::shared_ptr<Scope> scope);
/// Ends the SDK and forgets its preferences. It happens by itself when the frame loop ends.
void ResetDefaultScope();

/// Makes the scope the thread's own for the time of the call.
void WithScope(std::shared_ptr<Scope> scope, const std::function<void()>& action);

}  // namespace InjectorScope

}  // namespace Talvera
