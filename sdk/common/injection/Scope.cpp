#include "sdk/common/injection/Scope.h"

#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "sdk/common/settings/AbstractPrefs.h"

namespace Talvera {
namespace {

struct DefaultScope {
    std::mutex Lock;
    std::shared_ptr<Scope> Value = InjectorScope::Create();
};

DefaultScope& Default() {
    // Never destroyed: what it may hold at the end of the process would outlive all that it needs.
    static auto* const scope = new DefaultScope;
    return *scope;
}

std::shared_ptr<Scope> GetDefaultScope() {
    const std::lock_guard lock(Default().Lock);
    if (Default().Value->Disposed()) Default().Value = InjectorScope::Create();
    return Default().Value;
}

thread_local std::shared_ptr<Scope> ownScope;

void RequireAlive(const std::shared_ptr<Scope>& scope) {
    ThrowIfNull(scope, "scope");
    if (scope->Disposed()) throw InvalidOperationException("Scope already disposed!");
}

}  // namespace

Scope::~Scope() { DestroyInjectors(); }

void Scope::Dispose() {
    const std::shared_ptr<Scope> self = shared_from_this();
    if (_isDisposed.exchange(true)) return;
    DestroyInjectors();
    AbstractPrefs::ForgetAll();
}

void Scope::DestroyInjectors() {
    const std::lock_guard lock(_lock);
    while (!_injectors.empty())
        _injectors.pop_back();
}

IInjector& Scope::FindOrAdd(const std::type_info& type,
                            const std::function<std::unique_ptr<IInjector>()>& create) {
    IInjector* found = nullptr;
    InjectorScope::WithScope(shared_from_this(), [&] {
        const std::lock_guard lock(_lock);
        for (const auto& held : _injectors) {
            if (IInjector& injector = *held; typeid(injector) == type) found = &injector;
        }
        if (found) return;
        if (!create)
            throw InvalidOperationException(
                fmt::format("Injector {} must be explicitly initialized.", TypeName(type)));
        found = _injectors.emplace_back(create()).get();
        found->Init();
    });
    return *found;
}

std::shared_ptr<Scope> InjectorScope::Create() { return std::make_shared<Scope>(); }

std::shared_ptr<Scope> InjectorScope::GetCurrentScope() {
    return ownScope && !ownScope->Disposed() ? ownScope : GetDefaultScope();
}

void InjectorScope::SetDefaultScope(std::shared_ptr<Scope> scope) {
    RequireAlive(scope);
    const std::lock_guard lock(Default().Lock);
    Default().Value.swap(scope);
}

void InjectorScope::ResetDefaultScope() { GetDefaultScope()->Dispose(); }

void InjectorScope::WithScope(std::shared_ptr<Scope> scope, const std::function<void()>& action) {
    RequireAlive(scope);
    struct Restore {
        ~Restore() { ownScope = std::move(Previous); }
        std::shared_ptr<Scope> Previous;
    } const restore{std::exchange(ownScope, std::move(scope))};
    action();
}

}  // namespace Talvera
