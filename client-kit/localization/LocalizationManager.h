#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client-kit/localization/InputTransform.h"
#include "client-kit/localization/LocalizationCollection.h"
#include "core/events/Event.h"
#include "engine/objects/Component.h"

namespace Brannoc {

/// The texts of the game. The first one that wakes is the instance and outlives scene loads; any other
/// destroys its own object. It belongs to the main thread: the others read the snapshot that it hands to
/// `LocalizationUtil` after each change.
class LocalizationManager final : public Component {
public:
    /// None before one has woken.
    static LocalizationManager* GetInstance();

    /// Gives the table's id: `manager->Load(Localization::Parse(json))`.
    int Load(Localization::Table table);
    bool Unload(int id);
    void UnloadAll();

    const Localization& operator[](int id) const { return _data[id]; }
    std::vector<std::string> Keys() const { return _data.Keys(); }

    bool ContainsKey(std::string_view key) const { return _data.Find(_keyTransform(key)) != nullptr; }
    /// The key in square brackets when no table has it.
    std::string GetLocalizedValue(std::string_view key) const;

    InputTransform::Function KeyTransform() const noexcept { return _keyTransform; }
    /// None stands for `NoOp`.
    void SetKeyTransform(InputTransform::Function transform);

    /// After the tables have changed.
    Event<> Updated;

private:
    void OnCreated() override;
    void OnDestroyed() override;

    void Publish() const;

    LocalizationCollection _data;
    InputTransform::Function _keyTransform = InputTransform::NoOp;
};

}  // namespace Brannoc
