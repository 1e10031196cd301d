#include "backend/services/manifest/Manifest.h"

#include <fmt/format.h>

#include "backend/core/errors/RequestErrorReason.h"
#include "backend/core/information/BuildInformation.h"
#include "backend/core/information/IPlatformInformation.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/http/protocols/IHttpProtocol.h"
#include "backend/services/manifest/HashHelper.h"
#include "backend/services/manifest/ManifestException.h"
#include "support/bytes/HashWriter.h"
#include "support/text/UrlUtility.h"

namespace OvrinNet::WebServices {

Routine Manifest::Fetch(std::string prefix, std::vector<std::string> tags) {
    return Run(RunImpl(std::bind_front(&Manifest::Get, this, std::move(prefix), std::move(tags))));
}

Task<> Manifest::Get(std::string prefix, std::vector<std::string> tags, CancellationToken cancellation) {
    if (tags.size() > MostTags) throw ManifestTooManyTagsException(tags.size());
    std::ranges::stable_sort(tags, Assets::ServerManifest::NameOrder());
    const std::string joinedTags = fmt::to_string(fmt::join(tags, ","));
    const std::string entryName = prefix.empty() && tags.empty() ? "" : prefix + '/' + joinedTags;
    if (auto cached = _cache->Find(entryName)) {
        Response = std::move(*cached);
        co_return;
    }

    std::string url = _baseUrl;
    if (!prefix.empty()) url += "&prefix=" + UrlUtility::EncodeForm(prefix);
    if (!joinedTags.empty()) url += "&tags=" + UrlUtility::EncodeForm(joinedTags);
    const std::string body = co_await Download(std::move(url), std::move(cancellation));
    try {
        Response = Assets::ServerManifest::Load(body);
    } catch (const std::exception&) {
        throw ManifestParseFailedException(std::current_exception());
    }
    _cache->Save(entryName, Response);
}

Task<std::string> Manifest::Download(std::string url, CancellationToken cancellation) {
    RawHttpResponse answer;
    try {
        answer = co_await _protocol->SendAsync({.Url = std::move(url)}, std::move(cancellation), TimeOut);
    } catch (const TimeoutException&) {
        throw TaskTimeoutException(typeid(Manifest), std::current_exception());
    } catch (const NetworkException&) {
        throw ManifestFetchFailedException(std::current_exception());
    }
    if (answer.ResponseCode == 401) throw ManifestUnauthorizedException();
    if (answer.ResponseCode == 404) throw ManifestNoAssetsException();
    if (answer.ResponseCode < 200 || answer.ResponseCode > 299)
        throw ManifestServerErrorException(answer.ResponseCode);
    co_return std::move(answer.Response);
}

ManifestFactory::ManifestFactory(Ref<IHttpProtocol> protocol, Ref<ManifestCache> cache,
                                 Ref<IPlatformInformation> platform, Ref<BuildInformation> build,
                                 Ref<NetworkInformation> network)
    : _protocol(std::move(protocol)), _cache(std::move(cache)) {
    HashWriter token(HashAlgorithm::Sha1);
    token.Write(fmt::format("{}{}{}{}", network->PrivateKey, build->GameKey, network->BuildCode,
                            platform->ToAssetKey()));
    _baseUrl = network->ManifestUrl + "?token=" + Assets::HashHelper::ConvertToString(token.Finish());
}

}  // namespace OvrinNet::WebServices
