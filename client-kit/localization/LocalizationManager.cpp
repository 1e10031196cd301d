/*
 * Keeps the main thread's tables and gives other threads a frozen copy of them. A change of the
 * tables edits the collection, publishes a new `Snapshot` to `LocalizationUtil` and then fires
 * `Updated`, so that listeners already find the new texts there. Only the instance publishes; a
 * duplicate leaves the accessor alone.
 */
#include "client-kit/localization/LocalizationManager.h"

#include <fmt/core.h>

#include "data/localization/ILocalizationAccessor.h"
#include "data/localization/LocalizationUtil.h"
#include "engine/loop/LoopLocal.h"
#include "engine/objects/GameObject.h"

namespace Brannoc {

namespace {

class Snapshot final : public Havrel::ILocalizationAccessor {
public:
    Snapshot(LocalizationCollection tables, InputTransform::Function keyTransform)
        : _tables(std::move(tables)), _keyTransform(keyTransform) {}

    // Gives a copy, which stays valid after the snapshot and its tables are gone.
    std::optional<std::string> Find(std::string_view key) const override {
        const std::string* const text = _tables.Find(_keyTransform(key));
        return text ? std::optional(*text) : std::nullopt;
    }

private:
    const LocalizationCollection _tables;
    const InputTransform::Function _keyTransform;
};

Ref<LocalizationManager>& Instance() { return LoopLocal<Ref<LocalizationManager>>(); }

}  // namespace

LocalizationManager* LocalizationManager::GetInstance() { return Instance().Get(); }

int LocalizationManager::Load(Localization::Table table) {
    const int id = _data.Add(std::move(table));
    Publish();
    Updated();
    return id;
}

bool LocalizationManager::Unload(int id) {
    if (!_data.Remove(id)) return false;
    Publish();
    Updated();
    return true;
}

void LocalizationManager::UnloadAll() {
    _data.Clear();
    Publish();
    Updated();
}

std::string LocalizationManager::GetLocalizedValue(std::string_view key) const {
    // The brackets below hold the transformed key: under `BasicTrim`, a missing " title " gives
    // "[title]".
    key = _keyTransform(key);
    const std::string* const text = _data.Find(key);
    return text ? *text : fmt::format("[{}]", key);
}

void LocalizationManager::SetKeyTransform(InputTransform::Function transform) {
    // Null is replaced because the function is called unchecked. The snapshot holds its own
    // pointer, so it has to be renewed.
    _keyTransform = transform ? transform : InputTransform::NoOp;
    Publish();
}

void LocalizationManager::OnCreated() {
    // Comes before the registration, so that `OnDestroyed` of a duplicate finds another instance
    // and returns.
    if (Instance()) return Destroy(GetGameObject());
    Instance() = this;
    GetGameObject()->SurviveSceneLoads();
    // Tables loaded before this point have not been published yet.
    Publish();
}

void LocalizationManager::OnDestroyed() {
    if (Instance() != this) return;
    Instance() = nullptr;
    Havrel::LocalizationUtil::SetAccessor(nullptr);
}

void LocalizationManager::Publish() const {
    if (GetInstance() == this)
        Havrel::LocalizationUtil::SetAccessor(std::make_shared<Snapshot>(_data, _keyTransform));
}

}  // namespace Brannoc
