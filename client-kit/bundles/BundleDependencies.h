#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client-kit/bundles/IBundleManagerConnector.h"
#include "support/collections/OrderedDictionary.h"

namespace Brannoc {

/// All that each bundle needs, directly or not, worked out once.
class BundleDependencies {
public:
    using Manifests = std::vector<std::shared_ptr<const BundleManifest>>;

    explicit BundleDependencies(Ref<IBundleManagerConnector> connector) : _connector(std::move(connector)) {}

    /// Each is followed by its own, so some may repeat. A circle is cut where it closes; a bundle that the
    /// connector doesn't know is an empty entry.
    const Manifests& GetDependencies(const BundleManifest& manifest);

private:
    const Ref<IBundleManagerConnector> _connector;
    OrderedDictionary<std::string, std::unique_ptr<Manifests>> _dependencyMapCache;
    std::vector<std::string> _resolving;
};

}  // namespace Brannoc
