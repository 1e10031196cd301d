#pragma once

#include <mutex>
#include <utility>
#include <vector>

#include "core/Namespaces.h"

namespace Ovrin {

/// A collection whose memory is borrowed from the pool of its type and goes back when it ends: what was
/// returned last is lent first, empty, with the capacity that it has grown. Otherwise it is the ordinary
/// collection, and may be passed as one. Pools serve every thread; a collection belongs to one holder at a
/// time.
template <class Collection>
class [[nodiscard]] Pooled : public Collection {
public:
    Pooled() : Collection(Idle().Take()) {}
    Pooled(Pooled&&) noexcept = default;
    Pooled& operator=(Pooled&& other) noexcept {
        Pooled taken(std::move(other));
        this->swap(taken);
        return *this;
    }
    using Collection::operator=;
    ~Pooled() {
        if (this->capacity() == 0) return;
        this->clear();
        Idle().Return(std::move(*this));
    }

    /// Frees what nobody has borrowed at the moment.
    static void ClearPool() { Idle().Clear(); }

private:
    class IdleCollections {
    public:
        Collection Take() {
            const std::lock_guard lock(_lock);
            if (_collections.empty()) return Collection();
            Collection latest = std::move(_collections.back());
            _collections.pop_back();
            return latest;
        }
        void Return(Collection&& collection) {
            const std::lock_guard lock(_lock);
            _collections.push_back(std::move(collection));
        }
        void Clear() {
            const std::lock_guard lock(_lock);
            _collections.clear();
        }

    private:
        std::mutex _lock;
        std::vector<Collection> _collections;
    };

    // Never destroyed: other threads return collections to the very end.
    static IdleCollections& Idle() {
        static auto* idle = new IdleCollections;
        return *idle;
    }
};

}  // namespace Ovrin
