#pragma once

#include "client-kit/assets/LatestLoad.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

/// What a step has to say, beside the portrait of who says it.
class TutorialDialog final : public Component {
public:
    static void Build(Builder<TutorialDialog>& ui);

    Event<> DialogPressed;

    void Show(std::string_view localizationKey, bool tapToContinue, const GameObjectBundledRef& characterRef);

private:
    void LoadCharacterPortrait(const GameObjectBundledRef& characterRef);

    Wired<TextComponent> _dialogText;
    Wired<GameObject> _tapToContinue;
    Wired<GameObject> _portraitAnchor;
    LatestLoad _characterLoad;
    Ref<GameObject> _characterInstance;
};

}  // namespace Havrel
