/*
 * Keeps one preferences object for each type, made on first use. Loading sets the defaults and
 * then lays the resource over them. Saving raises an event on either side of the check, the write
 * and a reload.
 */
#include "sdk/common/settings/AbstractPrefs.h"

#include <fmt/format.h>
#include <typeindex>
#include <unordered_map>

#include "engine/bundles/Resources.h"
#include "engine/bundles/TextAsset.h"
#include "sdk/common/settings/CommonSettings.h"
#include "serialization/loose/LooseJson.h"

namespace Talvera {
namespace {

auto& Instances() {
    static std::unordered_map<std::type_index, std::unique_ptr<AbstractPrefs>> instances;
    return instances;
}

}  // namespace

AbstractPrefs& AbstractPrefs::Find(const std::type_info& type, Owned (*create)()) {
    if (const auto found = Instances().find(type); found != Instances().end()) return *found->second;
    Owned prefs = create();
    prefs->Load();
    // Stored only once `Load` has succeeded, so a throw leaves no half-filled entry behind and the
    // next call starts afresh.
    return *(Instances()[type] = std::move(prefs));
}

void AbstractPrefs::ForgetAll() { Instances().clear(); }

void AbstractPrefs::Load() {
    SetDefaults();
    if (!CommonSettings::InOstrel) return;
    if (const auto resource = Resources::Load<TextAsset>(fmt::format("{}/{}", ResourceFolder, _prefsKey)))
        Overlay(ParseJson(resource->Text));
}

void AbstractPrefs::Save() {
    const bool isNested = _inSave;
    std::exception_ptr failure;
    try {
        PreSave();
        _inSave = true;
        if (!isNested && Validate()) {
            DoSave();
            Load();
        }
    } catch (...) {
        failure = std::current_exception();
    }
    // Put back before `PostSave`, and to its former value, so a nested save doesn't end the outer
    // one.
    _inSave = isNested;
    PostSave();
    if (failure) std::rethrow_exception(failure);
}

}  // namespace Talvera
