#pragma once

#include <typeinfo>

#include "core/events/Event.h"
#include "serialization/loose/LooseValue.h"

namespace Talvera {

/// The preferences of one SDK: defaults in code, under what the resource "tq-settings/<key>" says in JSON.
/// Only an editor writes that, so at run time saving comes down to loading again. For the main thread.
class AbstractPrefs {
public:
    static constexpr std::string_view ResourceFolder = "tq-settings";

    virtual ~AbstractPrefs() = default;

    /// Made and loaded when first asked for. A malformed resource fails that.
    template <std::derived_from<AbstractPrefs> Prefs>
    static Prefs& Instance() {
        return static_cast<Prefs&>(Find(typeid(Prefs), []() -> Owned { return std::make_unique<Prefs>(); }));
    }
    /// The next use loads them anew.
    static void ForgetAll();

    void Load();
    void Save();

    Event<> PreSave;
    Event<> PostSave;

protected:
    explicit AbstractPrefs(std::string_view prefsKey) : _prefsKey(prefsKey) {}

    virtual void SetDefaults() = 0;
    virtual void Overlay(const LooseValue& json) = 0;
    virtual bool Validate() const { return true; }
    virtual void DoSave() {}

private:
    using Owned = std::unique_ptr<AbstractPrefs>;

    static AbstractPrefs& Find(const std::type_info& type, Owned (*create)());

    const std::string _prefsKey;
    bool _inSave = false;
};

}  // namespace Talvera
