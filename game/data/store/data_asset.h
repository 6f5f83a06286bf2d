// A table of rows.
//
//   struct DataAssetOre : Zorv::Data::DataAsset<DataOre> {};
//   static const engine::Registered<DataAssetOre> registered;      // in its .cpp
//
// A table with fields of its own has a Describe that begins with DataAsset::Describe(type).
#pragma once

#include "game/data/store/remote_data_asset.h"

namespace Zorv::Data {

// T is a described record or an enumeration.
template <class T>
class DataAsset : public RemoteDataAsset<std::vector<T>> {
 public:
  using Rows = std::vector<T>;

  // The remote rows while the table takes them and there are some to read; otherwise those of its file.
  virtual const Rows& Data() const {
    return OrNoRows(this->EnableRemoteUpdates() ? this->RemoteOrCoded() : this->Coded());
  }
  const Rows& OriginalData() const { return OrNoRows(this->Coded()); }
  // Remote rows stay in effect.
  virtual void SetData(Rows rows) { this->SetCoded(std::make_shared<Rows>(std::move(rows))); }
  void ResetData() override { SetData({}); }

  const engine::Type& GetDataType() const override { return engine::TypeFor<T>(); }
  std::string GetDataAsJson() const override { return Serialization::Serializer::Serialize(Data()); }
  std::vector<engine::Any> GetData() const override {
    std::vector<engine::Any> rows;
    for (const T& row : Data()) rows.push_back(engine::Any::Viewing(row));
    return rows;
  }

  bool TryCreateDataFromJson(std::string_view json, std::string& errorMessage) override {
    errorMessage.clear();
    try {
      this->SetCoded(std::make_shared<Rows>(Serialization::Serializer::Deserialize<Rows>(json)));
      OnCreatedDataFromJson(json);
      return true;
    } catch (const std::exception& error) {
      errorMessage = error.what();
      this->LogImportError(errorMessage);
      return false;
    }
  }

  std::vector<DataFlaw> FindFlaws() const override {
    std::vector<DataFlaw> flaws = BaseDataAsset::FindFlaws();
    for (int row = 0; row < std::ssize(OriginalData()); ++row) {
      try {
        CheckRow(OriginalData()[row]);
      } catch (const std::exception& error) {
        flaws.push_back({row, error.what()});
      }
    }
    return flaws;
  }

 protected:
  // The rules of a row. Whatever it throws is a flaw of that row: see data_rules.h.
  virtual void CheckRow(const T&) const {}
  virtual void OnCreatedDataFromJson(std::string_view) {}

 private:
  void DetectedRemoteValueChange() final {
    this->OnPostDataDownloadedAndProcessed();
    this->DetectedRemoteDataChangeAction.Raise();
    this->StaticDetectedRemoteDataChangeAction().Raise(this);
  }

  const Rows& OrNoRows(const Rows* rows) const { return rows ? *rows : noRows; }

  Rows noRows;
};

}  // namespace Zorv::Data
