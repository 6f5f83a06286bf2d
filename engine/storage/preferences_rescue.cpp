// The layout is that of https://sqlite.org/fileformat.html, for a table without rowids on pages of the usual size.
#include "engine/storage/preferences_rescue.h"

#include <cstdint>
#include <map>
#include <stdexcept>
#include <utility>

namespace engine {
namespace {

constexpr std::size_t kPageSize = 4096;
constexpr char kInnerPage = 2;
constexpr char kLeafPage = 10;

// By their numbers, which start at 1.
using Pages = std::map<std::uint64_t, std::string_view>;

// Whatever makes no sense here ends as std::out_of_range.
class Reader {
 public:
  explicit Reader(std::string_view bytes) : rest(bytes) {}

  std::string_view Take(std::uint64_t count) {
    if (count > rest.size()) throw std::out_of_range("cut short");
    return std::exchange(rest, rest.substr(count)).substr(0, count);
  }

  std::uint64_t Number(std::size_t bytes) {
    std::uint64_t number = 0;
    for (const unsigned char byte : Take(bytes)) number = number << 8 | byte;
    return number;
  }

  // Seven bits a byte, for as long as the eighth is set.
  std::uint64_t VariableNumber() {
    for (std::uint64_t number = 0;;) {
      const std::uint64_t byte = Number(1);
      number = number << 7 | (byte & 0x7f);
      if (byte < 0x80) return number;
    }
  }

 private:
  std::string_view rest;
};

// The number of saves, in the header that opens the first page. A damaged header has none.
std::uint64_t SavesIn(const Pages& pages) {
  const auto first = pages.find(1);
  if (first == pages.end() || !first->second.starts_with("SQLite format 3")) return 0;
  return Reader(first->second.substr(68)).Number(4);
}

// The log has other copies of pages. Only those of finished transactions count.
Pages ReadLog(std::string_view log) {
  constexpr std::size_t kHeader = 32;
  constexpr std::size_t kFrame = 24 + kPageSize;
  Pages pages;
  Pages unfinished;
  for (std::size_t at = kHeader; at + kFrame <= log.size(); at += kFrame) {
    Reader frame(log.substr(at, kFrame));
    const std::uint64_t number = frame.Number(4);
    const bool finishes = frame.Number(4) != 0;
    const bool isLeftFromAnEarlierLog = frame.Take(8) != log.substr(16, 8);
    if (isLeftFromAnEarlierLog) break;
    frame.Take(8);  // The checksum.
    unfinished[number] = frame.Take(kPageSize);
    if (!finishes) continue;
    for (const auto& [changed, page] : std::exchange(unfinished, {})) pages[changed] = page;
  }
  return pages;
}

// A long record goes on in a chain of other pages.
std::string ReadRecord(Reader cell, const Pages& pages) {
  constexpr std::size_t kMostInCell = (kPageSize - 12) * 64 / 255 - 23;
  constexpr std::size_t kLeastInCell = (kPageSize - 12) * 32 / 255 - 23;
  constexpr std::size_t kInChainedPage = kPageSize - 4;

  const std::uint64_t size = cell.VariableNumber();
  if (size <= kMostInCell) return std::string(cell.Take(size));
  if (size > pages.size() * kPageSize) throw std::out_of_range("longer than the file");

  const std::size_t surplus = kLeastInCell + (size - kLeastInCell) % kInChainedPage;
  std::string record(cell.Take(surplus <= kMostInCell ? surplus : kLeastInCell));
  for (std::uint64_t next = cell.Number(4); record.size() < size;) {
    Reader page(pages.at(next));
    next = page.Number(4);
    record += page.Take(std::min<std::uint64_t>(size - record.size(), kInChainedPage));
  }
  return record;
}

PreferencesFile::Value ReadColumn(Reader& record, std::uint64_t kind) {
  if (kind >= 12) return std::string(record.Take((kind - 12) / 2));
  if (kind == 8 || kind == 9) return static_cast<int>(kind - 8);
  if (kind < 1 || kind > 4) throw std::out_of_range("neither text nor int");
  const auto unusedBits = 32 - 8 * kind;
  return static_cast<std::int32_t>(record.Number(kind) << unusedBits) >> unusedBits;
}

void ReadRow(std::string_view bytes, PreferencesFile::Rows& rows) {
  Reader record(bytes);
  record.VariableNumber();  // The size of these three numbers.
  const std::uint64_t keyKind = record.VariableNumber();
  const std::uint64_t valueKind = record.VariableNumber();
  const PreferencesFile::Value key = ReadColumn(record, keyKind);
  if (const auto* text = std::get_if<std::string>(&key)) rows.emplace_back(*text, ReadColumn(record, valueKind));
}

void ReadPage(std::string_view page, const Pages& pages, PreferencesFile::Rows& rows) {
  if (page[0] != kInnerPage && page[0] != kLeafPage) return;
  const std::size_t childLink = page[0] == kInnerPage ? 4 : 0;
  const std::uint64_t cells = Reader(page.substr(3)).Number(2);
  Reader places(page.substr(8 + childLink));
  for (std::uint64_t cell = 0; cell < cells; ++cell) {
    try {
      ReadRow(ReadRecord(Reader(page.substr(places.Number(2) + childLink)), pages), rows);
    } catch (const std::out_of_range&) {
      continue;  // This row is lost, the next may be whole.
    }
  }
}

}  // namespace

PreferencesFile::Rows RescuePreferences(std::string_view file, std::string_view log) {
  Pages pages;
  for (std::size_t at = 0; at + kPageSize <= file.size(); at += kPageSize) {
    pages[at / kPageSize + 1] = file.substr(at, kPageSize);
  }
  Pages fromLog = ReadLog(log);
  const bool isLogOlder = fromLog.contains(1) && SavesIn(fromLog) < SavesIn(pages);
  if (!isLogOlder) {
    fromLog.merge(pages);
    pages = std::move(fromLog);
  }

  PreferencesFile::Rows rows;
  for (const auto& [number, page] : pages) ReadPage(page, pages, rows);
  return rows;
}

}  // namespace engine
