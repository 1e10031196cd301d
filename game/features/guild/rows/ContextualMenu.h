#pragma once

#include <vector>

#include "game/ui/widgets/basic/ButtonComponent.h"
#include "game/ui/widgets/lists/ChildPool.h"

namespace Havrel {

enum class ContextualMenuButtonType { Profile, Promote, Demote, Transfer, Kick, Report, Mute, Unmute };

struct ContextualMenuEntryData {
    ContextualMenuButtonType Type;
    Handler<> Action;
};

/// What can be done with a row, beside that row. A tap anywhere else closes it.
class ContextualMenu final : public Component {
public:
    static void Build(Builder<ContextualMenu>& ui);

    /// A single option is taken at once.
    void Offer(const std::vector<ContextualMenuEntryData>& options, const RectTransform& row);
    void Hide() { GetGameObject()->SetActive(false); }

private:
    void Choose(ContextualMenuButtonType type);
    void SnapTo(const RectTransform& row) const;

    Wired<RectTransform> _sheet;
    /// By their types.
    std::vector<Wired<GameObject>> _buttons;
    NotCloned<std::vector<ContextualMenuEntryData>> _options;
};

}  // namespace Havrel
