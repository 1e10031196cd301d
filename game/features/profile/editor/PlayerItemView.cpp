/*
 * Builds and fills the entries of the portrait and title lists. Each kind builds its own content
 * and then has BuildMarks() add the shared marks and the click. Initialize() sets what all entries
 * share and leaves the picture or the name to the kind's InitializeView().
 */
#include "game/features/profile/editor/PlayerItemView.h"

#include "data/ResourceData.h"
#include "data/SpriteDataRef.h"
#include "data/database/UidOf.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void PlayerItemView::BuildMarks(Builder<PlayerItemView> ui) {
    ui.OnClick(&PlayerItemView::OnItemPressed);
    ui->_selectedTag = ui.Icon("check-circle", IconSize::Small)
                           .Named("Selected")
                           .Tint(Theme::Accent)
                           .Pin(Align::End, Align::End, {-12, 12});
    const auto equipped = ui.Pill("Equipped").Pin(Align::Start, Align::End, {8, 8});
    equipped.Note("IDS_PROFILE_EQUIPPED_TITLE");
    ui->_equippedTag = equipped;
    const auto isNew = ui.Tag("New").Pin(Align::Start, Align::Start, {8, -8});
    isNew.Note("IDS_PROFILE_NEW_TITLE").Tint(Theme::Text);
    ui->_newTag = isNew;
}

void PlayerItemView::Initialize(const PlayerItemData& item, Handler<std::string> itemPressedAction) {
    _uid = UidOf(*item.Data);
    GetGameObject()->SetName(_uid);
    _itemPressedAction = std::move(itemPressedAction);
    _equippedTag->SetActive(item.Equipped);
    _newTag->SetActive(item.IsNew);
    // An entry starts unselected even if it is equipped: the check mark follows the player's
    // picks, the pill what is equipped.
    SetSelected(false);
    InitializeView(*item.Data);
}

void PlayerPortraitItemView::Build(Builder<PlayerPortraitItemView>& ui) {
    ui.AsOverlay().On(Surface::Tile).Pad(0).Size(220);
    ui->_icon = ui.Picture().Named("Icon").Cover(-8);
    BuildMarks({ui, ui.Self()});
}

void PlayerPortraitItemView::InitializeView(const ResourceData& record) const {
    // Entries come from a pool and may have shown another portrait before. Without these two calls
    // the old image could stay, or arrive late, when the new record has no icon.
    _icon->CancelPendingImage();
    _icon->Hide();
    if (record.IconSprite) _icon->ShowWithImage(SpriteBundledRef(record.IconSprite));
}

void PlayerTitleItemView::Build(Builder<PlayerTitleItemView>& ui) {
    ui.AsOverlay().On(Surface::Card).Height(130);
    ui->_titleName = ui.Heading().Named("Name");
    BuildMarks({ui, ui.Self()});
}

void PlayerTitleItemView::InitializeView(const ResourceData& record) const {
    // A record without a key gives an empty key here rather than a null access.
    _titleName->SetLocalizationKey(OrEmpty(record.LocalizationKey));
}

}  // namespace Havrel
