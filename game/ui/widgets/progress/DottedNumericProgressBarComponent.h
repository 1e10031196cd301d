#pragma once

#include <memory>

#include "game/ui/widgets/progress/NumericProgressBarComponent.h"
#include "support/pools/RetrievableGenericPool.h"

namespace Havrel {

/// A bar with a dot for each step, whose fill reaches the dot of the current one.
class DottedNumericProgressBarComponent : public NumericProgressBarComponent {
public:
    static void Build(Builder<DottedNumericProgressBarComponent>& ui);

    /// The template of a mark that lies below each dot, or none.
    Ref<RectTransform> DotStrokePrefab;
    bool HaveStrokes() const noexcept { return static_cast<bool>(DotStrokePrefab); }

    /// Adds dots to those that are there: `Reset` takes them away.
    void SetProgress(float current, float max) override;
    void Reset() const;

private:
    using Pool = RetrievableGenericPool<Ref<RectTransform>>;

    static RectTransform& Place(std::unique_ptr<Pool>& pool, Ref<RectTransform> prefab,
                                Ref<RectTransform> anchor, float share);

    Wired<RectTransform> _dotAnchor;
    Wired<RectTransform> _dotStrokeAnchor;
    NotCloned<std::unique_ptr<Pool>> _dotPool;
    NotCloned<std::unique_ptr<Pool>> _dotStrokePool;
};

}  // namespace Havrel
