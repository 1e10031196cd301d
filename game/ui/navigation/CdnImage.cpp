/*
 * Shows a picture that is loaded by path, and the template's own until then. Load and Clear both
 * raise the request number, which makes any answer still on its way outdated.
 */
#include "game/ui/navigation/CdnImage.h"

#include "data/logging/HvLogger.h"
#include "game/services/app-core/cdn/CdnLoader.h"
#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/text/Text.h"

namespace Havrel {

void CdnImage::Build(Builder<CdnImage>& ui) { ui->_image = ui; }

void CdnImage::Load(std::string path, std::string failure, Handler<> onShown, Handler<> onFailed) {
    Clear();
    // Comes after Clear, so an empty path still brings back the placeholder, and calls neither
    // handler.
    if (path.empty()) return;
    const auto show = [this, request = _request, path, failure = std::move(failure),
                       onShown = std::move(onShown),
                       onFailed = std::move(onFailed)](const CdnLoader::Image& sprite) {
        // If request 2 starts before 1 has answered, the answer to 1 ends here, without a handler
        // or a log.
        if (request != _request) return;
        if (sprite) {
            _image->SetSprite(sprite);
        } else {
            HvLogger::LogError(ReplaceAll(failure, "{}", path));
        }
        if (const Handler<>& done = sprite ? onShown : onFailed) done();
    };
    RootServices::Get<CdnLoader>()->LoadImage(std::move(path), {this, show});
}

void CdnImage::Clear() {
    ++_request;
    // Kept once, before the first loaded picture can replace it. The optional tells "not yet kept"
    // from a template without a sprite.
    if (!_placeholder) _placeholder = _image->GetSprite();
    _image->SetSprite(*_placeholder);
}

}  // namespace Havrel
