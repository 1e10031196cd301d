#pragma once

#include <optional>
#include <string>

#include "support/collections/OrderedDictionary.h"
#include "support/text/Url.h"

namespace OvrinNet {

/// A link that has opened the application, in its parts.
struct DeepLinkInfos {
    explicit DeepLinkInfos(std::string rawUrl = {}, std::string sourceApplication = {},
                           std::string annotation = {});

    std::string ToString() const;

    std::string RawUrl;
    std::optional<Ovrin::Url> Url;
    /// Several values of one name are joined by commas.
    OrderedDictionary<std::string, std::string> Params;
    std::string SourceApplication;
    std::string Annotation;
};

namespace DeepLink {

/// The link that the phone's activity has received, which then forgets it. All empty when there is none.
DeepLinkInfos Consume();

}  // namespace DeepLink
}  // namespace OvrinNet
