#pragma once

#include "game/ui/portraits/AbstractPortrait.h"
#include "game/ui/widgets/basic/ImageComponent.h"

namespace Havrel {

class StrongholdModel;

/// A stronghold that needs an item of tech.
class StrongholdPortraitTech : public AbstractPortrait {
public:
    static void Build(Builder<StrongholdPortraitTech>& ui);

    /// With the stronghold's uid.
    Event<std::string> ClickAction;

    void Initialize(const StrongholdModel& stronghold);
    void OnClick() { ClickAction(std::string(_strongholdUid)); }
    void ResetView() override;

private:
    Wired<ImageComponent> _faction;
    std::string _strongholdUid;
};

}  // namespace Havrel
