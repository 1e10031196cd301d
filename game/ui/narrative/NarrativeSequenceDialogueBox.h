#pragma once

#include <vector>

#include "engine/graphics/Image.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

class ICharacterDataWrapper;
struct NarrativeNode;

/// One line of a dialogue, under its speaker's name and in the speaker's colour.
class NarrativeSequenceDialogueBox final : public Component {
public:
    void Lay(const Builder<NarrativeSequenceDialogueBox>& ui, bool isLeft, bool isThought);

    /// Without a speaker the box stays untinted.
    void Initialize(const NarrativeNode& line, const ICharacterDataWrapper* speaker);
    void SetSequenceElements(bool isLastAbsolute) const;
    void ApplyDefaultColorValues() const;

private:
    struct Tinted {
        Wired<Image> Element;
        Color Default;
    };

    Wired<TextComponent> _characterName;
    Wired<TextComponent> _dialogueText;
    Linked<GameObject> _dialogueArrow;
    std::vector<Tinted> _characterColoredElements;
};

}  // namespace Havrel
