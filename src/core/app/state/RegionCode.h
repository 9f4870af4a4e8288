#pragma once

#include <string_view>

namespace orvanthal {

// clang-format off
// Countries by their two-letter codes. The numbers are stored: new ones go to the end.
enum class RegionCode {
    Unknown = 0,
    AE, AF, AL, AM, AR, AT, AU, AZ, BA, BD, BE, BG, BH, BN, BO, BR, BW, BY, BZ, CA, CD, CH, CI, CL,
    CM, CN, CO, CR, CU, CZ, DE, DK, DO, DZ, EC, EE, EG, ER, ES, ET, FI, FO, FR, GB, GE, GL, GR, GT,
    HK, HN, HR, HT, HU, ID, IE, IL, IN, IQ, IR, IS, IT, JM, JO, JP, KE, KG, KH, KR, KW, KZ, LA, LB,
    LI, LK, LT, LU, LV, LY, MA, MC, MD, ME, MK, ML, MM, MN, MO, MT, MX, MY, NG, NI, NL, NO, NP, NZ,
    OM, PA, PE, PH, PK, PL, PR, PT, PY, QA, RE, RO, RS, RU, RW, SA, SE, SG, SI, SK, SN, SO, SV, SY,
    TH, TJ, TM, TN, TR, TT, TW, UA, US, UY, UZ, VE, VN, YE, ZA, ZW
};
// clang-format on

// The names of the codes from 1 on, three letters apart.
inline constexpr std::string_view regionCodeNames =
    "AE AF AL AM AR AT AU AZ BA BD BE BG BH BN BO BR BW BY BZ CA CD CH CI CL CM CN CO CR CU CZ DE DK DO "
    "DZ EC EE EG ER ES ET FI FO FR GB GE GL GR GT HK HN HR HT HU ID IE IL IN IQ IR IS IT JM JO JP KE KG "
    "KH KR KW KZ LA LB LI LK LT LU LV LY MA MC MD ME MK ML MM MN MO MT MX MY NG NI NL NO NP NZ OM PA PE "
    "PH PK PL PR PT PY QA RE RO RS RU RW SA SE SG SI SK SN SO SV SY TH TJ TM TN TR TT TW UA US UY UZ VE "
    "VN YE ZA ZW ";

}  // namespace orvanthal
