#pragma once

#include <memory>

#include "core/events/Event.h"
#include "core/routines/Routine.h"
#include "engine/loop/Coroutine.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/input/InputHandlers.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// A row of missions that comes to rest on one of them, and tells which is in the middle.
class MissionScrollable final : public ScrollView {
public:
    /// Its entries go into `Content`.
    static void Build(Builder<MissionScrollable>& ui);

    Event<int> OnSelectedIndexChange;

    /// After entries have come or gone.
    void UpdateElementCount();
    void SnapToIndex(int index, bool instantSnap);
    /// Without it, it moves only when it is told to, and tells nothing.
    void SetCanScroll(bool canScroll) noexcept { _canScroll = canScroll; }

    void OnStarted() override { UpdateElementCount(); }
    void OnUpdate() override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

private:
    static constexpr float SnapTime = 0.25f;

    Routine Snap(float target);

    bool _canScroll = true;
    int _selectedIndex = 0;
    int _numberElements = 0;
    NotCloned<std::shared_ptr<Coroutine>> _snapRoutine;
};

}  // namespace Havrel
