/*
 * Builds the experience item button, a column with an icon and a count, and the clickable variant
 * that passes itself to one listener.
 */
#include "game/features/strongholds/XpUnit.h"

#include "core/events/SetListener.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void XpUnit::Build(Builder<XpUnit>& ui) {
    ui->_button = ui.AsColumn().On(Surface::Tile).Gap(0).Centered().Pressable();
    ui.Icon("item potion");
    ui->_countText = ui.Number().Named("Count");
}

void StrongholdXpUnit::Build(Builder<StrongholdXpUnit>& ui) {
    // The base lays out the button first; this build only adds the click.
    ui.BuildBase<XpUnit>();
    ui.OnClick(&StrongholdXpUnit::OnClicked);
}

void StrongholdXpUnit::SetClickedAction(Handler<Ref<StrongholdXpUnit>> action) {
    SetListener(_onClickedAction, std::move(action));
}

}  // namespace Havrel
