#pragma once

#include "game/features/locator/panels/LocatorCountdown.h"
#include "game/ui/portraits/PortraitImage.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "models/campaign/ChoiceNodeModel.h"

namespace Havrel {

/// A node that the scanner has opened, with its hero and its villain.
class LocatorPanelChoiceMission final : public Component {
public:
    static void Build(Builder<LocatorPanelChoiceMission>& ui);

    void Initialize(const ChoiceNodeModel& node, Handler<> go);

private:
    Wired<PortraitImage> _hero;
    Wired<PortraitImage> _villain;
    Wired<TextComponent> _nodeName;
    Wired<LocatorCountdown> _countdown;
    Handler<> _go;
};

}  // namespace Havrel
