#pragma once

#include "data/QuestType.h"
#include "engine/graphics/Image.h"
#include "game/features/locator/panels/LocatorCountdown.h"
#include "game/ui/navigation/CdnImage.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

class HubEventModel;

/// A source that has a screen of its own: quests of one type, a live event, the battle pass.
class LocatorPanelLink final : public Component {
public:
    static void Build(Builder<LocatorPanelLink>& ui);

    void ShowQuests(QuestType type, Handler<> go);
    void ShowEvent(const HubEventModel& event, Handler<> go);
    void ShowBattlePass(Handler<> go);

private:
    void Show(std::string name, std::string_view titleKey, std::string_view icon, Color color, Handler<> go);

    Wired<Image> _glow;
    Wired<Image> _icon;
    Wired<CdnImage> _eventImage;
    Wired<TextComponent> _title;
    Wired<LocatorCountdown> _countdown;
    Handler<> _go;
};

}  // namespace Havrel
