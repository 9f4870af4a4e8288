#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/windows/Window.h"
#include "dialogs/filters/ItemFilter.h"

namespace orvanthal {

// The window in which an ItemFilter is set: a section of ticks each for grades, attributes and towers. Its
// own buttons keep what was changed and redraw the list; the back key drops it.
class FilterWindow {
public:
    // How "all" among the towers is chosen. It means nothing to a list of towers.
    enum class KeyAll { HasButton, GoesWithSelectAll };

    FilterWindow(std::string_view templateName, std::string_view code, ItemFilter& itsFilter, KeyAll all,
                 void (*redraw)())
        : window(templateName, code), filter(itsFilter), keyAll(all), redrawList(redraw) {}

    void Show(void (*closeByKey)());
    void Hide();

private:
    struct Section {
        engine::Ref<engine::Node> node;
        ItemFilter::Keys keys;
        ItemFilter::Selection* selected;
    };

    void WireAll(const std::string& button, bool isOn);
    void AddGrades();
    void AddAttributes();
    void AddTowers();
    Section AddSection(const std::string& name, TextId title, ItemFilter::Keys keys,
                       ItemFilter::Selection& selected);
    engine::Image& AddChoice(const Section& section, const std::string& key, const std::string& caption);
    static void SetUI(const Section& section);

    void Press_choice(const Section& section, const std::string& key);
    void Press_selectAll(const Section& section);
    void Choose(const Section& section, bool isOn);  // all of it, or nothing
    void Press_close();

    Window window;
    ItemFilter& filter;
    KeyAll keyAll;
    void (*redrawList)();
    std::vector<Section> sections;
    bool isChanged = false;

public:
    // --- Nothing in the game calls these. ---
    bool isShow() const { return window.IsOpen(); }
};

}  // namespace orvanthal
