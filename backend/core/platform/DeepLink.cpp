/*
 * Fetches the link from the phone's activity and takes it apart. Consume hands the text to the
 * DeepLinkInfos constructor, which parses it and fills Params from the query. Text that can't be
 * parsed stays in RawUrl, while Url and Params stay empty.
 */
#include "backend/core/platform/DeepLink.h"

#include <fmt/format.h>

#include "engine/application/Application.h"
#include "engine/application/PlatformObject.h"
#include "support/text/UrlUtility.h"

namespace OvrinNet {

// Url is parsed from the member RawUrl, as the parameter has been moved from by then; RawUrl
// therefore has to be declared before Url.
DeepLinkInfos::DeepLinkInfos(std::string rawUrl, std::string sourceApplication, std::string annotation)
    : RawUrl(std::move(rawUrl)),
      Url(Url::TryParse(RawUrl)),
      SourceApplication(std::move(sourceApplication)),
      Annotation(std::move(annotation)) {
    if (!Url) return;
    const QueryParameters query = UrlUtility::ParseQueryString(Url->Query);
    for (const auto& [name, values] : query)
        if (name) Params.Add(*name, *query.Get(name));
}

// An unparsed link prints as an empty url. Parameters a=1 and b=2 print as [{a=1},{b=2}].
std::string DeepLinkInfos::ToString() const {
    std::vector<std::string> params;
    for (const auto& [name, value] : Params)
        params.push_back(fmt::format("{{{}={}}}", name, value));
    return fmt::format(R"(url:"{}", sourceApplication:"{}", annotation:"{}", params:[{}])", Url ? RawUrl : "",
                       SourceApplication, Annotation, fmt::join(params, ","));
}

DeepLinkInfos DeepLink::Consume() {
    const auto activity = Application::CurrentActivity();
    return DeepLinkInfos(activity ? activity->CallFor<std::string>("consumeUrl") : "");
}

}  // namespace OvrinNet
