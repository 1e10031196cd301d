#pragma once

#include <algorithm>
#include <map>
#include <utility>
#include <vector>

#include "core/life/Ref.h"
#include "engine/objects/Component.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "support/pools/GenericPool.h"

namespace Havrel {

/// Clones of any number of templates, each kept for its next use. They are inactive while they wait.
template <std::derived_from<Component> T>
class TemplatePools {
public:
    TemplatePools() = default;
    TemplatePools(const TemplatePools&) = delete;  // a copy would lend out what the original has lent out

    /// Active, below that parent and placed as its template is.
    T* Get(const T& original, Transform* parent) {
        auto& pool = _pools
                         .try_emplace(&original,
                                      [original = Ref<const T>(&original), parent = Ref<Transform>(parent)] {
                                          return Ref<T>(Instantiate(&*original, parent.Get()));
                                      })
                         .first->second;
        T* const item = pool.Get().Get();
        Transform& place = *item->GetTransform();
        if (place.Parent() != parent) place.SetParent(parent, false);
        place.SetLocalPosition(original.GetTransform()->LocalPosition());
        place.SetLocalRotation(original.GetTransform()->LocalRotation());
        place.SetLocalScale(original.GetTransform()->LocalScale());
        item->GetGameObject()->SetActive(true);
        _lent.emplace_back(item, &pool);
        return item;
    }

    /// What isn't lent out is ignored, so nothing comes back twice.
    void Pool(const Ref<T>& item) {
        const auto loan = std::ranges::find(_lent, item, &Loan::first);
        if (!item || loan == _lent.end()) return;
        const Loan returned = *loan;
        _lent.erase(loan);
        returned.first->GetGameObject()->SetActive(false);
        returned.second->Pool(returned.first);
    }

    void RetrieveAll() {
        std::erase_if(_lent, [](const Loan& loan) { return !loan.first; });
        while (!_lent.empty())
            Pool(_lent.back().first);
    }

    std::size_t LentCount() const noexcept { return _lent.size(); }

private:
    using Loan = std::pair<Ref<T>, GenericPool<Ref<T>>*>;

    std::map<const T*, GenericPool<Ref<T>>> _pools;
    std::vector<Loan> _lent;
};

}  // namespace Havrel
