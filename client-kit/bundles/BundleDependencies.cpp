#include "client-kit/bundles/BundleDependencies.h"

#include <algorithm>

namespace Brannoc {

const BundleDependencies::Manifests& BundleDependencies::GetDependencies(const BundleManifest& manifest) {
    if (const Manifests* const known = _dependencyMapCache.FindObject(manifest.Name)) return *known;
    Manifests& all = *_dependencyMapCache.Add(manifest.Name, std::make_unique<Manifests>());

    _resolving.push_back(manifest.Name);
    for (const std::string& name : manifest.Dependencies) {
        const auto isNamed = [&](const auto& listed) { return listed && listed->Name == name; };
        if (std::ranges::count(_resolving, name) > 0 || std::ranges::any_of(all, isNamed)) continue;
        if (const auto dependency = all.emplace_back(_connector->GetBundleManifest(name))) {
            std::ranges::copy(GetDependencies(*dependency), std::back_inserter(all));
        }
    }
    _resolving.pop_back();
    return all;
}

}  // namespace Brannoc
