#pragma once

#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

class IDatabaseService;
struct CharacterData;
struct GachaResultPayload;

/// Says that a summoned character is new, or what has been given in their place.
class GachaConversionStatus final : public Component {
public:
    static void Build(Builder<GachaConversionStatus>& ui);

    void SetConversionStatus(const IDatabaseService& database, const CharacterData& character,
                             const GachaResultPayload& pull) const;

private:
    Wired<GameObject> _convertedConversionStatusObject;
    Wired<ImageComponent> _convertedImage;
    Wired<TextComponent> _convertedAmount;
    Wired<GameObject> _newConversionStatus;
};

}  // namespace Havrel
