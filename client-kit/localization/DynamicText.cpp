/*
 * Renders a text in two passes, keys through the manager and then variables from its own table,
 * and passes the result to the display component.
 */
#include "client-kit/localization/DynamicText.h"

#include <fmt/core.h>

#include "client-kit/localization/ILocalizable.h"
#include "client-kit/localization/LocalizationManager.h"
#include "client-kit/localization/TextMarkers.h"
#include "engine/objects/GameObject.h"

namespace Brannoc {

void DynamicText::UpdateText() const {
    const LocalizationManager* const manager = LocalizationManager::GetInstance();
    auto* const display = GetGameObject()->GetComponent<ILocalizable>();
    if (!manager || !display) return;
    // Keys go first so that variables inside a localized text are filled in too. A key inside a
    // variable's value stays as it is.
    const std::string localized =
        ReplaceKeys(Text, [&](std::string_view key) { return manager->GetLocalizedValue(key); });
    display->UpdateText(
        ReplaceVariables(localized, [this](std::string_view name) { return GetVariableValue(name); }));
}

std::string DynamicText::GetVariableValue(std::string_view key) const {
    const std::string* const value = _variableData.Find(key);
    return value ? *value : fmt::format("[{}]", key);
}

}  // namespace Brannoc
