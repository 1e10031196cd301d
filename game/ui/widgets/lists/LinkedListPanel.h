#pragma once

#include <algorithm>
#include <deque>
#include <vector>

#include "game/ui/widgets/lists/LinkedListLayout.h"
#include "game/ui/widgets/lists/VirtualCanvasData.h"
#include "support/collections/ElementAt.h"
#include "support/pools/RetrievableGenericPool.h"

namespace Havrel {

/// A list whose rows differ in height, such as a chat. Item 0 is the bottom row. Entries are made under
/// `Container()`.
template <class TData, class TEntry>
class LinkedListPanel : public LinkedListLayout {
public:
    using Row = VirtualCanvasData<TData, TEntry>;
    using EntryPool = RetrievableGenericPool<Ref<TEntry>>;

    NotCloned<std::vector<TData>> Data;

    void InitVirtualCanvas() { CreatePool(); }

    void Reset() {
        RemoveAllItems();
        Data.clear();
    }

    /// From the bottom.
    const std::deque<Row>& DisplayedItems() const noexcept { return _displayedItems; }

    /// Whether rows are shown, and follow each other in the data as far as that goes.
    bool IsListValid() const {
        if (_displayedItems.empty()) return false;
        auto item = std::ranges::find(Data, _displayedItems.front().Data);
        for (const Row& row : _displayedItems) {
            if (item == Data.end()) break;
            if (!(*item++ == row.Data)) return false;
        }
        return true;
    }

    void OnDestroyed() override { Reset(); }

protected:
    virtual void InitializeEntry(const TData& data, TEntry& entry) = 0;
    virtual EntryPool& GetPool(const TData& data) = 0;
    virtual void PoolEntry(TEntry& entry) = 0;
    virtual void RetrieveAllPool() = 0;
    virtual void CreatePool() = 0;

    /// The pool action of every pool.
    void PoolItemPanel(TEntry& entry) {
        Park(*entry.GetRectTransform());
        PoolEntry(entry);
    }

private:
    int ItemCount() const noexcept final { return static_cast<int>(Data.size()); }

    RectTransform& ShowItem(bool atTop, int index) final {
        const TData& item = ElementAt(Data, index);
        const Ref<TEntry> entry = GetPool(item).Get();
        InitializeEntry(item, *entry);
        _displayedItems.insert(atTop ? _displayedItems.end() : _displayedItems.begin(), Row{item, entry});
        return *entry->GetRectTransform();
    }

    void HideItem(bool atTop) final {
        const auto row = atTop ? std::prev(_displayedItems.end()) : _displayedItems.begin();
        GetPool(row->Data).Pool(row->Entry);
        _displayedItems.erase(row);
    }

    NotCloned<std::deque<Row>> _displayedItems;
};

}  // namespace Havrel
