/*
 * Enters and leaves the shared list from which a CameraBrain chooses.
 */
#include "engine/cameras/VirtualCamera.h"

#include "engine/objects/EnabledOnes.h"

namespace Ostrel {

void VirtualCamera::OnEnabled() { EnabledOnes<VirtualCamera>().push_back(this); }

void VirtualCamera::OnDisabled() { std::erase(EnabledOnes<VirtualCamera>(), this); }

}  // namespace Ostrel
