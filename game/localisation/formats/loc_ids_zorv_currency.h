// The keys of the suffixes of short amounts, one for each power of a thousand.
#pragma once

#include <array>
#include <string_view>

namespace Zorv::Helper::LocIdsZorvCurrency {

// Names the localization keys of the currency suffixes and gathers them in one array, AllValues.
// The large-number formatter uses the array's position as the number of divisions by a thousand,
// so the order of that array decides which suffix an amount gets. The array's size matters too:
// the formatter passes it to CurrencyHelper::DivideIntoThousands as a limit and sizes its
// NonLocalizedSuffix table by it. This first key stands at position 0, and its text is fetched and
// appended even for amounts that were not divided.
inline constexpr std::string_view CurrencyDenoteStd = "currency_denote_std";
// Position 1, the first with a real division: 1,500 has the quotient 1.5 and takes this suffix,
// "k" in the table of plain suffixes.
inline constexpr std::string_view CurrencyDenoteThousand = "currency_denote_thousand";
inline constexpr std::string_view CurrencyDenoteMillion = "currency_denote_million";
inline constexpr std::string_view CurrencyDenoteBillion = "currency_denote_billion";
inline constexpr std::string_view CurrencyDenoteTrillion = "currency_denote_trillion";
// The numbered keys start at position 5, so the number in a key is its position minus 4. This one
// stands for a thousand to the fifth power, 10^15, and pairs with "A" in NonLocalizedSuffix.
inline constexpr std::string_view CurrencyDenoteGeneric01 = "currency_denote_generic_01";
inline constexpr std::string_view CurrencyDenoteGeneric02 = "currency_denote_generic_02";
inline constexpr std::string_view CurrencyDenoteGeneric03 = "currency_denote_generic_03";
inline constexpr std::string_view CurrencyDenoteGeneric04 = "currency_denote_generic_04";
inline constexpr std::string_view CurrencyDenoteGeneric05 = "currency_denote_generic_05";
inline constexpr std::string_view CurrencyDenoteGeneric06 = "currency_denote_generic_06";
inline constexpr std::string_view CurrencyDenoteGeneric07 = "currency_denote_generic_07";
inline constexpr std::string_view CurrencyDenoteGeneric08 = "currency_denote_generic_08";
inline constexpr std::string_view CurrencyDenoteGeneric09 = "currency_denote_generic_09";
inline constexpr std::string_view CurrencyDenoteGeneric10 = "currency_denote_generic_10";
inline constexpr std::string_view CurrencyDenoteGeneric11 = "currency_denote_generic_11";
inline constexpr std::string_view CurrencyDenoteGeneric12 = "currency_denote_generic_12";
inline constexpr std::string_view CurrencyDenoteGeneric13 = "currency_denote_generic_13";
inline constexpr std::string_view CurrencyDenoteGeneric14 = "currency_denote_generic_14";
inline constexpr std::string_view CurrencyDenoteGeneric15 = "currency_denote_generic_15";
inline constexpr std::string_view CurrencyDenoteGeneric16 = "currency_denote_generic_16";
inline constexpr std::string_view CurrencyDenoteGeneric17 = "currency_denote_generic_17";
inline constexpr std::string_view CurrencyDenoteGeneric18 = "currency_denote_generic_18";
inline constexpr std::string_view CurrencyDenoteGeneric19 = "currency_denote_generic_19";
inline constexpr std::string_view CurrencyDenoteGeneric20 = "currency_denote_generic_20";
inline constexpr std::string_view CurrencyDenoteGeneric21 = "currency_denote_generic_21";
inline constexpr std::string_view CurrencyDenoteGeneric22 = "currency_denote_generic_22";
inline constexpr std::string_view CurrencyDenoteGeneric23 = "currency_denote_generic_23";
inline constexpr std::string_view CurrencyDenoteGeneric24 = "currency_denote_generic_24";
inline constexpr std::string_view CurrencyDenoteGeneric25 = "currency_denote_generic_25";
// Position 30, paired with "Z", the last of the single letters in NonLocalizedSuffix.
inline constexpr std::string_view CurrencyDenoteGeneric26 = "currency_denote_generic_26";
// Position 31, where NonLocalizedSuffix goes over to doubled letters with "AA".
inline constexpr std::string_view CurrencyDenoteGeneric27 = "currency_denote_generic_27";
inline constexpr std::string_view CurrencyDenoteGeneric28 = "currency_denote_generic_28";
inline constexpr std::string_view CurrencyDenoteGeneric29 = "currency_denote_generic_29";
inline constexpr std::string_view CurrencyDenoteGeneric30 = "currency_denote_generic_30";
inline constexpr std::string_view CurrencyDenoteGeneric31 = "currency_denote_generic_31";
inline constexpr std::string_view CurrencyDenoteGeneric32 = "currency_denote_generic_32";
inline constexpr std::string_view CurrencyDenoteGeneric33 = "currency_denote_generic_33";
inline constexpr std::string_view CurrencyDenoteGeneric34 = "currency_denote_generic_34";
inline constexpr std::string_view CurrencyDenoteGeneric35 = "currency_denote_generic_35";
inline constexpr std::string_view CurrencyDenoteGeneric36 = "currency_denote_generic_36";
inline constexpr std::string_view CurrencyDenoteGeneric37 = "currency_denote_generic_37";
inline constexpr std::string_view CurrencyDenoteGeneric38 = "currency_denote_generic_38";
inline constexpr std::string_view CurrencyDenoteGeneric39 = "currency_denote_generic_39";
// Position 44, the last one: 10^132, paired with "NN". A further key needs an entry in AllValues
// as well, since the formatter reads the array and not the single constants.
inline constexpr std::string_view CurrencyDenoteGeneric40 = "currency_denote_generic_40";

// The compiler counts the entries, 5 named and 40 numbered, which makes 45. An entry put in the
// middle would move the suffix of every larger amount up by one power, so new ones belong at the
// end. NonLocalizedSuffix takes its size from here: with an entry more here and none there, its
// last element would be an empty text without any compile error, while an entry fewer here would
// no longer compile.
inline constexpr std::array AllValues{
    CurrencyDenoteStd,       CurrencyDenoteThousand,  CurrencyDenoteMillion,   CurrencyDenoteBillion,
    CurrencyDenoteTrillion,  CurrencyDenoteGeneric01, CurrencyDenoteGeneric02, CurrencyDenoteGeneric03,
    CurrencyDenoteGeneric04, CurrencyDenoteGeneric05, CurrencyDenoteGeneric06, CurrencyDenoteGeneric07,
    CurrencyDenoteGeneric08, CurrencyDenoteGeneric09, CurrencyDenoteGeneric10, CurrencyDenoteGeneric11,
    CurrencyDenoteGeneric12, CurrencyDenoteGeneric13, CurrencyDenoteGeneric14, CurrencyDenoteGeneric15,
    CurrencyDenoteGeneric16, CurrencyDenoteGeneric17, CurrencyDenoteGeneric18, CurrencyDenoteGeneric19,
    CurrencyDenoteGeneric20, CurrencyDenoteGeneric21, CurrencyDenoteGeneric22, CurrencyDenoteGeneric23,
    CurrencyDenoteGeneric24, CurrencyDenoteGeneric25, CurrencyDenoteGeneric26, CurrencyDenoteGeneric27,
    CurrencyDenoteGeneric28, CurrencyDenoteGeneric29, CurrencyDenoteGeneric30, CurrencyDenoteGeneric31,
    CurrencyDenoteGeneric32, CurrencyDenoteGeneric33, CurrencyDenoteGeneric34, CurrencyDenoteGeneric35,
    CurrencyDenoteGeneric36, CurrencyDenoteGeneric37, CurrencyDenoteGeneric38, CurrencyDenoteGeneric39,
    CurrencyDenoteGeneric40};

}  // namespace Zorv::Helper::LocIdsZorvCurrency
