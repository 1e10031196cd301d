#pragma once

#include <memory>

#include "core/routines/Routine.h"
#include "engine/objects/Component.h"

namespace Ostrel {
class Material;
class Mesh;
class Transform;
}  // namespace Ostrel

namespace Havrel {

/// Merges the meshes of its children into that of its own object, over as many frames as it takes, and then
/// destroys the children. One whose mesh can't be read stays as it is.
class StaticBatcher final : public Component {
public:
    static constexpr int MaxMillis = 15;

    std::shared_ptr<Material> BatchMaterial;
    // Which lists the merged mesh gets
    bool UseUv0 = false;
    bool UseUv1 = false;
    bool UseNormal = false;
    bool UseTangent = false;
    bool UseColor = false;

private:
    void OnStarted() override;
    Routine Batch();
    void Append(Mesh& combined, const Mesh& source, const Transform& place) const;
};

}  // namespace Havrel
