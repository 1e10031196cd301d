#pragma once

#include <utility>
#include <vector>

#include "core/Namespaces.h"

namespace Ovrin {

/// Frees all that this thread has returned to the pools of collections, of whatever type.
void ClearAllPools();

namespace Detail {

/// What one thread has returned to one pool.
class IdleList {
public:
    IdleList(const IdleList&) = delete;
    IdleList& operator=(const IdleList&) = delete;
    virtual void Clear() noexcept = 0;

protected:
    IdleList() noexcept;
    ~IdleList();

private:
    friend void Ovrin::ClearAllPools();
    IdleList* const _earlier;
};

}  // namespace Detail

/// A collection whose memory is borrowed from the pool of its type and goes back when it ends: what was
/// returned last is lent first, empty, with the capacity that it has grown. Otherwise it is the ordinary
/// collection, and may be passed as one. Each thread has pools of its own, so none waits for another; a
/// collection goes back to those of the thread on which it ends.
template <class Collection>
class [[nodiscard]] Pooled : public Collection {
public:
    Pooled() : Collection(Take()) {}
    Pooled(Pooled&&) noexcept = default;
    Pooled& operator=(Pooled&& other) noexcept {
        Pooled taken(std::move(other));
        this->swap(taken);
        return *this;
    }
    using Collection::operator=;
    ~Pooled() {
        if (this->capacity() == 0 || _hasThreadEnded) return;
        this->clear();
        Idle().Collections.push_back(std::move(*this));
    }

    /// Frees what this thread has returned.
    static void ClearPool() {
        if (!_hasThreadEnded) Idle().Clear();
    }

private:
    struct IdleCollections final : Detail::IdleList {
        ~IdleCollections() { _hasThreadEnded = true; }
        void Clear() noexcept override { Collections.clear(); }

        std::vector<Collection> Collections;
    };

    static IdleCollections& Idle() {
        thread_local IdleCollections idle;
        return idle;
    }

    static Collection Take() {
        if (_hasThreadEnded) return Collection();
        std::vector<Collection>& idle = Idle().Collections;
        if (idle.empty()) return Collection();
        Collection latest = std::move(idle.back());
        idle.pop_back();
        return latest;
    }

    // Static objects end after their thread's pools, and may still borrow and return.
    static inline thread_local constinit bool _hasThreadEnded = false;
};

}  // namespace Ovrin
