/*
 * Creates the root objects of templates, logs the faults found in built ones, and registers build
 * functions with the asset catalogue under bundle and asset name.
 */
#include "game/ui/widgets/builder/Templates.h"

#include <fmt/core.h>

#include "engine/bundles/AssetCatalog.h"
#include "engine/log/Debug.h"

namespace Havrel {

Node::Box Detail::NewTemplate(const std::type_info& type) {
    GameObject* const root = GameObject::CreateRectTemplate(ShortTypeName(type));
    root->SetLayer(Layer::UI);
    root->GetRectTransform()->FillParent();
    return Node::Box(*root->GetRectTransform());
}

void Detail::ReportFaults(const GameObject& built) {
    for (const std::string& fault : CheckTemplate(built))
        Debug::LogError(fmt::format("Template '{}': {}", built.Name(), fault));
}

void RegisterTemplates(std::span<const TemplateRow> rows) {
    for (const TemplateRow& row : rows) {
        // The names and the function pointer are copied, so the rows need not outlive this call.
        AssetCatalog::Add(std::string(row.Bundle), std::string(row.AssetName),
                          [build = row.Build](const AssetRecipe&) -> Asset { return build(); });
    }
}

}  // namespace Havrel
