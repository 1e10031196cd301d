#pragma once

#include <vector>

#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The ways to the game's pages elsewhere. The configuration has their addresses, as "<Name>PageUrl", and as
/// "<Name>PageAppUrl" where an app of the device is to be tried first.
class SocialFooter final : public Component {
public:
    static void Build(Builder<SocialFooter>& ui);

    /// Only pages that have an address show, and where a law restricts the player only two of them.
    void ShowPages(bool isUnrestricted) const;

private:
    void OnPagePressed(std::size_t page);
    Routine OpenSocialApplicationOrWebUrl(std::string appUrl, std::string webUrl);

    std::vector<Wired<GameObject>> _buttons;
    NotCloned<std::shared_ptr<Coroutine>> _attempt;
};

}  // namespace Havrel
