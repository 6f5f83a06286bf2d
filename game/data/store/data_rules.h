// The rules that tables must keep. A table states its own in CheckRow or CheckTable:
//
//   void CheckRow(const DataOre& ore) const override {
//     Require(ore.price > 0, "an ore has a price");
//     RequireText(ore.nameLocId);
//     DataAccessor::GetData<DataAssetTool>("").GetDataForItem(ore.toolId);   // any error is a flaw
//   }
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Zorv::Data {

void Require(bool holds, std::string_view rule);
void RequireText(std::string_view locId);

// Checks every table in the folders of the data store, in a started game: "data/ores.asset: line 7: breaks the rule
// that an ore has a price".
std::vector<std::string> FindFlawsInTables();

}  // namespace Zorv::Data
