/*
 * Keeps a run of neighbouring rows in _shown, bottom row first, and places them by hand in a
 * container that grows upwards. OnUpdate drops rows that have left the view and adds neighbours at
 * either end until it is filled. The subclass supplies the entries through ShowItem and takes them
 * back through HideItem, so its own record must change at the same end as _shown.
 * _visibleIndexBottom is the data index of the front row.
 */
#include "game/ui/widgets/lists/LinkedListLayout.h"

#include "engine/ui/layout/ContentSizeFitter.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

namespace {

float BottomOf(const Ref<RectTransform>& row) { return row->OffsetMin().Y; }
float TopOf(const Ref<RectTransform>& row) { return BottomOf(row) + row->Size().Y; }

void Lift(RectTransform& rect, float by) {
    rect.SetAnchoredPosition(rect.AnchoredPosition() + Vector2{0, by});
}

}  // namespace

void LinkedListLayout::Build(Builder<LinkedListLayout>& ui) {
    const auto list = ui.ScrollList();
    const auto content = list.Content().Pin(Align::Stretch, Align::End);
    content->SetSizeDelta({-2 * Space::Small, 0});
    // Both would fight with the positions and the height that this class sets itself.
    DestroyImmediate(content.Get<ContentSizeFitter>());
    DestroyImmediate(content.Get<LayoutGroup>());
    ui->_scrollRect = list;
}

void LinkedListLayout::RefreshList() {
    RemoveAllItems();
    _scrollRect->SetVerticalPosition(0);
    OnUpdate();
}

void LinkedListLayout::RemoveAllItems() {
    while (!_shown.empty())
        RemoveItemPanel(true);
    _visibleIndexBottom = 0;
    Container().SetInsetAndSize(Edge::Bottom, 0, 0);
}

// The new width is stored before RefreshList, which calls this again; the second pass finds it
// unchanged and fills the view.
void LinkedListLayout::OnUpdate() {
    // Then texts break elsewhere, and all rows have other heights.
    if (const float width = Container().Size().X; std::exchange(_width, width) != width) return RefreshList();
    // The view in the container's coordinates: with the container 300 below the view's bottom edge
    // and a view 800 high, low is 300 and high is 1101.
    const float low = -Container().OffsetMin().Y;
    const float high = low + _scrollRect->View().Size().Y + 1;
    RemoveRowsOutside(low, high);
    while (VisibleIndexTop() + 1 < ItemCount() &&
           (_shown.empty() || TopOf(_shown.back()) + HeightSeparation < high)) {
        AddItemPanel(true, VisibleIndexTop() + 1);
        RemoveRowsOutside(low, high);
    }
    while (_visibleIndexBottom > 0 && !_shown.empty() && low < BottomOf(_shown.front()) - HeightSeparation) {
        AddItemPanel(false, _visibleIndexBottom - 1);
        RemoveRowsOutside(low, high);
    }
}

void LinkedListLayout::RemoveRowsOutside(float low, float high) {
    // One stays: only from a neighbour can a row's place be told.
    while (_shown.size() > 1 && BottomOf(_shown.back()) > high)
        RemoveItemPanel(true);
    while (_shown.size() > 1 && TopOf(_shown.front()) < low)
        RemoveItemPanel(false);
}

void LinkedListLayout::AddItemPanel(bool addTop, int index) {
    RectTransform& row = ShowItem(addTop, index);
    row.SetLocalPosition(ToVector3(row.LocalPosition().XY()));
    Layout::RebuildNow(row);
    const float preferred = Layout::PreferredSize(row, Axis::Vertical);
    const float height = preferred > 0 ? preferred : row.Size().Y;

    float offset = HeightSeparation;
    // The height must be known first, since a row added below hangs from its neighbour: with that
    // one's bottom at 300, a gap of 20 and a height of 80, the offset is 200.
    if (!_shown.empty())
        offset = addTop ? TopOf(_shown.back()) + offset : BottomOf(_shown.front()) - offset - height;
    row.SetInsetAndSize(Edge::Bottom, offset, height);
    GrowTo(offset + height + HeightSeparation);
    if (addTop) {
        _shown.emplace_back(&row);
    } else {
        _shown.emplace_front(&row);
        --_visibleIndexBottom;
    }
}

void LinkedListLayout::RemoveItemPanel(bool removeTop) {
    if (_shown.empty()) return;
    if (removeTop) {
        _shown.pop_back();
    } else {
        _shown.pop_front();
        // The next row up is now the front one. Removing at the top needs no such step, as the top
        // index follows from the size.
        ++_visibleIndexBottom;
    }
    HideItem(removeTop);
}

void LinkedListLayout::AddItem(int index) {
    // An index strictly inside the shown run would need a gap in it, so the list starts anew. One
    // above the run changes no shown row, and OnUpdate fetches it when there is room.
    if (_shown.empty() || (index > _visibleIndexBottom && index <= VisibleIndexTop())) return RefreshList();
    if (index > _visibleIndexBottom) return;

    // The new row is shown in any case, for only so its height can be known.
    ++_visibleIndexBottom;
    AddItemPanel(false, index);
    const float room = _shown.front()->Size().Y + HeightSeparation;
    for (const auto& row : _shown)
        Lift(*row, room);
    GrowTo(Container().Size().Y + room);
    if (_visibleIndexBottom == 0) return;
    // The rows went up by the room and the container goes down by as much, so they keep their
    // place on the screen: a row 60 high with a gap of 20 moves both by 80. The new row has then
    // served its purpose and goes again. With the data's first row in front, the new one stays
    // instead.
    Lift(Container(), -room);
    RemoveItemPanel(false);
}

// Grows but doesn't shrink, so the scroll range holds while rows come and go; RemoveAllItems sets
// it back to 0.
void LinkedListLayout::GrowTo(float height) const {
    if (height > Container().Size().Y) Container().SetSizeAlong(Axis::Vertical, height);
}

void LinkedListLayout::Park(RectTransform& entry) const {
    // A negative inset lies outside: with a view 800 high, the entry's top is 1000 above the
    // container's.
    entry.SetInsetAndSize(Edge::Top, -200 - _scrollRect->View().Size().Y, entry.Size().Y);
}

}  // namespace Havrel
