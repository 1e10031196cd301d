#pragma once

#include <memory>
#include <string_view>

#include "core/events/Handler.h"
#include "engine/objects/Component.h"
#include "engine/objects/Wired.h"
#include "engine/textures/Sprite.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// A picture and what an event brings, with a button that waits for the event to begin.
class HubContent final : public Component {
public:
    static void Build(Builder<HubContent>& ui);

    /// Earlier handlers stay.
    void Initialize(Handler<> buttonPressed, bool preview, std::string_view rewardDescription) const;
    void SetImage(std::shared_ptr<const Sprite> image) const {
        _imageComponent->ShowWithImage(std::move(image));
    }

private:
    Wired<ImageComponent> _imageComponent;
    Wired<TextComponent> _rewardDescriptionText;
    Wired<Button> _button;
};

}  // namespace Havrel
