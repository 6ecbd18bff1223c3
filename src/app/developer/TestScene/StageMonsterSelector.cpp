/*
 * Asks for stage, wave, monster and two buffs, remembers the answers in the settings and passes
 * them on. The constructor makes one label and one box per entry of the rows table, filled from
 * the last answers. goBattle checks the stage, reads the boxes, saves and calls back. The label,
 * box, form and number helpers here also serve StageMonsterAttEditor.
 */
#include "app/developer/TestScene/StageMonsterSelector.h"

#include <cmath>

#include "app/developer/TestScene/Parts.h"
#include "app/ui/GameCommon.h"
#include "app/util/TextStyles.h"
#include "platform/Settings.h"

namespace developer {

namespace {

struct Row {
    const char *text, *setting, *initial;
};
// The order is fixed: goBattle reads the boxes by index and saves by the same index, so a new or
// moved row needs changes in both places there.
constexpr Row rows[] = {{"请选择挑战的关卡id(*):", "TEST_STAGE_ID", "stageN_01_01"},
                        {"请选择挑战要第几波敌人:", "TEST_WAVE_ID", "1"},
                        {"请选择要挑战的怪物id:", "TEST_MONSTER_ID", ""},
                        {"请填写英雄的buffId:", "TEST_HBUFF_ID", ""},
                        {"请填写怪物的buffId:", "TEST_MBUFF_ID", ""}};

std::optional<int> readWhole(const std::string& text) {
    const std::optional<double> number = readNumber(text);
    return number ? std::optional(Value(*number).whole()) : std::nullopt;
}

// A missing number is saved as empty text and not as 0, which would read back as a buff id.
std::string textOf(std::optional<int> number) { return number ? std::to_string(*number) : ""; }

}  // namespace

// Anchored at the left edge and middle height, as createEditor's box is, so both line up when
// given the same y.
Label* createLabel(Node& form, std::string_view text, Vec2 place) {
    Label* label = form.add<Label>(text, bodyText());
    label->setAnchor({0, 0.5f});
    label->setPosition(place);
    return label;
}

EditBox* createEditor(Node& form, std::string_view text, Vec2 place, float width) {
    EditBox* editor = form.add<EditBox>(Size{width, 40}, "activate_input.png");
    editor->setText(text);
    editor->setAnchor({0, 0.5f});
    editor->setPosition(place);
    return editor;
}

// Call this before adding fields: the coloured ground covers the whole screen and would lie over
// whatever was added earlier.
void openForm(Node& form, std::function<void()> confirm) {
    registerTouchLayerEvent(&form, true);
    addColor(form, {0, 0, 125}, director.designSize());
    Button* button =
        form.add<Button>("tavern_button_normal_1.png", "tavern_button_normal_2.png", "tavern_button_normal_1.png");
    button->setName("confirmItem");
    button->setAnchor({0.5f, 0});
    button->setPosition(director.center().x, 10);
    registerMenuItemClickEvent(button, std::move(confirm));
}

// NAN is the fallback for text that is no number, which keeps a typed 0 apart from unreadable
// input.
std::optional<double> readNumber(const std::string& text) {
    const double number = Value(text).number(NAN);
    return std::isnan(number) ? std::nullopt : std::optional(number);
}

StageMonsterSelector::StageMonsterSelector(std::function<void(const StageMonsters&)> callback)
    : callback_(std::move(callback)) {
    openForm(*this, [this] { goBattle(); });
    float top = director.designSize().height - 100;
    for (const Row& row : rows) {
        createLabel(*this, row.text, {100, top});
        // Shows the last saved answer, or the row's initial text if there is none.
        fields_.push_back(createEditor(*this, settings.get(row.setting).text(row.initial), {500, top}, 200));
        fields_.back()->setName(row.setting);
        top -= 80;
    }
}

void StageMonsterSelector::goBattle() {
    const auto text = [this](std::size_t field) { return fields_[field]->text(); };
    // Without a stage nothing is saved and the form stays open.
    if (text(0).empty()) return (void)co::showTipText("请输入正确的关卡Id!");
    // An unreadable wave counts as 1, while an unreadable buff stays absent.
    const StageMonsters chosen{.stageId = text(0),
                               .waveId = readWhole(text(1)).value_or(1),
                               .monsterId = text(2),
                               .heroBuff = readWhole(text(3)),
                               .monsterBuff = readWhole(text(4))};
    // What is saved is the reading and not the typing, so a wave typed as "x" comes back as 1.
    const Value stored[] = {chosen.stageId, chosen.waveId, chosen.monsterId, textOf(chosen.heroBuff),
                            textOf(chosen.monsterBuff)};
    for (std::size_t i = 0; i < std::size(rows); ++i) settings.set(rows[i].setting, stored[i]);
    // Called last, after saving: the answers are kept even if no fight comes of them, and the
    // callback may remove this window.
    callback_(chosen);
}

}  // namespace developer
