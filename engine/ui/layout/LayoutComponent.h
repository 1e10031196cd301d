#pragma once

#include "engine/objects/Component.h"

namespace Ostrel {

/// A component that has its object laid out again when it comes, goes or changes.
class LayoutComponent : public Component {
public:
    void OnEnabled() override { MarkDirty(); }
    void OnDisabled() override { MarkDirty(); }

protected:
    void MarkDirty() const;

    template <class T>
    void Change(T& setting, T value) {
        setting = value;
        MarkDirty();
    }
};

}  // namespace Ostrel
