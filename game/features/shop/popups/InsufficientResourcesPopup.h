/*
 * Declares a popup for a resource the player lacks, and the function that opens it with an action
 * for its button.
 */
#pragma once

#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class NavigationManager;
struct ResourceData;

/// Says how much of a resource is missing, and leads to where there is more.
class InsufficientResourcesPopupView final : public QuestionPopupView {
public:
    static void Build(Builder<InsufficientResourcesPopupView>& ui);

    // Fills the title, the message and the icon. The resource is read during the call, and the
    // view keeps no reference to it.
    void Initialize(const ResourceData& resource, std::int64_t missingAmount) const;

private:
    Wired<TextComponent> _title;
    Wired<TextComponent> _message;
    Wired<ImageComponent> _resourceImage;
};

// The resource must not be null. An empty action is allowed.
void ShowInsufficientResourcesPopup(NavigationManager& navigation,
                                    std::shared_ptr<const ResourceData> resource, std::int64_t missingAmount,
                                    Handler<> action);

}  // namespace Havrel
