#pragma once

#include <string>

#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// A picture from the content server. Until it has come, and when it doesn't, the template's own shows. Only
/// the latest request ever does.
class CdnImage final : public Component {
public:
    /// Takes the image of its node.
    static void Build(Builder<CdnImage>& ui);

    /// `failure` is logged with the path in place of "{}". An empty path loads nothing.
    void Load(std::string path, std::string failure, Handler<> onShown = {}, Handler<> onFailed = {});
    void Clear();

private:
    Wired<Image> _image;
    std::optional<std::shared_ptr<const Sprite>> _placeholder;
    int _request = 0;
};

}  // namespace Havrel
