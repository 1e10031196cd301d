#pragma once

#include <algorithm>
#include <concepts>
#include <functional>
#include <iterator>
#include <memory>
#include <utility>
#include <vector>

#include "core/errors/Errors.h"

namespace Ovrin {

/// A mistake in the use of a pool.
class PoolException : public Exception {
public:
    using Exception::Exception;
};

/// Keeps objects for their next use instead of making new ones. What was returned last is handed out first.
/// `T` is what the owner and the pool pass to each other: a `std::unique_ptr` to a record, a `Ref` to a view.
///
/// Each item is given back at most once for each time it was handed out. What is null by now, such as a view
/// that was destroyed, is forgotten. For one thread at a time.
template <class T>
class GenericPool {
public:
    using CreateFunction = std::function<T()>;
    using Action = std::function<void(const T&)>;

    /// The de-pool action runs on every item handed out, new ones too, the pool action on every one taken
    /// back. Without a function to create them, items are made without arguments. So many are made at once.
    explicit GenericPool(CreateFunction createFunc = {}, Action dePoolAction = {}, Action poolAction = {},
                         int initialCapacity = 0)
        : _createFunc(createFunc ? std::move(createFunc) : DefaultCreate),
          _dePoolAction(std::move(dePoolAction)),
          _poolAction(std::move(poolAction)) {
        for (int i = 0; i < initialCapacity; ++i)
            Pool(_createFunc());
    }
    GenericPool(CreateFunction createFunc, int initialCapacity)
        : GenericPool(std::move(createFunc), {}, {}, initialCapacity) {}
    explicit GenericPool(int initialCapacity) : GenericPool({}, {}, {}, initialCapacity) {}

    GenericPool(const GenericPool&) = delete;
    GenericPool& operator=(const GenericPool&) = delete;
    virtual ~GenericPool() = default;

    T Get() {
        auto [item, isNew] = Take();
        if (_dePoolAction) _dePoolAction(item);
        OnGet(item, isNew);
        return std::move(item);
    }

    void Pool(T item) {
        if (IsNull(item)) return;
        if (_poolAction) _poolAction(item);
        _pool.push_back(std::move(item));
        OnPool(_pool.back());
    }

    /// Hands over the idle items, the latest returned first. No action runs on them.
    std::vector<T> Clear() {
        std::ranges::reverse(_pool);
        return std::exchange(_pool, {});
    }

protected:
    /// How many are idle.
    std::size_t Count() const noexcept { return _pool.size(); }
    T GetWithoutActions() { return Take().first; }

    virtual void OnGet(const T&, bool /*newInstance*/) {}
    virtual void OnPool(const T&) {}

private:
    static T DefaultCreate() {
        if constexpr (requires { new typename T::element_type(); }) {
            return T(new typename T::element_type());
        } else {
            return T();
        }
    }

    static bool IsNull(const T& item) {
        if constexpr (requires { item == nullptr; }) {
            return item == nullptr;
        } else {
            return false;
        }
    }

    /// An item, and whether it was just made.
    std::pair<T, bool> Take() {
        while (!_pool.empty()) {
            T latest = std::move(_pool.back());
            _pool.pop_back();
            if (!IsNull(latest)) return {std::move(latest), false};
        }
        return {_createFunc(), true};
    }

    std::vector<T> _pool;
    CreateFunction _createFunc;
    Action _dePoolAction;
    Action _poolAction;
};

}  // namespace Ovrin
