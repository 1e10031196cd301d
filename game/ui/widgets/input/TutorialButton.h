#pragma once

#include <string>

#include "engine/objects/Linked.h"
#include "engine/ui/RectTransform.h"

namespace Havrel {

/// Gives a button the name by which a step of a tutorial points at it. Ids are `<Screen><Button>`, and what
/// comes in rows adds its uid or its number.
///
///     ui.PrimaryButton("Fight", caption).With<TutorialButton>()->TutorialButtonID =
///     "PreBattleFight";
class TutorialButton final : public Component {
public:
    std::string TutorialButtonID;
    /// What hangs out of the button, if anything: the pointer leaves it to be seen, too.
    Linked<RectTransform> Sign;
};

}  // namespace Havrel
