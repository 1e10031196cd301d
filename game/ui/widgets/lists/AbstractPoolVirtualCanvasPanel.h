#pragma once

#include <ranges>
#include <vector>

#include "data/constants/GameConstants.h"
#include "game/ui/widgets/lists/VirtualCanvasData.h"
#include "game/ui/widgets/lists/VirtualListPanel.h"
#include "support/pools/RetrievableGenericPool.h"

namespace Havrel {

/// A list that binds a pooled entry to each row in view. For lists with several kinds of rows, each with a
/// pool.
template <class TData, class TEntry>
class AbstractPoolVirtualCanvasPanel : public VirtualListPanel {
public:
    using Row = VirtualCanvasData<TData, TEntry>;
    using EntryPool = RetrievableGenericPool<Ref<TEntry>>;

    /// Who fills it himself calls `Clear` before and `UpdateCount` after.
    NotCloned<std::vector<Row>> Entries;

    template <std::ranges::input_range Items>
    void SetEntriesFromDatas(const Items& items) {
        Clear();
        Entries.clear();
        for (const auto& item : items)
            Entries.push_back({item});
        UpdateCount();
    }

    /// Takes all entries back. The items stay.
    void Clear() {
        ClearRows();
        for (Row& row : Entries)
            row.Entry = nullptr;
        RetrieveAllPool();
    }

protected:
    virtual void InitializeEntry(const TData& data, TEntry& entry, int index) = 0;
    /// For a row that goes, not one that only leaves the view.
    virtual void RemoveEntry(const TData& /*data*/, TEntry& /*entry*/, int /*index*/) {}
    virtual void PoolEntry(TEntry& /*entry*/) {}
    virtual void RetrieveAllPool() = 0;
    virtual EntryPool& GetPool(const TData& data) = 0;

    /// The pool action of every pool.
    void OnPoolEntry(TEntry& entry) {
        PoolEntry(entry);
        entry.GetTransform()->SetPosition(GameConstants::PooledPosition);
    }

private:
    int EntryCount() const noexcept final { return static_cast<int>(Entries.size()); }

    void OnVisibilityChanged(int index, const VirtualElement& element) final {
        if (index >= EntryCount()) return;
        Row& row = Entries[static_cast<std::size_t>(index)];
        if (!element.CurrentlyVisible) return Unbind(row);
        if (row.Entry) return;
        const Ref<TEntry> entry = row.Entry = GetPool(row.Data).Get();
        InitializeEntry(row.Data, *entry, index);
        Activate(entry);
        Track(*entry, element);
    }

    void OnRemoved(int index, const VirtualElement&) final {
        if (index >= EntryCount()) return;
        Row& row = Entries[static_cast<std::size_t>(index)];
        if (row.Entry) RemoveEntry(row.Data, *row.Entry, index);
        Unbind(row);
    }

    void Unbind(Row& row) {
        if (!row.Entry) return;
        Untrack(*row.Entry);
        GetPool(row.Data).Pool(std::exchange(row.Entry, nullptr));
    }
};

}  // namespace Havrel
