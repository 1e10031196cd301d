#pragma once

#include <deque>

#include "engine/ui/controls/ScrollView.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Places the rows of a `LinkedListPanel`, upwards from the bottom, and keeps only those in view.
class LinkedListLayout : public Component {
public:
    static void Build(Builder<LinkedListLayout>& ui);

    float HeightSeparation = 20;

    /// Shows the bottom of the list anew.
    void RefreshList();
    void RemoveAllItems();
    /// Once the item has been inserted into the data. A player who has scrolled up sees nothing move.
    void AddItem(int index);
    void RemoveItemPanel(bool removeTop);

    int VisibleIndexBottom() const noexcept { return _visibleIndexBottom; }
    int VisibleIndexTop() const noexcept { return _visibleIndexBottom + static_cast<int>(_shown.size()) - 1; }
    bool IsFirstElementVisible() const noexcept { return _visibleIndexBottom == 0; }

    void OnUpdate() override;

protected:
    /// The parent of all entries.
    RectTransform& Container() const { return *_scrollRect->Content; }
    /// Far above the view.
    void Park(RectTransform& entry) const;

    Wired<ScrollView> _scrollRect;

private:
    virtual int ItemCount() const noexcept = 0;
    virtual RectTransform& ShowItem(bool atTop, int index) = 0;
    virtual void HideItem(bool atTop) = 0;

    void AddItemPanel(bool addTop, int index);
    void RemoveRowsOutside(float low, float high);
    void GrowTo(float height) const;

    NotCloned<std::deque<Ref<RectTransform>>> _shown;
    int _visibleIndexBottom = 0;
    float _width = 0;
};

}  // namespace Havrel
