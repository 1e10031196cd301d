#pragma once

#include <string_view>
#include <vector>

#include "data/ColorType.h"
#include "game/ui/portraits/PortraitImage.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/progress/StarTierComponent.h"

namespace Havrel {

/// What a card has besides its picture.
struct PortraitParts {
    bool Name = false;
    bool Level = false;
    bool Power = false;
    bool Stars = false;
    /// Tells the two highest rarities.
    bool Frame = true;
    bool Role = false;
    /// A lock, and grey in place of all colour, for a character who isn't recruited.
    bool Lock = false;
};

/// A card: a picture on a colour, with a few words.
class AbstractPortrait : public Component {
public:
    RectTransform& PuppetRoot() const { return *_image->GetRectTransform(); }
    /// None while there is no picture.
    Image* CharacterImage() const { return _image->Shown(); }

    /// Grey unless one of the flags is set.
    void LoadImage(const GameObjectBundledRef& portrait, bool ignoreRecruited, bool isRecruited) const {
        _image->Load(portrait, !ignoreRecruited && !isRecruited);
    }
    void CancelPortraitLoad() const { _image->CancelLoad(); }

    // By the name of a swatch: "Red", or "Unrecruited".
    void ChangeColor(std::string_view color) const;
    void ChangeLevelColor(std::string_view color) const;
    void SetLevelText(int level) const;
    virtual void SetFrame(int rarity) const;
    void SetVisible(bool isVisible) const { GetGameObject()->SetActive(isVisible); }

    /// Takes the picture away, and drops one that is on its way.
    void Dispose() const { _image->Clear(); }
    /// Before it shows somebody else.
    virtual void ResetView();

protected:
    /// Makes the root a column: the picture, which is "Face", and the lines below it.
    static void BuildCard(const Builder<AbstractPortrait>& ui, Vector2 size, PortraitParts parts);

    virtual void ResetState();
    void Tint(Color color) const;

    Wired<PortraitImage> _image;
    std::vector<Wired<Image>> _coloredAssets;
    Linked<Image> _frame;
    Linked<Image> _levelBG;
    Linked<TextComponent> _levelText;
    Linked<TextComponent> _characterName;
    Linked<TextComponent> _powerText;
    Linked<StarTierComponent> _stars;
    Linked<GameObject> _lockedImage;
};

}  // namespace Havrel
