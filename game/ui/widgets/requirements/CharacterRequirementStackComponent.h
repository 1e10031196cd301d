#pragma once

#include <vector>

#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/requirements/CharacterRequirementComponent.h"

namespace Havrel {

/// A requirement in words, beside its icons. Each showing adds icons: reset it before the next.
class CharacterRequirementStackComponent : public UIComponent {
public:
    static void Build(Builder<CharacterRequirementStackComponent>& ui);

    /// A group gets an icon for each of its first conditions. A count of 0 or -1 isn't told.
    void ShowWithRequirement(const SubRequirementModel& model, int count, const IDatabaseService& database,
                             bool showText, bool ignoreRequirementMet);
    void ShowWithRequirement(const RequirementModel& model, const IDatabaseService& database, bool showText,
                             bool ignoreRequirementMet);
    void ShowWithSpecificCharacterSubRequirement(const SubRequirementModel& model,
                                                 const IDatabaseService& database, bool ignoreRequirementMet);

    void SetLocalizationKey(std::string_view key) const { _text->SetLocalizationKey(key); }
    void SetVariable(std::string name, std::string value) const;
    void UpdateRequirementsMet() const;

    void ResetState() override;

private:
    static constexpr std::size_t MostIcons = 3;

    bool SetLocalizedText(const CharacterSubRequirement* condition, int count,
                          const IDatabaseService& database) const;
    bool SetLocalizedText(const Requirement* requirement, const IDatabaseService& database) const;
    CharacterRequirementComponent& AddIcon();

    Wired<TextComponent> _text;
    Wired<RectTransform> _icons;
    NotCloned<std::vector<Ref<CharacterRequirementComponent>>> _requirements;
};

}  // namespace Havrel
