/*
 * Defines the entries that the editor's lists are made of. The base class holds the uid, the marks
 * and the press action, and the two final classes add a picture or a name. Initialize() has to run
 * before an entry can be pressed or found by its uid.
 */
#pragma once

#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

struct ResourceData;

struct PlayerItemData {
    // Must not be null, since Initialize() dereferences it unchecked.
    std::shared_ptr<const ResourceData> Data;
    bool Equipped = false;
    bool IsNew = false;
};

/// An entry of the editor's lists, with its three marks.
class PlayerItemView : public Component {
public:
    /// The action gets the record's uid.
    void Initialize(const PlayerItemData& item, Handler<std::string> itemPressedAction);
    const std::string& Uid() const noexcept { return _uid; }
    void SetSelected(bool isSelected) const { _selectedTag->SetActive(isSelected); }

protected:
    /// After the entry's own content.
    static void BuildMarks(Builder<PlayerItemView> ui);
    // Called last in Initialize(), when the uid and the marks are already set.
    virtual void InitializeView(const ResourceData& record) const = 0;

private:
    // Reports the uid only. The check mark moves when the list's owner calls SetSelected() on its
    // entries.
    void OnItemPressed() { _itemPressedAction(_uid); }

    Wired<GameObject> _equippedTag;
    Wired<GameObject> _newTag;
    Wired<GameObject> _selectedTag;
    NotCloned<Handler<std::string>> _itemPressedAction;
    std::string _uid;
};

class PlayerPortraitItemView final : public PlayerItemView {
public:
    static void Build(Builder<PlayerPortraitItemView>& ui);

private:
    void InitializeView(const ResourceData& record) const override;

    Wired<ImageComponent> _icon;
};

class PlayerTitleItemView final : public PlayerItemView {
public:
    static void Build(Builder<PlayerTitleItemView>& ui);

private:
    void InitializeView(const ResourceData& record) const override;

    Wired<TextComponent> _titleName;
};

}  // namespace Havrel
