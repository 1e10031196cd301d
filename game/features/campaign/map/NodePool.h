#pragma once

#include <vector>

#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Clones of one template that are used again. Those that aren't in use wait, inactive, below an anchor.
template <class T>
class NodePool {
public:
    Wired<T> Prefab;

    T& Get(Transform& anchor) {
        if (_parked.empty()) return *Instantiate(Prefab.Get(), &anchor);
        T& taken = *_parked.back();
        _parked.pop_back();
        taken.GetGameObject()->SetActive(true);
        return taken;
    }

    void Pool(T& item, Transform& anchor) {
        item.GetGameObject()->SetActive(false);
        item.GetTransform()->SetParent(&anchor, false);
        _parked.emplace_back(&item);
    }

private:
    std::vector<Ref<T>> _parked;
};

}  // namespace Havrel
