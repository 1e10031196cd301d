/*
 * Draws one counter from a payload and remembers the last amount, kind and resource to see what
 * has changed. Text and plus button are renewed on every visible payload, but colour, icon and
 * tooltip only when the kind or resource differs. Tokens of a challenge come without a resource
 * and take a fixed sprite and their own tooltip.
 */
#include "game/shell/home/bars/TopBarResource.h"

#include <fmt/format.h>

#include "data/ResourceData.h"
#include "data/SpriteDataRef.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

// Stands in the counter and its tooltip for challenge tokens, which have no resource to take an
// icon from.
constexpr std::string_view TokenSprite = "item ticket";

/// In the order of `TopBarResourceEnum`, as the palette knows them.
constexpr std::string_view Names[] = {"None",
                                      "KeepSameResource",
                                      "CampaignEnergy",
                                      "GuildEnergy",
                                      "GuildCredit",
                                      "Coins",
                                      "Gems",
                                      "ChallengeToken",
                                      "GachaBasic",
                                      "GachaPremium",
                                      "GachaHeroes",
                                      "GachaVillains",
                                      "PvpEnergy",
                                      "PvpCredit",
                                      "CharacterTokens",
                                      "EliteCharacterTokens",
                                      "Other"};

}  // namespace

void TopBarResource::Build(Builder<TopBarResource>& ui) {
    const auto pill = ui.AsOverlay()
                          .Size(284, 84)
                          .MinWidth(240)
                          .Pill("Counter")
                          .Grow()
                          .Pad(Space::Tiny, 0)
                          .Gap(Space::Tiny);
    ui->_colorImage = pill.Backdrop("panel fill=#FFFFFF radius=42").Named("Color");
    // Stretches the middle and keeps the rounded ends in shape while the pill grows.
    ui->_colorImage->SetType(ImageType::Sliced);
    const auto icon = pill.Icon({}, 68);
    const auto amount = pill.Number().Named("Amount").FontSize(36).Grow();
    // Show switches this pill and not the component itself, which is why a hidden counter keeps
    // its place.
    ui->_content = pill;
    ui->_icon = icon;
    ui->_inspectable = icon;
    ui->_amountText = amount;
    ui->_changeAnimation = amount.Clip(ClipBuilder("Change", 0.3f).Scale(amount, {1, 1.25f, 1}));
    ui->_plus = pill.Icon("shape circle fill=#7EE36A,#25A244 icon=plus", IconSize::Small)
                    .Named("Plus")
                    .OnClick(&TopBarResource::OnPlusPressed);
}

// A payload of kind None returns early and leaves the remembered values alone, so the same
// resource shown again afterwards needs no new icon.
void TopBarResource::Show(ResourcePayload payload) {
    _content->SetActive(payload.Kind != TopBarResourceEnum::None);
    if (payload.Kind == TopBarResourceEnum::None) return;
    // An amount of 30 reads "30/50" with a maximum of 50 and "30" without one.
    _amountText->SetText(payload.MaxAmount ? fmt::format("{}/{}", payload.Amount, *payload.MaxAmount)
                                           : std::to_string(payload.Amount));
    // The exchange stores the new amount and compares the old one. As _amount starts empty, the
    // first amount plays the clip too.
    if (std::exchange(_amount, payload.Amount) != payload.Amount) _changeAnimation->Play("Change");
    // Has to be read before the next line moves the callback away.
    _plus->SetActive(static_cast<bool>(payload.ButtonCallback));
    _plusAction = std::move(payload.ButtonCallback);
    // Kept as two statements so that both remembered values are stored. Joined by && in one
    // condition, a new kind would skip the exchange of the resource.
    const bool isSameKind = std::exchange(_kind, payload.Kind) == payload.Kind;
    const bool isSameResource =
        std::exchange(_inspectable->ResourceData, payload.Resource) == payload.Resource;
    if (isSameKind && isSameResource) return;

    constexpr float Tinge = 0.14f;
    // Names is indexed by the enum's value, so a new TopBarResourceEnum entry needs its name at
    // the same position.
    _colorImage->SetColor(
        ColorSwatches::TopBar::GetResourceColor(Names[static_cast<int>(_kind)]).WithAlpha(Tinge));
    if (payload.Resource) {
        _icon->ShowWithImage(SpriteBundledRef(payload.Resource->IconSprite));
        // Removes the token tooltip that an earlier challenge counter may have left.
        _inspectable->SetCustomCallback({});
    } else {
        _icon->ShowWithImage(Theme::IconSprite(TokenSprite));
        _inspectable->SetCustomCallback({this, [this](const std::string&) { ShowTokenTooltip(); }});
    }
}

void TopBarResource::ResetAnimation() const {
    _changeAnimation->Stop();
    // Stopping the clip midway may leave the number enlarged, as it grows to 1.25.
    _amountText->GetTransform()->SetLocalScale({1, 1, 1});
}

// Reads _amount without a check: Show fills it before it sets this callback.
void TopBarResource::ShowTokenTooltip() const {
    RuntimeHook::StartCoroutine(RootServices::Get<ITooltipService>()->ShowBasicItemTooltip(
        TooltipItem::ChallengeTokens, _inspectable->ResourceData, Theme::IconSprite(TokenSprite), *_amount));
}

void TopBarResource::OnPlusPressed() {
    // A copy: what it opens may give this counter another action.
    if (const Handler<> action = _plusAction) action();
}

}  // namespace Havrel
