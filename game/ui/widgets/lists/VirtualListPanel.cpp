/*
 * Sets up the canvas of placeholders and a separate root for the entries, then lays each tracked
 * entry on its placeholder in the late update. The layout moves the placeholders alone, and the
 * entries follow them through the pairs in `_transformTracking`. `InitVirtualCanvas` has to come
 * before rows are inserted or scrolled to; until then `UpdateCount` and the enable and disable
 * hooks do nothing.
 */
#include "game/ui/widgets/lists/VirtualListPanel.h"

#include "engine/ui/layout/Layout.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void VirtualListPanel::Build(Builder<VirtualListPanel>& ui) { ui->Scroll = ui.ScrollList(); }

void VirtualListPanel::InitVirtualCanvas() {
    if (!_virtualCanvas) {
        _virtualCanvas = std::make_unique<VirtualCanvas>(*Scroll, Section.Get());
        _virtualCanvas->OnIndexVisibilityChanged += Bind<&VirtualListPanel::OnVisibilityChanged>(this);
        _virtualCanvas->OnIndexRemoved += Bind<&VirtualListPanel::OnRemoved>(this);
        // Has to precede `UpdateCount`, because the pool applies a size only to placeholders it
        // makes later.
        _virtualCanvas->SetElementSize(GetPrefabSize());
        Scroll->SetEnabled(true);
    }
    if (!IgnoreLayoutRoot) {
        GameObject* const root = GameObject::CreateRect(std::string(RuntimeIgnoreLayoutName),
                                                        Section ? Section.Get() : Scroll->Content.Get());
        root->AddComponent<LayoutElement>()->SetIgnoreLayout(true);
        IgnoreLayoutRoot = root->GetRectTransform();
        IgnoreLayoutRoot->FillParent();
    }
    CreatePool();
    UpdateCount();
}

void VirtualListPanel::UpdateCount() {
    if (!_virtualCanvas || _virtualCanvas->Count() == EntryCount()) return;
    _virtualCanvas->SetCount(EntryCount());
    // Lays the new rows out at once, so that a scroll right after this finds their positions.
    Layout::UpdateCanvases();
}

void VirtualListPanel::ScrollToElement(int index, bool inverseIndex, bool immediate) {
    constexpr float ScrollingSpeed = 5;
    // Counted from the end, index 0 of 10 rows is row 9.
    Rows().ScrollToElement(inverseIndex ? Rows().Count() - 1 - index : index, immediate, ScrollingSpeed);
}

void VirtualListPanel::ClearRows() {
    if (_virtualCanvas) _virtualCanvas->Clear();
    // Comes last, since the removal events that `Clear` raises may still untrack entries.
    _transformTracking.clear();
}

void VirtualListPanel::Track(const Component& entry, const VirtualElement& element) {
    _transformTracking.emplace_back(entry.GetRectTransform(), element.Rect);
}

void VirtualListPanel::Untrack(const Component& entry) {
    std::erase_if(_transformTracking,
                  [&](const auto& pair) { return pair.first == entry.GetRectTransform(); });
}

void VirtualListPanel::OnEnabled() {
    if (!_virtualCanvas) return;
    _virtualCanvas->Enabled = true;
    if (!IgnoreRepositionOnEnable()) Scroll->SetVerticalPosition(1);
}

void VirtualListPanel::OnDisabled() {
    if (_virtualCanvas) _virtualCanvas->Enabled = false;
}

void VirtualListPanel::OnLateUpdate() {
    for (const auto& [entry, placeholder] : _transformTracking) {
        // Either side of a pair may have been destroyed since it was tracked.
        if (!entry || !placeholder) continue;
        for (const Axis axis : BothAxes)
            entry->SetSizeAlong(axis, placeholder->SizeAlong(axis));
        // Turns a position in the content into one under the root: a placeholder at -240 and a
        // root at -500 put the entry at 260.
        entry->SetLocalPosition(placeholder->LocalPosition() - IgnoreLayoutRoot->LocalPosition());
    }
}

}  // namespace Havrel
