/*
 * Closes the views held by navigation and destroys the root game objects, logging each one's name
 * and components before it goes.
 */
#include "app/start-up/TearDown.h"

#include <fmt/ranges.h>

#include "data/logging/HvLogger.h"
#include "engine/objects/FindObjects.h"
#include "engine/objects/HiddenObject.h"
#include "game/ui/navigation/NavigationManager.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

Routine ClearViews() {
    // An attempt may fail before navigation or its context root exists. The routine then ends
    // without yielding.
    if (const auto navigation = RootServices::TryGet<NavigationManager>();
        navigation && navigation->Model().ContextRoot)
        co_yield navigation->ClearContextAndCache(true);
}

void DestroyLastingObjects() {
    for (GameObject* const object : RootObjects()) {
        // Either mark is enough to spare an object: the HiddenObject component or the
        // HideAndDontSave flag.
        if (object->GetComponent<HiddenObject>() || object->Hidden() == HideFlags::HideAndDontSave) continue;
        std::vector<std::string> components;
        for (const Component* const component : object->GetComponents<Component>())
            components.push_back(ShortTypeName(typeid(*component)));
        HvLogger::LogHvInfo(
            fmt::format("Destroying '{}' with components: {}", object->Name(), fmt::join(components, ", ")));
        Destroy(object);
    }
}

}  // namespace Havrel
