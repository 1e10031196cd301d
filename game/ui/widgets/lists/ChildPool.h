#pragma once

#include <memory>
#include <span>

#include "core/life/Ref.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Linked.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/ui/RectTransform.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "support/pools/RetrievableGenericPool.h"

namespace Havrel {

/// The children of one node, which are used again from one showing to the next. It is a member of its owner,
/// whose `Build` wires it.
template <class T>
class ChildPool {
public:
    Wired<RectTransform> Parent;
    /// Where the idle ones wait, for a parent that counts its children. Else they stay, and are only
    /// inactive.
    Linked<RectTransform> Parking;

    /// Active, and the parent's last child.
    T& Get() {
        if (!_pool) _pool = MakePool(Parent, Parking);
        T& child = *_pool->Get();
        child.GetTransform()->SetParent(Parent.Get(), false);
        child.GetTransform()->SetAsLastSibling();
        child.GetGameObject()->SetActive(true);
        return child;
    }

    void Pool(T& child) { _pool->Pool(&child); }
    void Clear() {
        if (_pool) _pool->RetrieveAll(true);
    }

    /// In the order in which they were handed out.
    std::span<const Ref<T>> InUse() const {
        return _pool ? std::span(_pool->Unpooled()) : std::span<const Ref<T>>();
    }

private:
    using Store = RetrievableGenericPool<Ref<T>>;

    static std::unique_ptr<Store> MakePool(Ref<RectTransform> parent, Ref<RectTransform> parking) {
        const auto create = [parent] { return Ref(Instantiate(TemplateOf<T>(), parent.Get())); };
        const auto park = [parking](const Ref<T>& child) {
            Activate(child, false);
            if (parking) child->GetTransform()->SetParent(parking.Get(), false);
        };
        return std::make_unique<Store>(create, nullptr, park);
    }

    NotCloned<std::unique_ptr<Store>> _pool;
};

}  // namespace Havrel
