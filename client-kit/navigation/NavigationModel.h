#pragma once

#include <list>
#include <memory>
#include <optional>
#include <vector>

#include "client-kit/navigation/NavigationPromise.h"
#include "client-kit/navigation/PopupViewBase.h"
#include "engine/ui/RectTransform.h"
#include "support/collections/OrderedDictionary.h"
#include "support/pools/GenericPool.h"

namespace Brannoc {

/// What the navigation knows. The scene owns the views; the top of a stack is its back.
struct NavigationModel {
    template <class Value>
    using ByType = OrderedDictionary<ViewType, Value>;
    using Operation = std::shared_ptr<NavigationPromise>;
    using PopupPool = GenericPool<Ref<PopupViewBase>>;

    Ref<NavigationView> CurrentView() const { return ViewStack.empty() ? nullptr : ViewStack.back(); }
    Ref<PopupViewBase> CurrentPopup() const { return PopupStack.empty() ? nullptr : PopupStack.back(); }

    /// On the stack.
    bool IsViewLoaded(ViewType type) const { return CurrentViews.Find(type); }
    bool IsViewCached(ViewType type) const { return CachedViews.Find(type); }
    bool IsViewPreloaded(ViewType type) const { return PreloadedViews.Find(type); }
    bool IsViewLoading(ViewType type) const { return PreloadJobs.Find(type); }
    bool IsViewKnown(ViewType type) const {
        return IsViewLoaded(type) || IsViewCached(type) || IsViewPreloaded(type) || IsViewLoading(type);
    }

    template <AView TView>
    bool IsViewLoaded() const {
        return IsViewLoaded(ViewType::Of<TView>());
    }

    /// Empty unless it is on the stack.
    Ref<NavigationView> GetView(ViewType type) const { return CurrentViews.TryGet(type).value_or(nullptr); }
    template <AView TView>
    Ref<TView> GetView() const {
        return GetView(ViewType::Of<TView>()).template As<TView>();
    }
    /// That under which a view is on the stack.
    std::optional<ViewType> TypeOf(const Ref<NavigationView>& view) const;

    /// Forgets the views and templates that others have destroyed.
    void DropDestroyed();
    /// Forgets everything. Nothing is destroyed or cancelled, and no hook runs.
    void Clear() { *this = {}; }

    std::vector<Ref<NavigationView>> ViewStack;
    std::vector<Ref<PopupViewBase>> PopupStack;
    std::vector<Ref<NavigationView>> OccludingViews;

    ByType<Ref<NavigationView>> CurrentViews;
    ByType<Ref<NavigationView>> CachedViews;
    /// Templates.
    ByType<Ref<NavigationView>> PreloadedViews;

    /// The first one is running.
    std::list<Operation> NavigationQueue;
    ByType<Operation> PreloadJobs;

    ByType<std::shared_ptr<PopupPool>> PopupPools;
    ByType<Ref<PopupViewBase>> PopupPrefabs;
    /// For as long as each is running.
    OrderedDictionary<const IPopupHandler*, Operation> ShowPopupJobs;

    Ref<Transform> ContextRoot;
    Ref<RectTransform> PopupRoot;
    Ref<RectTransform> TopBannerRoot;
    Ref<RectTransform> ErrorPopupRoot;
};

}  // namespace Brannoc
