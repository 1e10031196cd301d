/*
 * Keeps a stack of the open groups' directions, shared by all callers, so that an end has to match
 * the latest begin; options and style are ignored.
 */
#include "engine/gui/GuiLayout.h"

#include <vector>

#include "core/errors/Errors.h"

namespace Ostrel {

namespace {
std::vector<GuiDirection> groups;
}

void GuiLayout::BeginGroup(GuiDirection direction, std::span<const GuiLayoutOption>, const GuiStyle&) {
    groups.push_back(direction);
}

void GuiLayout::EndGroup(GuiDirection direction) {
    if (groups.empty() || groups.back() != direction) {
        throw InvalidOperationException("A layout group ends that isn't the latest to begin.");
    }
    groups.pop_back();
}

}  // namespace Ostrel
