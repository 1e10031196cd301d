#pragma once

#include <memory>

#include "core/Namespaces.h"

namespace Ostrel {

class WebOperation;

/// Carries out web requests on a thread of its own, which begins with the first of them. When the client
/// goes, it aborts those that are still under way.
class WebClient {
public:
    WebClient();
    ~WebClient();

    void Start(std::shared_ptr<WebOperation> operation);
    /// Aborts those that are still under way.
    void Stop();
    /// Has the thread look for operations that were aborted.
    void Wake() noexcept;

private:
    class Worker;
    std::unique_ptr<Worker> _worker;
};

}  // namespace Ostrel
