#pragma once

#include <concepts>
#include <memory>
#include <span>
#include <typeindex>
#include <vector>

#include "core/errors/Errors.h"
#include "core/events/Event.h"
#include "core/routines/Routine.h"
#include "runtime-kit/injection/IServiceProvider.h"
#include "runtime-kit/injection/Service.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class ContextException : public Exception {
public:
    using Exception::Exception;
};

/// The services of one feature for as long as it is open. Contexts form a tree under the `AppContext`, and
/// what one doesn't have it asks of its parent.
///
///     const Ref<ShopContext> shop = home.AddChildContext<ShopContext>(tab);    // ShopContext(home, tab)
///     shop->InstantiateInjectAndBind({ServiceOf<ShopController, Context, ShopService>()});
///     shop->GetBinding<NavigationManager>();
///     shop->UnloadSelf();
///
/// A context owns its children and what it has made. Once it is disposed they all count as gone: `Ref`s to
/// them are empty, their handlers are skipped and their coroutines end. Their memory lasts to the next frame,
/// so an object may close its own context. For the main thread.
class Context : public Trackable, public IServiceProvider {
public:
    /// A root. What no context has is asked of the provider.
    explicit Context(Ref<IServiceProvider> serviceProvider = nullptr);
    Context(const Context&) = delete;
    Context& operator=(const Context&) = delete;
    ~Context() override;

    /// Raised at the end of this class's `LoadContext`.
    Event<> LoadFinished;

    Context* ParentContext() const noexcept { return _parent; }

    /// Makes a `T(*this, arguments...)`. Empty, and nothing is made, when there is a child of that class
    /// already.
    template <std::derived_from<Context> T, class... Arguments>
    Ref<T> AddChildContext(Arguments&&... arguments) {
        if (HasChildOfClass(typeid(T))) return nullptr;
        auto child = std::make_unique<T>(*this, std::forward<Arguments>(arguments)...);
        const Ref<T> added = child.get();
        _children.push_back(std::move(child));
        return added;
    }

    /// The first child that is a `T`, if any.
    template <std::derived_from<Context> T>
    Ref<T> FindChildContext() const {
        for (const auto& child : _children) {
            if (T* const typed = dynamic_cast<T*>(child.get())) return typed;
        }
        return nullptr;
    }
    template <std::derived_from<Context> T>
    bool ContainChildContext() const {
        return static_cast<bool>(FindChildContext<T>());
    }

    /// Disposes the child. False when there is no such child.
    bool RemoveChildContext(const Context& child);
    template <std::derived_from<Context> T>
    bool RemoveChildContext() {
        const Ref<T> child = FindChildContext<T>();
        return child && RemoveChildContext(*child);
    }
    void UnloadSelf();

    /// Makes known a service that somebody else owns. Refuses a type that this context has already.
    template <class T>
    void RegisterBinding(const Ref<T>& binding, bool visibleToChildren = true) {
        Register(typeid(T), binding.template As<Trackable>(), visibleToChildren);
    }
    template <class T>
    bool UnregisterBinding() {
        return _bindings.Remove(typeid(T));
    }
    /// Hides a service of this context, or of one above it, from its children.
    template <class T>
    void SealBinding() {
        Seal(typeid(T));
    }

    /// Makes a service that this context owns, and binds it as its own class.
    template <std::derived_from<Trackable> T, class... Arguments>
    Ref<T> CreateAndBind(Arguments&&... arguments) {
        auto service = std::make_unique<T>(std::forward<Arguments>(arguments)...);
        const Ref<T> created = service.get();
        RegisterBinding(created);
        _services.push_back(std::move(service));
        return created;
    }

    /// Makes the services, each with what its row says it needs, binds them all, and then lets those that are
    /// `IInitable` begin. Of a batch that fails to be made nothing is bound.
    void InstantiateInjectAndBind(std::span<const ServiceDefinition> batch);
    void InstantiateInjectAndBind(std::initializer_list<ServiceDefinition> batch) {
        InstantiateInjectAndBind(std::span(batch));
    }

    /// Whether a context has it; the root's provider isn't asked.
    template <class T>
    bool HasBinding(bool checkParents = true) const {
        return Has(typeid(T), checkParents, false);
    }
    /// Throws when there is none. `Context` and the class of any context up the tree give that context.
    template <class T>
    Ref<T> GetBinding(bool checkParents = true) {
        return ServiceAs<T>(Get(typeid(T), checkParents));
    }
    /// Empty when there is none.
    template <class T>
    Ref<T> TryGetBinding(bool checkParents = true) {
        return ServiceAs<T>(Find(typeid(T), checkParents).Service);
    }
    Ref<Trackable> GetService(const std::type_info& type) override { return Find(type, true).Service; }

    virtual Routine LoadContext();
    /// The loading view that covered this context's load has gone.
    virtual void OnLoadingViewFinished() {}

protected:
    /// For the contexts that `AddChildContext` makes.
    explicit Context(Context& parent) noexcept : _parent(&parent) {}

    /// Runs after the children are disposed, while the services are still there.
    virtual void OnContextDispose() {}

    /// For a root, which nobody else disposes: its destructor calls both. The second frees all that it owns.
    void Dispose();
    void Free() noexcept;

private:
    struct Binding {
        Ref<Trackable> Value;
        bool VisibleToChildren = true;
    };
    struct Found {
        Ref<Trackable> Service;
        bool IsHidden = false;
    };

    bool HasChildOfClass(const std::type_info& type) const;
    void Register(std::type_index type, Ref<Trackable> service, bool visibleToChildren);
    void Seal(const std::type_info& type);
    bool Has(const std::type_info& type, bool checkParents, bool fromChild) const;
    Found Find(const std::type_info& type, bool checkParents, bool fromChild = false);
    Ref<Trackable> Get(const std::type_info& type, bool checkParents);

    Context* _parent = nullptr;
    Ref<IServiceProvider> _serviceProvider;
    OrderedDictionary<std::type_index, Binding> _bindings;
    std::vector<std::unique_ptr<Trackable>> _services;  // in the order in which they were made
    std::vector<std::unique_ptr<Context>> _children;
    bool _isDisposed = false;
};

}  // namespace Havrel
