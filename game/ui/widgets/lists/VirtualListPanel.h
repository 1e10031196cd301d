#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/lists/VirtualCanvas.h"

namespace Havrel {

/// What all pooled lists share, whatever their rows show. Screens derive from `VirtualCanvasPanel`.
class VirtualListPanel : public Component {
public:
    static constexpr std::string_view RuntimeIgnoreLayoutName = "RUNTIME-IgnoreLayout";

    /// A plain list, for panels that have no `Build` of their own.
    static void Build(Builder<VirtualListPanel>& ui);

    /// Any of the builder's scroll views, with nothing in it.
    Wired<ScrollView> Scroll;
    /// For one of several lists in a scroll view: the column or grid in its content that takes the rows.
    Linked<RectTransform> Section;

    /// When the list is first shown. Again, it only makes what is missing.
    void InitVirtualCanvas();
    /// After the entries have changed.
    void UpdateCount();

    void Insert(int index) { Rows().Insert(index); }
    bool IsElementVisible(int index) const {
        return _virtualCanvas && _virtualCanvas->IsElementVisible(index);
    }
    /// Of the last row for an index beyond it.
    RectTransform& ElementRect(int index) const {
        return Rows().ElementRect(std::min(index, EntryCount() - 1));
    }
    void ScrollToElement(int index, bool inverseIndex = false, bool immediate = false);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateUpdate() override;
    void OnDestroyed() override { _virtualCanvas.reset(); }

protected:
    virtual bool IgnoreRepositionOnEnable() const { return false; }
    virtual Vector2 GetPrefabSize() const = 0;
    virtual void CreatePool() = 0;

    void ClearRows();
    /// The entry lies on the placeholder from now on.
    void Track(const Component& entry, const VirtualElement& element);
    void Untrack(const Component& entry);

    /// The parent of all entries, which covers the content without being laid out.
    Ref<RectTransform> IgnoreLayoutRoot;

private:
    virtual int EntryCount() const noexcept = 0;
    virtual void OnVisibilityChanged(int index, const VirtualElement& element) = 0;
    virtual void OnRemoved(int index, const VirtualElement& element) = 0;

    VirtualCanvas& Rows() const { return *Ref(_virtualCanvas.get()); }

    NotCloned<std::unique_ptr<VirtualCanvas>> _virtualCanvas;
    NotCloned<std::vector<std::pair<Ref<RectTransform>, Ref<RectTransform>>>> _transformTracking;
};

}  // namespace Havrel
