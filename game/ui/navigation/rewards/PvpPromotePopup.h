#pragma once

#include "game/ui/navigation/CdnImage.h"
#include "game/ui/navigation/modals/QuestionPopup.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

class NavigationManager;

/// Tells of the arena, to a player who can't enter it yet.
class PvpPromotePopupView final : public QuestionPopupView {
public:
    static void Build(Builder<PvpPromotePopupView>& ui);

    /// Without one, the template's own picture shows.
    std::string ImageCdnLink;

    void Show() const;

private:
    Wired<CdnImage> _image;
};

void ShowPvpPromotePopup(NavigationManager& navigation, Ref<IServiceProvider> injector = nullptr);
void ShowGuildShopPromotePopup(NavigationManager& navigation);

}  // namespace Havrel
