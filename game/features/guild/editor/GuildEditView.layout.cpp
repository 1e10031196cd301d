/*
 * Lays out the guild form from top to bottom and stores its controls in the view's fields. It
 * attaches no handlers and fills in no values, as EditGuildController does both once the view is
 * open.
 */
#include "game/features/guild/editor/GuildEditView.h"

#include "backend/services/guilds/GuildValidators.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void GuildEditView::Build(Builder<GuildEditView>& ui) {
    namespace Validators = OvrinNet::WebServices::GuildValidators;
    const auto screen = ui.ScreenBetweenBars();
    ui->Title = screen.Title().Named("Title");
    const auto form = screen.Panel("Form").Gap(Space::Small);
    // An overlay, so that the edit button can lie over the crest; the box is 20 wider than the
    // crest inside.
    const auto crest = form.Overlay("Crest").Size(260).AlignX(Align::Center);
    ui->Icon = crest.Add<GuildIcon>().Size(240);
    ui->EditIconButton = crest.IconButton("EditIcon", "pencil").Pin(Align::End, Align::End, {40, 0});

    form.Note("IDS_GUILD_EDITGUILD_NAME_TITLE").ContentX(Align::Start);
    ui->Alias = form.Add<CheckedField>("Alias");
    form.Note("IDS_GUILD_EDITGUILD_DESCRIPTION_TITLE").ContentX(Align::Start);
    ui->Description = form.Add<CheckedField>("Description");
    // One too many, so that the player is told why no more comes.
    ui->Alias->Input().CharacterLimit = Validators::MaxAliasLength + 1;
    // With a maximum of 100 the field would take 101, and the rules cut the text to 100 and report
    // it as too long.
    ui->Description->Input().CharacterLimit = Validators::MaxDescriptionLength + 1;
    form.Note("IDS_GUILD_EDITGUILD_LOCATION_TITLE").ContentX(Align::Start);
    // Has no options until InitializeLocations sets them.
    ui->Location = form.Choice("Location");

    const auto privacy = form.Row().Gap(Space::Medium).Pad(0, Space::Small);
    ui->ClosedToggle = privacy.Add<AnimatedToggle>("Closed");
    privacy.Text("IDS_GUILD_EDITGUILD_CLOSED_TITLE").Grow().ContentX(Align::Start);
    ui->PrivacyInfoButton = privacy.IconButton("PrivacyInfo", "help", Tone::Muted);

    screen.Spacer();
    const auto buttons = screen.Row().ContentX(Align::Stretch).Gap(Space::Medium);
    ui->DeleteButton = buttons.DangerButton("Delete", "IDS_GUILD_EDITGUILD_DELETE_BTN").Hidden();
    // This label is replaced as soon as OnFormChanged sets one for founding or saving.
    ui->ConfirmButton = buttons.PrimaryButton("Confirm", "IDS_GLOBAL_OK_BTN");
}

}  // namespace Havrel
