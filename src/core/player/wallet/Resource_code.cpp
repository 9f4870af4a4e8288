#include "player/wallet/Resource_code.h"

#include <array>
#include <utility>

namespace orvanthal {
namespace {

constexpr std::array<std::pair<std::string_view, std::string_view>, 62> codes{{
    {"removead", "AD"},
    {"speed3x", "3X"},
    {"STARTERPACK", "EG"},
    {"SEASONPASS_1", "EH"},
    {"package_2", "AI"},
    {"diamond", "DI"},
    {"gem", "GE"},
    {"stone_unique", "SU"},
    {"stone_spirit", "SS"},
    {"box_unit", "BU"},
    {"box_unit_epic", "BM"},
    {"box_unit_legend", "BY"},
    {"box_unit_mythic", "BK"},
    {"box_part", "BP"},
    {"box_part_special", "BR"},
    {"box_part_epic", "DF"},
    {"box_part_legend", "DA"},
    {"box_part_mythic", "DB"},
    {"box_magicstone", "BE"},
    {"box_magicstone_special", "BC"},
    {"box_magicstone_epic", "DG"},
    {"box_magicstone_legend", "DC"},
    {"box_magicstone_mythic", "DD"},
    {"box_element_fire", "DE"},
    {"box_element_air", "DH"},
    {"box_element_light", "DM"},
    {"box_element_ice", "DJ"},
    {"box_element_spirit", "DK"},
    {"box_element_nature", "DL"},
    {"box_supply_large", "EJ"},
    {"box_artifact", "BA"},
    {"box_powder", "BW"},
    {"box_gem", "BG"},
    {"bone", "BO"},
    {"wood", "WO"},
    {"metal", "MT"},
    {"powder_bone", "PB"},
    {"powder_wood", "PW"},
    {"powder_metal", "PM"},
    {"stone_energy", "SY"},
    {"powder_stone_energy", "PY"},
    {"stone_death", "AP"},
    {"sweep", "SW"},
    {"CHARGELEFT_DSTONE_DAILY_AD", "CD"},
    {"CHARGELEFT_DSTONE_DAILY_GEM", "CE"},
    {"CHARGELEFT_SWEEP_DAILY_AD", "CP"},
    {"CHARGELEFT_SWEEP_DAILY_GEM", "CC"},
    {"element_fire", "AA"},
    {"element_spirit", "AB"},
    {"element_air", "AC"},
    {"element_ice", "AG"},
    {"element_light", "AE"},
    {"element_nature", "AF"},
    {"magicscroll", "AH"},
    {"box_element", "BB"},
    {"box_magicscroll", "BX"},
    {"box_element_large", "BZ"},
    {"currency_event_1", "EA"},
    {"currency_event_2", "EB"},
    {"currency_event_3", "ED"},
    {"currency_event_4", "EF"},
    {"xx", "XX"},
}};

}  // namespace

std::string Resource_code::Get_code(std::string_view key) {
    for (const auto& [known, code] : codes) {
        if (known == key) return std::string(code);
    }
    return "";
}

std::string Resource_code::Get_resource_key(std::string_view code) {
    for (const auto& [key, known] : codes) {
        if (known == code) return std::string(key);
    }
    return "";
}

std::vector<std::string> Resource_code::Get_valuesAll() {
    std::vector<std::string> all;
    for (const auto& entry : codes) all.emplace_back(entry.second);
    return all;
}

std::vector<std::string> Resource_code::Get_keysAll() {
    std::vector<std::string> all;
    for (const auto& entry : codes) all.emplace_back(entry.first);
    return all;
}

}  // namespace orvanthal
