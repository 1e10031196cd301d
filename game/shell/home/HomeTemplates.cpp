#include "game/shell/home/HomeTemplates.h"

#include "game/shell/home/bars/BottomNavigationBarView.h"
#include "game/shell/home/bars/TopBarView.h"
#include "game/shell/home/hub/MainHubView.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

std::span<const TemplateRow> HomeTemplates() {
    static constexpr TemplateRow rows[] = {
        {"views/global", "BottomBarView", Built<BottomNavigationBarView>},
        {"views/global", "TopBarView", Built<TopBarView>},
        {"views/mainhub", "MainHubView", Built<MainHubView>},
    };
    return rows;
}

}  // namespace Havrel
