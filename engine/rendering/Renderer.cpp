#include "engine/rendering/Renderer.h"

#include "engine/rendering/Material.h"

namespace Ostrel {

const std::vector<std::shared_ptr<Material>>& Renderer::Materials() {
    if (_materials.empty()) {
        for (const auto& shared : SharedMaterials)
            _materials.push_back(std::make_shared<Material>(*shared));
    }
    return _materials;
}

}  // namespace Ostrel
