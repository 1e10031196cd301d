#pragma once

#include "game/ui/widgets/lists/ChildPool.h"

namespace Havrel {

class GearLevelIndicator final : public Component {
public:
    static void Build(Builder<GearLevelIndicator>& ui);

    void SetActive(bool isActive) const { _activeObject->SetActive(isActive); }

private:
    Wired<GameObject> _activeObject;
};

/// A dot for each level of a recipe, that of the level that is shown lit.
class GearLevelIndicatorGroup final : public Component {
public:
    static void Build(Builder<GearLevelIndicatorGroup>& ui);

    void AddLevel(bool andActivate);
    /// Beyond the last it adds one; before the first it stays.
    void ChangeLevel(bool moveUp);
    void Clear();

private:
    void Light(int level);

    ChildPool<GearLevelIndicator> _indicators;
    int _currentLevel = -1;
};

}  // namespace Havrel
