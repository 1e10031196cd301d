/*
 * Resolves a path one name at a time, starting from the root objects. Each step searches the whole
 * subtrees of its starting points for shown objects of that name, and the children of its matches
 * are where the next step starts. A hidden object cuts off everything below it. IsShown puts its
 * question the other way round, from the object up to the root.
 */
#include "tests/engine/kit/ElementPath.h"

#include <algorithm>

#include "engine/objects/FindObjects.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Canvas.h"
#include "support/text/Text.h"

namespace Ostrel {

namespace {

std::string_view PlainName(const GameObject& object) {
    // Without "(Clone)" the search gives npos, and substr then takes the whole name.
    return std::string_view(object.Name()).substr(0, object.Name().find("(Clone)"));
}

bool IsParked(const GameObject& object) {
    const Vector3 position = object.GetTransform()->Position();
    return position.Y < -9000 && position.Z < -9000;
}

void Collect(GameObject& object, std::string_view name, std::vector<GameObject*>& found) {
    if (Canvas::IsHidden(object)) return;
    // Matches can lie within one another, so their children's subtrees overlap and the same object
    // can be reached twice. It must count once, or the indices would shift.
    if (PlainName(object) == name && !IsParked(object) && std::ranges::count(found, &object) == 0)
        found.push_back(&object);
    for (const auto& child : object.GetTransform()->Children())
        Collect(*child, name, found);
}

std::vector<GameObject*> ChildrenOf(const std::vector<GameObject*>& parents) {
    std::vector<GameObject*> children;
    for (const GameObject* parent : parents) {
        for (const auto& child : parent->GetTransform()->Children())
            children.push_back(child.get());
    }
    return children;
}

}  // namespace

std::vector<GameObject*> FindShown(std::string_view path) {
    std::vector<GameObject*> found;
    std::vector<GameObject*> within = RootObjects();
    for (const std::string_view step : Split(path, '/')) {
        const std::size_t bracket = step.find('[');
        found.clear();
        for (GameObject* const object : within)
            Collect(*object, step.substr(0, bracket), found);
        // The index counts from zero over the matches below all starting points together: with
        // three offers, "Offer[2]" is the last and "Offer[3]" finds nothing.
        if (bracket != std::string_view::npos) {
            const std::size_t index = std::stoul(std::string(step.substr(bracket + 1)));
            found = index < found.size() ? std::vector{found[index]} : std::vector<GameObject*>();
        }
        within = ChildrenOf(found);
    }
    return found;
}

bool IsShown(const GameObject& object) {
    const Transform* const parent = object.GetTransform()->Parent();
    return !Canvas::IsHidden(object) && !IsParked(object) && (!parent || IsShown(*parent->GetGameObject()));
}

std::string PathOf(const GameObject& object) {
    const Transform* const parent = object.GetTransform()->Parent();
    return (parent ? PathOf(*parent->GetGameObject()) + "/" : "") + std::string(PlainName(object));
}

}  // namespace Ostrel
