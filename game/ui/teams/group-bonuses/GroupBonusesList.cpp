/*
 * Turns a team's group bonuses into a row of buttons. Buttons are created on demand and kept, so a
 * later call refills them from the front and leaves the surplus inactive. A click passes from a
 * button, with its bonus and count, through the list to the list's own event.
 */
#include "game/ui/teams/group-bonuses/GroupBonusesList.h"

#include "data/GroupBonusData.h"
#include "data/SpriteDataRef.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Templates.h"

namespace Havrel {

void GroupBonusButton::Build(Builder<GroupBonusButton>& ui) {
    ui.AsRow().On(Surface::Pill).OnClick(&GroupBonusButton::OnButtonClicked);
    ui->_image = ui.Icon({}, IconSize::Small);
    ui->_countText = ui.Number();
}

void GroupBonusButton::Initialize(std::shared_ptr<const GroupBonusData> data, int count) {
    _groupBonus = std::move(data);
    _count = count;
    _countText->SetText(std::to_string(count));
    _image->ShowWithImage(SpriteBundledRef(_groupBonus->IconSprite));
}

void GroupBonusesList::Build(Builder<GroupBonusesList>& ui) { ui.AsRow(); }

void GroupBonusesList::Initialize(const TeamGroupBonuses& groupBonuses) {
    for (const auto& button : _buttons)
        Activate(button, false);
    std::size_t shown = 0;
    for (const auto& [bonus, members] : groupBonuses) {
        if (members.size() < 2) continue;
        // `shown` counts only the groups that pass, so it never runs past the buttons: groups of
        // 3, 1 and 2 members fill buttons 0 and 1.
        if (shown == _buttons.size()) {
            _buttons.emplace_back(Instantiate(TemplateOf<GroupBonusButton>(), GetTransform()));
            // Subscribed only at creation. Doing it on every refill would report one click several
            // times.
            _buttons.back()->ClickAction += Bind<&GroupBonusesList::OnButtonClicked>(this);
        }
        Activate(_buttons[shown]);
        _buttons[shown++]->Initialize(bonus, static_cast<int>(members.size()));
    }
}

}  // namespace Havrel
