#pragma once

#include "app/ClientOptions.h"
#include "backend/Framework.h"
#include "game/services/app-core/contexts/AppContext.h"

namespace Havrel {

class IStartUp;

/// All services of one attempt to start: the backend, and the root context over it, which goes first.
class Root final : public Trackable {
public:
    Root(Ref<IStartUp> startUp, const ClientOptions& options);
    ~Root() override;

private:
    void KeepTime();
    void KeepCrashKeys();

    OvrinNet::Framework _backend;
    AppContext _context;
};

}  // namespace Havrel
