#pragma once

#include <memory>
#include <string>
#include <variant>

#include "engine/math/Color.h"
#include "engine/math/Vector4.h"
#include "engine/objects/Component.h"

namespace Ostrel {
class Material;
}

namespace Havrel {

/// Lends out the material of its object's graphic to be changed, and restores it when it goes.
class MaterialProxy final : public Component {
public:
    /// Whether the changes go to a copy. Otherwise all who share the material see them.
    bool Instantiates = true;

    /// For when the graphic has been given another material.
    void Setup();
    /// Null without a graphic that has one.
    const std::shared_ptr<Material>& MaterialInstance() const noexcept { return _instance; }

private:
    void OnStarted() override { Setup(); }
    void OnDestroyed() override { DestroyMaterial(); }
    void CreateMaterial();
    void DestroyMaterial();

    std::shared_ptr<Material> _instance;
    /// The material as it was.
    std::shared_ptr<Material> _reference;
};

/// Writes a value that a clip animates into the material of the `MaterialProxy` above it.
class MaterialPropertyProxy final : public Component {
public:
    std::string PropertyName;
    /// Shaders get a truth as 0 or 1.
    std::variant<float, Vector4, Color, bool> Value;

    void UpdateProperty() const;
    /// What the graphic is drawn with at present. Null without one.
    std::shared_ptr<Material> MaterialTemplate() const;

private:
    void OnStarted() override;
    void OnLateUpdate() override { UpdateProperty(); }

    Ref<MaterialProxy> _proxy;
};

}  // namespace Havrel
