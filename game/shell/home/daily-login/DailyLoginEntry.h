#pragma once

#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

struct CalendarDayObject;

/// One day of a calendar.
class DailyLoginEntry final : public Component {
public:
    static void Build(Builder<DailyLoginEntry>& ui);

    /// Days count from 1.
    void Populate(int day, const CalendarDayObject& data, bool isClaimed, bool isToday) const;
    /// Stamps it, and calls back when the stamp lands.
    void PlayClaimed(Handler<> onSelectMarker) const;

private:
    Wired<TextComponent> _dayText;
    Wired<RewardComponent> _reward;
    Wired<GameObject> _today;
    Wired<GameObject> _special;
    Wired<ClipPlayer> _stamp;
};

/// The dot of one calendar.
class DailyLoginMarker final : public Component {
public:
    static void Build(Builder<DailyLoginMarker>& ui);

    void SetSelected(bool isSelected, bool isClaimed) const;

private:
    Wired<Image> _dot;
    Wired<GameObject> _check;
};

}  // namespace Havrel
