#pragma once

#include <cstdint>
#include <optional>

#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/tooltips/InspectableItemBase.h"

namespace Ostrel {
class ClipPlayer;
}

namespace Havrel {

struct ResourcePayload {
    /// `None` hides the counter.
    TopBarResourceEnum Kind = TopBarResourceEnum::None;
    /// Challenge tokens have none.
    std::shared_ptr<const ResourceData> Resource;
    std::int64_t Amount = 0;
    std::optional<std::int64_t> MaxAmount;
    /// Without one, there is no plus button.
    Handler<> ButtonCallback;
};

/// One counter of the top bar. Hidden, it keeps its place.
class TopBarResource final : public Component {
public:
    static void Build(Builder<TopBarResource>& ui);

    void Show(ResourcePayload payload);
    void ResetAnimation() const;

private:
    void ShowTokenTooltip() const;
    void OnPlusPressed();

    Wired<GameObject> _content;
    Wired<ImageComponent> _icon;
    Wired<InspectableItemBase> _inspectable;
    Wired<TextComponent> _amountText;
    Wired<Image> _colorImage;
    Wired<ClipPlayer> _changeAnimation;
    Wired<GameObject> _plus;
    NotCloned<Handler<>> _plusAction;
    std::optional<std::int64_t> _amount;
    TopBarResourceEnum _kind = TopBarResourceEnum::None;
};

}  // namespace Havrel
