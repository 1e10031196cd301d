#include "game/shell/home/bars/TopBarResource.h"

#include <fmt/format.h>

#include "data/ResourceData.h"
#include "data/SpriteDataRef.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void TopBarResource::Build(Builder<TopBarResource>& ui) {
    const auto pill =
        ui.AsOverlay().Size(284, 84).Pill("Counter").Grow().Pad(Space::Tiny, 0).Gap(Space::Tiny);
    const auto icon = pill.Icon({}, 68);
    const auto amount = pill.Number().Named("Amount").FontSize(36).Grow();
    ui->_content = pill;
    ui->_icon = icon;
    ui->_inspectable = icon;
    ui->_amountText = amount;
    ui->_changeAnimation = amount.Clip(ClipBuilder("Change", 0.3f).Scale(amount, {1, 1.25f, 1}));
    ui->_plus = pill.Icon("shape circle fill=#7EE36A,#25A244 icon=plus", IconSize::Small)
                    .Named("Plus")
                    .OnClick(&TopBarResource::OnPlusPressed);
}

void TopBarResource::Show(ResourcePayload payload) {
    _content->SetActive(payload.Resource != nullptr);
    if (!payload.Resource) return;
    _amountText->SetText(payload.MaxAmount ? fmt::format("{}/{}", payload.Amount, *payload.MaxAmount)
                                           : std::to_string(payload.Amount));
    if (std::exchange(_amount, payload.Amount) != payload.Amount) _changeAnimation->Play("Change");
    _plus->SetActive(static_cast<bool>(payload.ButtonCallback));
    _plusAction = std::move(payload.ButtonCallback);
    if (_inspectable->ResourceData != payload.Resource)
        _icon->ShowWithImage(SpriteBundledRef(payload.Resource->IconSprite));
    _inspectable->ResourceData = std::move(payload.Resource);
}

void TopBarResource::OnPlusPressed() {
    // A copy: what it opens may give this counter another action.
    if (const Handler<> action = static_cast<const Handler<>&>(_plusAction)) action();
}

}  // namespace Havrel
