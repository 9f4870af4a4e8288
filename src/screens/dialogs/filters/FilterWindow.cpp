/*
 * Builds the sections of ticks each time the window opens and writes every press straight into the
 * selections of the ItemFilter, so while the window is open the filter in memory may differ from
 * the stored one. isChanged keeps track of that: closing by a button stores the selections and
 * redraws the list, while Hide loads the stored ones back. The handlers hold copies of a Section,
 * but its pointer leads them all to the same selection.
 */
#include "dialogs/filters/FilterWindow.h"

#include <utility>

#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/json.h"
#include "dialogs/info/elementWord.h"
#include "platform/scene/Templates.h"
#include "player/keys_class.h"

namespace orvanthal {

void FilterWindow::Show(void (*closeByKey)()) {
    if (!window.Open(nullptr, closeByKey)) return;
    isChanged = false;
    for (const char* path : {"btn_close", "layout/btns/btn_close", "layout/btns/btn_submit"}) {
        window.Button(path).OnPress([this] { Press_close(); });
    }
    window.Label("layout/top/t_title", text::filter);
    window.Label("layout/desc/t", text::chooseWhatListShows);
    window.Label("layout/btns/btn_submit/t", text::ok);
    WireAll("layout/btns/btn_selectAll", true);
    WireAll("layout/btns/btn_releaseAll", false);
    // Sections of an earlier opening would otherwise stay in the list, and the buttons for
    // everything would go through them too.
    sections.clear();
    AddGrades();
    if (!filter.attribute_names.empty()) AddAttributes();
    AddTowers();
}

// The handler reads `sections` when pressed, not when wired, so Show may call this before any
// section exists.
void FilterWindow::WireAll(const std::string& button, bool isOn) {
    window.Text(button + "/t")
        .SetText(json::strUI(text::all) + json::strUI(isOn ? text::switchedOn : text::switchedOff));
    window.Button(button).OnPress([this, isOn] {
        for (const Section& section : sections) Choose(section, isOn);
    });
}

void FilterWindow::AddGrades() {
    const Section grades = AddSection("grade", text::gradeFilter, keys_class::grades, filter.selected_grades);
    // A grade's id is its place in keys_class::grades; ItemFilter::Passes relies on the same
    // order.
    int gradeId = 0;
    for (const std::string& key : grades.keys) {
        AddChoice(grades, key, tool::GetGradeName(gradeId)).SetColor(tool::GetGradeColor(gradeId));
        ++gradeId;
    }
    SetUI(grades);
}

void FilterWindow::AddAttributes() {
    const Section attributes =
        AddSection("attribute", text::element, filter.attribute_names, filter.selected_attributes);
    for (const std::string& key : attributes.keys) {
        AddChoice(attributes, key, elementWord("element_" + key)).SetPicture("new/icon/ui/attribute_" + key);
    }
    SetUI(attributes);
}

void FilterWindow::AddTowers() {
    const Section towers =
        AddSection("target_tower", text::targetTower, ItemFilter::TowerKeys(), filter.selected_tower_keys);
    // "all" is among the keys either way. With HasButton it gets a tick of its own; otherwise only
    // the caption of the section's button changes, and Choose sets or clears "all" together with
    // the towers.
    if (keyAll == KeyAll::HasButton) {
        AddChoice(towers, "all", json::strUI(text::all)).SetPicture("kit/star");
    } else {
        towers.node->Get<engine::Text>("top/btn_selectAll/t").SetText(json::strUI(text::all));
    }
    for (const int id : json_unit::ids_unit) {
        AddChoice(towers, json_unit::tower_key(id), json_unit::name(id))
            .SetPicture("new/icon/unit/" + tool::StrN(id));
    }
    SetUI(towers);
}

FilterWindow::Section FilterWindow::AddSection(const std::string& name, TextId title, ItemFilter::Keys keys,
                                               ItemFilter::Selection& selected) {
    engine::Node& node = window.Get("layout/scrollview/viewport/content/" + name);
    const Section section{node, std::move(keys), &selected};
    sections.push_back(section);
    node.Get<engine::Text>("top/t_name").SetText(json::strUI(title));
    node.Get<engine::Text>("top/btn_selectAll/t")
        .SetText(json::strUI(text::all) + json::strUI(text::switchedOn));
    node.Get<engine::Button>("top/btn_selectAll").OnPress([this, section] { Press_selectAll(section); });
    return section;
}

// Gives the button's picture, for the caller to set.
engine::Image& FilterWindow::AddChoice(const Section& section, const std::string& key,
                                       const std::string& caption) {
    engine::Node& button = engine::Templates::Make("filters/choice", section.node->Get("choices"));
    button.Rename("btn_" + key);
    tool::SetLabel(button.Get<engine::Text>("t"), caption);
    button.Get<engine::Button>().OnPress([this, section, key] { Press_choice(section, key); });
    return button.Get<engine::Image>("color");
}

void FilterWindow::SetUI(const Section& section) {
    bool areAllChosen = true;
    for (const std::string& key : section.keys) {
        engine::Node* check = section.node->Find("choices/btn_" + key + "/check_bg/check");
        // In a list of towers "all" has no tick. Skipping it keeps it from holding back the tick
        // of the whole section.
        if (!check) continue;
        check->SetActive(section.selected->Contains(key));
        areAllChosen = areAllChosen && check->IsActive();
    }
    section.node->Get("top/btn_selectAll/check_bg/check").SetActive(areAllChosen);
}

void FilterWindow::Press_choice(const Section& section, const std::string& key) {
    isChanged = true;
    // Erase tells whether the key was there, so a press on a chosen key removes it and a press on
    // any other adds it.
    if (!section.selected->Erase(key)) section.selected->Set(key, 1);
    SetUI(section);
}

// Only an empty section is filled: with anything chosen, the quick way to a few ticks is to begin with none.
void FilterWindow::Press_selectAll(const Section& section) { Choose(section, section.selected->empty()); }

void FilterWindow::Choose(const Section& section, bool isOn) {
    isChanged = true;
    section.selected->Clear();
    if (isOn) {
        for (const std::string& key : section.keys) section.selected->Set(key, 1);
    }
    SetUI(section);
}

void FilterWindow::Press_close() {
    if (isChanged) {
        filter.Store();
        redrawList();
    }
    window.Close();
}

// The selections were edited in place, so loading is what undoes the edits. isChanged can still be
// true from an opening that ended with Press_close, hence the question whether the window is open.
void FilterWindow::Hide() {
    if (window.IsOpen() && isChanged) filter.Load();
    window.Close();
}

}  // namespace orvanthal
