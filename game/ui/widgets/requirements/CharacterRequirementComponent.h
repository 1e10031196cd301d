#pragma once

#include <string_view>
#include <vector>

#include "game/ui/widgets/basic/ImageComponent.h"
#include "models/requirements/RequirementModel.h"

namespace Havrel {

class IDatabaseService;
struct SpriteDataRef;

/// The icon of one condition on who may take part, with a tick or a warning. What can't be shown is logged,
/// and gets neither.
class CharacterRequirementComponent : public ImageComponent {
public:
    static void Build(Builder<CharacterRequirementComponent>& ui);

    // It goes on reading the model's `IsMet`: the model outlives its use here.
    void ShowWithRequirement(const RequirementModel& model, const IDatabaseService& database,
                             bool ignoreRequirementMet);
    void ShowWithRequirement(const SubRequirementModel& model, const IDatabaseService& database,
                             bool ignoreRequirementMet);

    void UpdateRequirementMet() const;
    void CheckToShowWithImage(std::string_view source, const std::shared_ptr<const SpriteDataRef>& icon);

private:
    using Icons = std::vector<std::shared_ptr<const Sprite>>;

    bool ShowCondition(const CharacterSubRequirement& condition, const IDatabaseService& database);
    bool ShowRank(const Icons& icons, int rank, std::string_view what);
    template <class Data>
    bool ShowIconOf(std::string_view uid, std::string_view what, const IDatabaseService& database);
    void ShowState(bool ignoreRequirementMet) const;

    Icons _starRatingIcons;
    Icons _gearTierIcons;
    Wired<Animator> _animator;
    const bool* _isMet = nullptr;
};

}  // namespace Havrel
