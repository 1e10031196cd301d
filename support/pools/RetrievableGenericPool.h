#pragma once

#include "support/pools/GenericPool.h"
#include "support/pools/ListPool.h"

namespace Ovrin {

/// A pool that knows what it has handed out, and can take all of it back when a view builds its content anew.
/// `T` is a reference that may be shared: a `Ref` or a `std::shared_ptr`.
template <class T>
class RetrievableGenericPool final : public GenericPool<T> {
public:
    using GenericPool<T>::GenericPool;

    /// What has been handed out and not come back, in the order in which it was handed out.
    const std::vector<T>& Unpooled() const noexcept { return _unpooled; }

    /// Takes everything back, first handed out first, or the other way round. Objects that are gone are
    /// forgotten.
    void RetrieveAll(bool reverseLoop = false) {
        auto items = ListPool<T>::GetCopy(_unpooled);
        if (reverseLoop) std::ranges::reverse(items);
        for (const T& item : items)
            this->Pool(item);
        std::erase_if(_unpooled, [](const T& item) { return !item; });
    }

private:
    void OnGet(const T& item, bool) override { _unpooled.push_back(item); }
    void OnPool(const T& item) override {
        const auto place = std::ranges::find(_unpooled, item);
        if (place != _unpooled.end()) _unpooled.erase(place);
    }

    std::vector<T> _unpooled;
};

}  // namespace Ovrin
