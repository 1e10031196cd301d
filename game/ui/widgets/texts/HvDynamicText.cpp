/*
 * Renders a source text in rounds: each puts in the values of its keys, then those of its
 * variables, and a further round follows when a key's value may hold more keys. The result goes to
 * the subclass through `Write`. `_showsPlainText` tells the lifecycle hooks whether to render
 * again or to leave what `SetText` has shown.
 */
#include "game/ui/widgets/texts/HvDynamicText.h"

#include <algorithm>
#include <fmt/core.h>

#include "client-kit/localization/LocalizationManager.h"
#include "client-kit/localization/TextMarkers.h"
#include "data/logging/HvLogger.h"

namespace Havrel {

namespace {

bool Holds(std::string_view text, std::string_view part) { return text.find(part) != std::string_view::npos; }

/// Whether the key's text may be searched for further keys without that going on for ever.
bool LeadsOn(std::string_view key, std::string_view value, const std::vector<std::string>& history) {
    // `history` holds the earlier rounds with keys replaced but variables still as placeholders. A
    // value found in one of them counts as a loop.
    if (std::ranges::any_of(history, [&](const std::string& earlier) { return Holds(earlier, value); })) {
        HvLogger::LogHvError(fmt::format("Circular dependency detected on: {}", key));
        return false;
    }
    if (Holds(value, key)) HvLogger::LogHvError(fmt::format("Text key: {} does not exists", key));
    return !Holds(value, key);
}

}  // namespace

void HvDynamicText::SetLocalizedText(std::string text) {
    _text = std::move(text);
    UpdateLocalizedText();
}

void HvDynamicText::UpdateLocalizedText() {
    const LocalizationManager* const texts = LocalizationManager::GetInstance();
    // Returning here also keeps `_showsPlainText`, so a plain text stays protected.
    if (!texts || _text.empty()) return;

    std::vector<std::string> history;
    std::string current = _text;
    // The flag is cleared before each round, and one key is enough to set it again. With A as "Hi
    // ${Name}", Name as "loc:B" and B as "Bob", "loc:A" becomes "Hi loc:B", then "Hi Bob", and a
    // third round without keys ends it.
    for (bool goesOn = true; std::exchange(goesOn, false);) {
        history.push_back(ReplaceKeys(current, [&](std::string_view key) {
            std::string value = texts->GetLocalizedValue(key);
            goesOn |= LeadsOn(key, value, history);
            return value;
        }));
        current = ReplaceVariables(
            history.back(), [this](std::string_view name) { return GetVariableValue(name); }, "%^");
    }
    _showsPlainText = false;
    Write(current);
}

std::string HvDynamicText::GetVariableValue(std::string_view name) const {
    const std::string* const value = _variableData.Find(name);
    return value ? *value : fmt::format("${{{}}}", name);
}

void HvDynamicText::SetText(std::string_view text) {
    // `_text` is kept, so `ResetState` can bring the source text back.
    _showsPlainText = true;
    Write(text);
}

void HvDynamicText::OnCreated() {
    // Not only when it starts: a list may lay it out before that.
    if (!_showsPlainText) UpdateLocalizedText();
    UIComponent::OnCreated();
}

void HvDynamicText::OnStarted() {
    if (!LocalizationManager::GetInstance())
        return HvLogger::LogHvError("The LocalizationManager is not initialized.");
    if (!_showsPlainText) UpdateLocalizedText();
}

}  // namespace Havrel
