/*
 * Builds one tab and switches it between the looks Normal, Selected and Disabled. Whether it can
 * be pressed is decided here, while Selected is triggered from outside through the animator, as
 * TabsComponent does. A second button takes over the presses while the tab is disabled, so the two
 * kinds of press have separate listeners.
 */
#include "game/ui/widgets/switches/TabItem.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void TabItem::Build(Builder<TabItem>& ui) {
    ui->_button = ui.AsOverlay().Height(92).Pad(Space::Small, 0).Pressable();
    const auto light = ui.Backdrop().Named("Light").Tint(Color::White().WithAlpha(0));
    light->SetSprite(Theme::ButtonSprite(Tone::Secondary));
    light->SetType(ImageType::Sliced);
    const auto face = ui.Row("Face").Gap(Space::Tiny).Centered();
    const auto caption = face.Number().Named("Caption").FontSize(34).Tint(Theme::FaintText);
    ui->_text = caption;
    ui->_notificationBlip = ui.Add<InGameNotificationBlip>();
    ui->_invisibleButton = ui.TouchArea("Disabled").Hidden();
    ui->_animator = ui.Animate(Switch("Normal",
                                      Look("Selected")
                                          .Tint(light, {Color::White()})
                                          .Tint(caption, {Color::White()})
                                          .Offset(face, {{0, 4, 0}}),
                                      Look("Disabled").Alpha(face, {0.35f})));
    ui->_animator->KeepsStateWhileInactive = true;
}

void TabItem::AddDisabledOnClickListener(Handler<> action) const {
    if (_invisibleButton) _invisibleButton->Clicked += std::move(action);
}

void TabItem::RemoveDisabledOnClickListener() const {
    // Drops whatever was added, not one given action; TabsComponent relies on this to replace the
    // action and to empty a tab before pooling it.
    if (_invisibleButton) _invisibleButton->Clicked.RemoveAllListeners();
}

void TabItem::SetButtonEnabled(bool enable) const {
    _button->SetInteractable(enable);
    // Enabling asks for Normal even on the chosen tab; UpdateActivatedTabs on the strip brings
    // Selected back.
    if (_animator) _animator->SetTrigger(enable ? "Normal" : "Disabled");
    Activate(_invisibleButton, !enable);
}

void TabItem::SetText(std::string_view localizationKey) const {
    if (_text) _text->SetLocalizationKey(localizationKey);
}

void TabItem::ShowBlip(const InGameNotification& notification) const {
    if (_notificationBlip) _notificationBlip->SetUpNotification(notification);
}

}  // namespace Havrel
