/*
 * Builds and takes down a tree of service scopes and resolves types through it. A lookup tries the
 * context itself, then its bindings, then its parent in the same way, and the root's provider
 * last; a hidden binding ends the search on the spot. Taking down has two phases: Dispose ends the
 * life of the children, the services and the context itself, and Free deletes the objects later.
 */
#include "game/services/app-core/contexts/Context.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/TypeName.h"
#include "data/logging/HvLogger.h"
#include "engine/loop/Guarded.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/injection/IInitable.h"
#include "runtime-kit/injection/Injector.h"

namespace Havrel {

Context::Context(Ref<IServiceProvider> serviceProvider) : _serviceProvider(std::move(serviceProvider)) {}

Context::~Context() { Free(); }

// Compares exact classes, so a child of a class derived from T doesn't keep another T from being
// added, although FindChildContext<T> would find it.
bool Context::HasChildOfClass(const std::type_info& type) const {
    return std::ranges::any_of(_children, [&](const std::unique_ptr<Context>& child) {
        const Context& context = *child;
        return typeid(context) == type;
    });
}

bool Context::RemoveChildContext(const Context& child) {
    const auto place = std::ranges::find(_children, &child, &std::unique_ptr<Context>::get);
    // A context that is being disposed takes its children with it.
    if (place == _children.end() || _isDisposed) return false;
    std::shared_ptr<Context> removed = std::move(*place);
    _children.erase(place);
    removed->Dispose();
    // The empty callback only carries the ownership. The child may be the very object whose
    // UnloadSelf is still running, so it can't be deleted here.
    RuntimeHook::ExecuteNextFrame([removed = std::move(removed)] {});
    return true;
}

// Dispose clears the parent, so a second call ends up in Dispose, which returns at once.
void Context::UnloadSelf() {
    if (_parent) {
        _parent->RemoveChildContext(*this);
    } else {
        Dispose();
    }
}

void Context::Dispose() {
    // Set before anything else runs, so a call that comes back here while children or services
    // tidy up does nothing.
    if (std::exchange(_isDisposed, true)) return;
    // The size is read anew each time, so a child that is added while another is being disposed is
    // reached too.
    for (std::size_t index = 0; index < _children.size(); ++index)
        _children[index]->Dispose();
    // One that fails to tidy up mustn't leave the others running.
    Guarded([this] { OnContextDispose(); });
    LoadFinished.Clear();
    // Newest first, because a service may use those made before it. Each one's life ends right
    // after its own Dispose, when the earlier ones still answer.
    for (std::size_t index = _services.size(); index-- > 0;) {
        Trackable& service = *_services[index];
        if (auto* const disposable = dynamic_cast<IDisposable*>(&service))
            Guarded([&] { disposable->Dispose(); });
        EndLifeOf(service);
    }
    _parent = nullptr;
    EndLife();
}

// Pops from the back to fix the order: children before services, and the newest first. For an
// AppContext it runs again from the base destructor and finds both lists empty.
void Context::Free() noexcept {
    while (!_children.empty())
        _children.pop_back();
    while (!_services.empty())
        _services.pop_back();
}

Routine Context::LoadContext() {
    LoadFinished();
    co_return;
}

void Context::Register(std::type_index type, Ref<Trackable> service, bool visibleToChildren) {
    if (!service) {
        throw ArgumentException(
            "Can't register a null binding, if you wish to seal a binding, use `SealBinding<T>()`");
    }
    if (!_bindings.TryAdd(type, {std::move(service), visibleToChildren})) {
        throw ArgumentException(
            fmt::format("An item with the same key has already been added. Key: {}", TypeName(type)));
    }
}

void Context::Seal(const std::type_info& type) {
    if (Binding* const own = _bindings.Find(type)) {
        HvLogger::LogWarning(
            fmt::format("The local binding for type '{}''s access level has been changed, consider "
                        "binding it with 'visibleToChildren=false'",
                        ShortTypeName(type)));
        own->VisibleToChildren = false;
    } else if (_parent && _parent->Has(type, true, true)) {
        // An inherited service gets a hidden entry here. This context still finds it, while a
        // child's search stops at that entry and never reaches the visible one above.
        Register(type, _parent->Find(type, true, true).Service, false);
    } else {
        throw ContextException(
            fmt::format("Cannot seal a binding of type '{}' as it doesn't exist", ShortTypeName(type)));
    }
}

void Context::InstantiateInjectAndBind(std::span<const ServiceDefinition> batch) {
    Injector::Descriptors descriptors = Injector::CreateDescriptors(batch, this);
    InjectedServices made = Injector::Instantiate(descriptors);

    std::vector<IInitable*> initables;
    // Ownership moves first, so if Register throws on a duplicate type, the services bound before
    // it still have an owner.
    for (std::unique_ptr<Trackable>& service : std::exchange(made.Objects, {}))
        _services.push_back(std::move(service));
    for (const ServiceDefinition& row : batch) {
        for (const std::type_info* const type : row.Interfaces) {
            const Ref<Trackable>* const service = made.ByType.Find(*type);
            if (!service) continue;  // its filter has left it out
            Register(*type, *service, true);
            // A service bound under two interfaces turns up twice, but its Init must run once. The
            // calls wait until the whole batch is bound, so an Init can look up any service of it.
            auto* const initable = dynamic_cast<IInitable*>(service->Get());
            if (initable && std::ranges::count(initables, initable) == 0) initables.push_back(initable);
        }
    }
    for (IInitable* const initable : initables)
        initable->Init();
}

bool Context::Has(const std::type_info& type, bool checkParents, bool fromChild) const {
    if (const Binding* const own = _bindings.Find(type)) return own->VisibleToChildren || !fromChild;
    return checkParents && _parent && _parent->Has(type, true, true);
}

Context::Found Context::Find(const std::type_info& type, bool checkParents, bool fromChild) {
    // The second test uses the actual class of the object, so a search climbs until it meets that
    // context. Asking for plain Context gives the one where the search began.
    if (type == typeid(Context) || type == typeid(*this)) return {this};
    if (const Binding* const own = _bindings.Find(type)) {
        return own->VisibleToChildren || !fromChild ? Found{own->Value} : Found{.IsHidden = true};
    }
    if (checkParents && _parent) return _parent->Find(type, true, true);
    return {_serviceProvider ? _serviceProvider->GetService(type) : nullptr};
}

Ref<Trackable> Context::Get(const std::type_info& type, bool checkParents) {
    Found found = Find(type, checkParents);
    if (found.Service) return std::move(found.Service);
    const std::string name = ShortTypeName(type);
    if (found.IsHidden) {
        throw ContextException(fmt::format(
            "The requested binding of type '{}' exists, but can't be accessed by a child context", name));
    }
    // Finds the context whose provider Find asked last, which decides the kind of exception.
    // Without checkParents that is this one.
    const Context* last = this;
    while (checkParents && last->_parent)
        last = last->_parent;
    if (last->_serviceProvider)
        throw InvalidOperationException(fmt::format("Cannot resolve service \"{}\".", name));
    throw KeyNotFoundException(fmt::format("No binding registered for type '{}'", name));
}

}  // namespace Havrel
