#include "backend/login/linking/ICredentialListener.h"

#include "backend/login/methods/LoginService.h"

namespace OvrinNet {

void ConflictArgs::Resolve(ConflictResolution resolution) const {
    if (Service) Service->AddCredentialTask().SelectedConflictResolution = resolution;
}

void CollisionArgs::Resolve(CollisionResolution resolution) const {
    if (Service) Service->AddCredentialTask().SelectedCollisionResolution = resolution;
}

}  // namespace OvrinNet
