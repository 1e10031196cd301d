/*
 * Lays out the editor and passes input on to the controller. Show() stores the actions and chooses
 * the first tab, and InitializeContent() later fills the list of a tab when the controller asks
 * for it. A press on an entry first moves the check mark within its list and then reports the uid,
 * upon which the controller may call DisplayPreview() and EnableSave().
 */
#include "game/features/profile/editor/PlayerProfileEditorView.h"

#include "data/PlayerProfileFrameData.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileTitleData.h"
#include "data/localization/LocalizationUtil.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/profile/PlayerInfoModel.h"

namespace Havrel {

void PlayerProfileEditorView::Build(Builder<PlayerProfileEditorView>& ui) {
    using Self = PlayerProfileEditorView;
    const auto screen = ui.Screen();
    screen.Ribbon().Title("IDS_PROFILE_EDIT_TITLE");
    const auto preview = screen.Card("Preview").ContentX(Align::Center);
    ui->_playerAvatar = preview.Add<PlayerPortraitView>("Portrait").Size(280).AlignX(Align::Center);
    ui->_titleTxt = preview.Heading().Named("Title").Tint(Theme::Accent);

    const auto tabs = screen.Add<TabsComponent>("Tabs");
    ui->_tabsComponent = tabs;
    // The two lists share one overlay, and each is handed to its tab as the page to show.
    const auto pages = screen.Overlay("Pages").Grow();
    const auto portraits = pages.ScrollGrid(4, "PortraitList").Grow();
    const auto titles = pages.ScrollList("TitleList").Grow();
    // Pooled entries are created under the scroll content, so the parents must be set before a
    // list is first filled.
    ui->_playerPortraitList.Entries.Parent = portraits.Content();
    ui->_playerTitleList.Entries.Parent = titles.Content();
    // The order must follow ProfileElementEnum, because tab indices and enum values are cast into
    // each other: 0 is Portraits, 1 Frames and 2 Titles. A tab inserted in between would open the
    // wrong list.
    tabs->AddTab("Portraits", "IDS_PROFILE_PORTRAITS_TITLE", portraits.Get<GameObject>());
    // Frames have no page of their own. The tab is still added when the feature is off, which
    // keeps Titles at index 2.
    tabs->AddTab("Frames", "IDS_PROFILE_FRAMES_TITLE", nullptr);
    tabs->AddTab("Titles", "IDS_PROFILE_TITLES_TITLE", titles.Get<GameObject>());

    const auto buttons = screen.Row("Buttons").ContentX(Align::Stretch);
    buttons.SecondaryButton("Close", "IDS_CANCEL_BTN").OnClick(&Self::OnClosePressed);
    ui->_saveButton = buttons.PrimaryButton("Save", "IDS_GLOBAL_SAVE_BTN").OnClick(&Self::OnSavePressed);
}

void PlayerProfileEditorView::OnCreated() {
    TrackedView::OnCreated();
    _tabsComponent->TabButtonPressedAction +=
        {this, [this](int index, bool) { _actions.TabSelected(static_cast<ProfileElementEnum>(index)); }};
}

void PlayerProfileEditorView::Show(ProfileElementEnum tab, bool hasFrames, Actions actions) {
    // Stored before the tab is set below, so that a tab event raised by that call would find its
    // handler.
    _actions = std::move(actions);
    // Stays off until the controller accepts a pick and calls EnableSave().
    _saveButton->SetInteractable(false);
    _tabsComponent->SetTabActiveState(static_cast<int>(ProfileElementEnum::Frames), hasFrames);
    _tabsComponent->SetCurrentTab(static_cast<int>(tab));
}

void PlayerProfileEditorView::InitializeContent(ProfileElementEnum tab, const PlayerInfoModel& player) {
    using Self = PlayerProfileEditorView;
    if (tab == ProfileElementEnum::Portraits)
        _playerPortraitList.InitializePanel(player.PortraitInventory, Bind<&Self::OnPortraitSelected>(this));
    if (tab == ProfileElementEnum::Titles)
        _playerTitleList.InitializePanel(player.TitleInventory, Bind<&Self::OnTitleSelected>(this));
}

void PlayerProfileEditorView::DisplayPreview(const PlayerInfoModel& player) const {
    _playerAvatar->Initialize(player);
    const auto title = player.GetTitle();
    // No title, or one without a key, clears the line, so that an earlier title can't remain in
    // the preview.
    _titleTxt->SetText(title && title->LocalizationKey ? LocalizationUtil::Localize(*title->LocalizationKey)
                                                       : "");
}

void PlayerProfileEditorView::OnPortraitSelected(const std::string& uid) {
    _playerPortraitList.SetEntrySelected(uid);
    _actions.PortraitSelected(uid);
}

void PlayerProfileEditorView::OnTitleSelected(const std::string& uid) {
    _playerTitleList.SetEntrySelected(uid);
    _actions.TitleSelected(uid);
}

}  // namespace Havrel
