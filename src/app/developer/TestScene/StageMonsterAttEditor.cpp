/*
 * Lets the numbers of one fighter be edited in a form and writes them back on confirmation. The
 * constructor lays out one box per attribute, skill level and correction factor, and pairs each
 * box with a function that stores its number. goBattle runs these functions, logs the result,
 * calls back and removes the form. Nothing in the fighter's record changes before that.
 */
#include "app/developer/TestScene/StageMonsterAttEditor.h"

#include <algorithm>

#include "app/developer/TestScene/Parts.h"

namespace developer {

namespace {

constexpr float firstColumn = 6, rowHeight = 44, labelWidth = 62, gap = 4, rowsEnd = 600;

// An attribute that is not in the table is shown as "hp".
std::string nameOf(ed::Attribute attribute) {
    const auto* found = std::ranges::find(ed::attrib_names, attribute, &ed::AttributeName::attribute).base();
    return found == ed::attrib_names.data() + ed::attrib_names.size() ? "hp" : std::string(found->name);
}

}  // namespace

StageMonsterAttEditor::StageMonsterAttEditor(ed::UnitFightInfo& unit, std::function<void()> callback)
    : unit_(unit), callback_(std::move(callback)), place_{firstColumn, director.designSize().height - 30} {
    logUnit("self.attr-->", "self.skill-->", "self.fix-->");
    openForm(*this, [this] { goBattle(); });
    // Moves down only when the current row holds something. From x 300, y 500 it goes to x 6, y
    // 456; a second call changes nothing, so a full last row of five attributes leaves no blank
    // row before the skills.
    const auto startRow = [this] { place_ = {firstColumn, place_.y - (place_.x > firstColumn ? rowHeight : 0)}; };
    int number = 0;
    for (const ed::AttributeName& entry : ed::attrib_names) {
        trace(++number, entry.name);
        // The attribute is changed through add, which takes a difference: 130 typed over 100
        // passes 30, and an unchanged number passes nothing.
        addField("<" + std::string(entry.name) + ">", unit.attr.*entry.attribute, [this, entry](double value) {
            if (const double more = value - unit_.attr.*entry.attribute) unit_.attr.add(entry.attribute, more);
        });
        if (number % 5 == 0) startRow();
    }
    startRow();
    // The stored functions refer to the skills, and below to the factors, by reference. Neither
    // list may grow or be reordered while the form is open.
    for (ed::SkillInfo& skill : unit.skills) {
        addField(std::string(skill.skillId) + "->", skill.level,
                 [&skill](double value) { skill.level = Value(value).whole(); });
        // The check comes after the field is placed, so a row may run past 600 by its last field.
        if (place_.x > rowsEnd) startRow();
    }
    startRow();
    for (ed::Fix::Factor& fix : unit.fix.factors) {
        addField("<-" + nameOf(fix.attribute) + "->", fix.factor, [&fix](double value) { fix.factor = value; });
        if (place_.x > rowsEnd) startRow();
    }
    createLabel(*this, formatText("%s --- %s", unit.name, unit.uid), {firstColumn, 30});
}

void StageMonsterAttEditor::addField(const std::string& label, double value, std::function<void(double)> store) {
    Label* text = createLabel(*this, label, place_);
    // Attributes stand in columns.
    if (label.starts_with('<')) text->shrinkTo(labelWidth);
    // A label narrower than 62 still takes 62, so its box starts 66 to the right and columns line
    // up. A longer skill id takes its own width.
    const float width = std::max(labelWidth, text->contentSize().width) + gap;
    EditBox* editor = createEditor(*this, formatNumber(value), place_ + Vec2{width, 0});
    editor->setName(label);
    fields_.push_back({editor, std::move(store)});
    place_.x += width + editor->contentSize().width + gap;
}

void StageMonsterAttEditor::logUnit(const char* attr, const char* skill, const char* fix) const {
    trace(attr);
    traceTable(unit_.attr.toValue());
    trace(skill);
    for (const ed::SkillInfo& one : unit_.skills) trace(one.skillId, one.level);
    trace(fix);
    for (const ed::Fix::Factor& one : unit_.fix.factors) trace(nameOf(one.attribute), one.factor);
}

// The order matters: the numbers are stored and logged before the callback, which may move the
// record away as DebugFight's does, so unit_ is not read after it. Removal comes last because the
// form's members are in use until then.
void StageMonsterAttEditor::goBattle() {
    // What is no number leaves things as they were.
    for (const Field& field : fields_)
        if (const std::optional<double> number = readNumber(field.editor->text())) field.store(*number);
    logUnit("attrs after edit -->", "skill level after edit --->", "fix after edit --->");
    callback_();
    remove();
}

}  // namespace developer
