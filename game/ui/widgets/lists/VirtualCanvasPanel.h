/*
 * Gives a pooled list a single pool of entries, all made from one prefab. `GetPool` ignores the
 * item and needs `CreatePool` to have run, while `UnpooledEntries` and `RetrieveAllPool` accept
 * that there is no pool yet.
 */
#pragma once

#include <memory>
#include <span>

#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/lists/AbstractPoolVirtualCanvasPanel.h"

namespace Havrel {

/// A long list whose rows are all alike. The entry's `Build` gives it a `Height`, or in a grid or row a
/// `Size`.
template <class TData, class TEntry>
class VirtualCanvasPanel : public AbstractPoolVirtualCanvasPanel<TData, TEntry> {
public:
    using typename AbstractPoolVirtualCanvasPanel<TData, TEntry>::EntryPool;

    std::span<const Ref<TEntry>> UnpooledEntries() const {
        return _pool ? std::span(_pool->Unpooled()) : std::span<const Ref<TEntry>>();
    }

protected:
    virtual TEntry* EntryPrefab() const { return TemplateOf<TEntry>(); }
    // The parent has to exist by now: `InitVirtualCanvas` makes it before it calls `CreatePool`.
    virtual TEntry* CreateEntry() { return Instantiate(EntryPrefab(), this->IgnoreLayoutRoot.Get()); }

    Vector2 GetPrefabSize() const override { return EntryPrefab()->GetRectTransform()->SizeDelta(); }

    void CreatePool() override {
        // `InitVirtualCanvas` may run again on a finished list, and a new pool would lose track of
        // the entries the old one has handed out.
        if (_pool) return;
        _pool = std::make_unique<EntryPool>([this] { return Ref(CreateEntry()); }, nullptr,
                                            [this](const Ref<TEntry>& entry) { this->OnPoolEntry(*entry); });
    }

    void RetrieveAllPool() override {
        if (_pool) _pool->RetrieveAll();
    }

    EntryPool& GetPool(const TData&) override { return *_pool; }

private:
    NotCloned<std::unique_ptr<EntryPool>> _pool;
};

}  // namespace Havrel
