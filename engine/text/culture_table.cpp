// The cultures that we support, and with them the currencies whose prices we can write.
#include "engine/text/culture.h"

namespace engine {
namespace {

// In UTF-8 this blank takes two bytes, so it is a text like the other separators and not a single
// char. It keeps a grouped number in one piece at the end of a line. People may type another blank
// between the groups, which WithOwnBlanks turns into this one before WithoutGroups splits them.
constexpr std::string_view kNoBreakSpace = "\u00A0";

// Kept apart from kCultures, so All() doesn't list it. FormatInvariant writes with it, which gives
// stored text the same decimal point whatever culture the player has: 1234.5 stays "1234.5" where
// de-DE writes "1234,5".
constexpr Culture kInvariant = {"", "Invariant Language", ".", ",", "n %", {"", "¤", "$n", 2}};

// The first row is the default. Name, native name, decimal and group separator, percent pattern, currency.
constexpr Culture kCultures[] = {
    {"en-US", "English", ".", ",", "n%", {"USD", "$", "$n", 2}},
    {"en-GB", "English", ".", ",", "n%", {"GBP", "£", "$n", 2}},
    {"en-CA", "English", ".", ",", "n%", {"CAD", "$", "$n", 2}},
    {"en-AU", "English", ".", ",", "n%", {"AUD", "$", "$n", 2}},
    {"en-NZ", "English", ".", ",", "n%", {"NZD", "$", "$n", 2}},
    {"en-SG", "English", ".", ",", "n%", {"SGD", "$", "$n", 2}},
    {"en-IN", "English", ".", ",", "n%", {"INR", "₹", "$n", 2}, 2},
    {"en-NG", "English", ".", ",", "n%", {"NGN", "₦", "$n", 2}},
    {"en-PH", "English", ".", ",", "n%", {"PHP", "₱", "$n", 2}},
    {"en-PK", "English", ".", ",", "n%", {"PKR", "Rs", "$ n", 0}},
    {"en-ZA", "English", ",", kNoBreakSpace, "n%", {"ZAR", "R", "$n", 2}},
    {"de-DE", "Deutsch", ",", ".", "n %", {"EUR", "€", "n $", 2}},
    {"de-CH", "Deutsch", ".", "’", "n%", {"CHF", "CHF", "$ n", 2}},
    {"fr-FR", "français", ",", kNoBreakSpace, "n %", {"EUR", "€", "n $", 2}},
    {"fr-CA", "français", ",", kNoBreakSpace, "n %", {"CAD", "$", "n $", 2}},
    {"es-ES", "español", ",", ".", "n %", {"EUR", "€", "n $", 2}},
    {"es-MX", "español", ".", ",", "n%", {"MXN", "$", "$n", 2}},
    {"es-AR", "español", ",", ".", "n %", {"ARS", "$", "$ n", 2}},
    {"es-CL", "español", ",", ".", "n %", {"CLP", "$", "$n", 0}},
    {"es-CO", "español", ",", ".", "n %", {"COP", "$", "$ n", 2}},
    {"es-PE", "español", ".", ",", "n %", {"PEN", "S/", "$ n", 2}},
    {"pt-BR", "português", ",", ".", "n%", {"BRL", "R$", "$ n", 2}},
    {"pt-PT", "português", ",", kNoBreakSpace, "n%", {"EUR", "€", "n $", 2}},
    {"it-IT", "italiano", ",", ".", "n%", {"EUR", "€", "n $", 2}},
    {"nl-NL", "Nederlands", ",", ".", "n%", {"EUR", "€", "$ n", 2}},
    {"sv-SE", "svenska", ",", kNoBreakSpace, "n %", {"SEK", "kr", "n $", 2}},
    {"nb-NO", "norsk bokmål", ",", kNoBreakSpace, "n %", {"NOK", "kr", "$ n", 2}},
    {"da-DK", "dansk", ",", ".", "n %", {"DKK", "kr.", "n $", 2}},
    {"fi-FI", "suomi", ",", kNoBreakSpace, "n %", {"EUR", "€", "n $", 2}},
    {"pl-PL", "polski", ",", kNoBreakSpace, "n%", {"PLN", "zł", "n $", 2}},
    {"cs-CZ", "čeština", ",", kNoBreakSpace, "n %", {"CZK", "Kč", "n $", 2}},
    {"hu-HU", "magyar", ",", kNoBreakSpace, "n%", {"HUF", "Ft", "n $", 2}},
    {"ro-RO", "română", ",", ".", "n %", {"RON", "RON", "n $", 2}},
    {"el-GR", "Ελληνικά", ",", ".", "n%", {"EUR", "€", "n $", 2}},
    {"ru-RU", "русский", ",", kNoBreakSpace, "n %", {"RUB", "₽", "n $", 2}},
    {"uk-UA", "українська", ",", kNoBreakSpace, "n%", {"UAH", "₴", "n $", 2}},
    {"tr-TR", "Türkçe", ",", ".", "%n", {"TRY", "₺", "$n", 2}},
    {"hi-IN", "हिन्दी", ".", ",", "n%", {"INR", "₹", "$n", 2}, 2},
    {"th-TH", "ไทย", ".", ",", "n%", {"THB", "฿", "$n", 2}},
    {"vi-VN", "Tiếng Việt", ",", ".", "n%", {"VND", "₫", "n $", 0}},
    {"id-ID", "Indonesia", ",", ".", "n%", {"IDR", "Rp", "$n", 0}},
    {"ms-MY", "Melayu", ".", ",", "n%", {"MYR", "RM", "$n", 2}},
    {"ja-JP", "日本語", ".", ",", "n%", {"JPY", "¥", "$n", 0}},
    {"ko-KR", "한국어", ".", ",", "n%", {"KRW", "₩", "$n", 0}},
    {"zh-CN", "中文", ".", ",", "n%", {"CNY", "¥", "$n", 2}},
    {"zh-TW", "中文", ".", ",", "n%", {"TWD", "NT$", "$n", 2}},
    {"zh-HK", "中文", ".", ",", "n%", {"HKD", "HK$", "$n", 2}},
};

}  // namespace

// The constant lives as long as the program, so callers may keep the reference.
const Culture& Culture::Invariant() { return kInvariant; }
// The rows come in table order, which counts where several share a language or a currency: a
// search from the front meets de-DE before de-CH, and finds EUR first at de-DE. The number that
// closes a currency is its count of decimals, 2 for USD but 0 for JPY. The extra 2 at the end of
// en-IN and hi-IN is the size of the groups above the last three digits, so 12345678 becomes
// 1,23,45,678 there.
std::span<const Culture> Culture::All() { return kCultures; }

}  // namespace engine
