#pragma once

#include <cstdint>

#include "game/features/guild/rows/GuildIcon.h"
#include "game/ui/navigation/modals/QuestionPopup.h"

namespace Havrel {

class NavigationManager;

/// Leafs through the crests, round and round. Its answer is the id of the one that is shown.
class ChangeGuildIconPopupView final : public QuestionPopupView {
public:
    static void Build(Builder<ChangeGuildIconPopupView>& ui);

    void Initialize(std::int64_t iconId);

private:
    void Turn(int steps);
    void OnConfirm() { Answer(_currentSelection); }

    Wired<GuildIcon> _icon;
    int _currentSelection = 0;
};

std::shared_ptr<IPopupHandler> ShowChangeGuildIconPopup(NavigationManager& navigation,
                                                        std::int64_t previousIconId, Handler<int> onConfirm);

}  // namespace Havrel
