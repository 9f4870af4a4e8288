#include "app/tool/MonthNames.h"

#include <array>

namespace orvanthal {
namespace {

struct Months {
    std::string_view language;
    std::array<std::string_view, 12> names;
};

constexpr Months english{"en",
                         {"January", "February", "March", "April", "May", "June", "July", "August",
                          "September", "October", "November", "December"}};

constexpr Months others[] = {{"de",
                              {"Januar", "Februar", "März", "April", "Mai", "Juni", "Juli", "August",
                               "September", "Oktober", "November", "Dezember"}},
                             {"fr",
                              {"janvier", "février", "mars", "avril", "mai", "juin", "juillet", "août",
                               "septembre", "octobre", "novembre", "décembre"}},
                             {"ru",
                              {"января", "февраля", "марта", "апреля", "мая", "июня", "июля", "августа",
                               "сентября", "октября", "ноября", "декабря"}},
                             {"id",
                              {"Januari", "Februari", "Maret", "April", "Mei", "Juni", "Juli", "Agustus",
                               "September", "Oktober", "November", "Desember"}},
                             {"es",
                              {"enero", "febrero", "marzo", "abril", "mayo", "junio", "julio", "agosto",
                               "septiembre", "octubre", "noviembre", "diciembre"}},
                             {"pt",
                              {"janeiro", "fevereiro", "março", "abril", "maio", "junho", "julho", "agosto",
                               "setembro", "outubro", "novembro", "dezembro"}},
                             {"vn",
                              {"tháng 1", "tháng 2", "tháng 3", "tháng 4", "tháng 5", "tháng 6", "tháng 7",
                               "tháng 8", "tháng 9", "tháng 10", "tháng 11", "tháng 12"}},
                             {"th",
                              {"มกราคม", "กุมภาพันธ์", "มีนาคม", "เมษายน", "พฤษภาคม", "มิถุนายน", "กรกฎาคม",
                               "สิงหาคม", "กันยายน", "ตุลาคม", "พฤศจิกายน", "ธันวาคม"}}};

}  // namespace

std::string_view MonthNames::Get(std::string_view language, int month) {
    const auto index = static_cast<size_t>(month - 1);
    for (const Months& months : others) {
        if (months.language == language) return months.names.at(index);
    }
    return english.names.at(index);
}

}  // namespace orvanthal
