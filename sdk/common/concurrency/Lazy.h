#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>

#include "core/errors/Errors.h"

namespace Talvera {

/// An object that is made when it is first used, by whichever thread that is. If making it throws, the next
/// use tries again.
template <class T>
class Lazy {
public:
    explicit Lazy(std::function<std::unique_ptr<T>()> createValue) : _createValue(std::move(createValue)) {
        ThrowIfNull(_createValue, "createValue");
    }

    bool IsValueCreated() const noexcept { return _isValueCreated; }

    T& operator*() const {
        if (!_isValueCreated) {
            const std::lock_guard lock(_lock);
            if (!_value) _value = _createValue();
            _isValueCreated = true;
        }
        return *_value;
    }
    T* operator->() const { return &**this; }

private:
    const std::function<std::unique_ptr<T>()> _createValue;
    mutable std::mutex _lock;
    mutable std::unique_ptr<T> _value;
    mutable std::atomic<bool> _isValueCreated = false;
};

}  // namespace Talvera
