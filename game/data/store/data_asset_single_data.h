// A table of one row, such as the settings of a feature. It is declared like a DataAsset.
#pragma once

#include <utility>

#include "game/data/store/remote_data_asset.h"

namespace Zorv::Data {

// It reads a remote row whenever its key has one: enableRemoteUpdates only decides whether it tells of changes.
template <class T>
class DataAssetSingleData : public RemoteDataAsset<T> {
 public:
  // A table without a row is an error.
  virtual const T& Data() const { return Present(DataOrNull()); }
  const T* DataOrNull() const { return this->RemoteOrCoded(); }
  const T& OriginalData() const { return Present(this->Coded()); }
  // A remote row stays in effect.
  virtual void SetData(T row) { this->SetCoded(std::make_shared<T>(std::move(row))); }
  void ResetData() override { this->SetCoded(nullptr); }

  // A remote row that breaks the table's rules counts as none.
  bool HasDownloadedRemoteData() const override {
    if (!RemoteDataAsset<T>::HasDownloadedRemoteData()) return false;
    if (const T* row = this->RemoteData(); std::exchange(checkedRow, row) != row) isSound = row && KeepsRules(*row);
    return isSound;
  }

  const engine::Type& GetDataType() const override { return engine::TypeFor<T>(); }
  std::string GetDataAsJson() const override {
    return DataOrNull() ? Serialization::Serializer::Serialize(Data()) : "";
  }
  std::vector<engine::Any> GetData() const override {
    return {DataOrNull() ? engine::Any::Viewing(Data()) : engine::Any()};
  }

  // Takes the first row of the list.
  bool TryCreateDataFromJson(std::string_view json, std::string& errorMessage) override {
    errorMessage.clear();
    try {
      auto rows = Serialization::Serializer::Deserialize<std::vector<T>>(json);
      this->SetCoded(std::make_shared<T>(std::move(engine::First(rows))));
      return true;
    } catch (const std::exception& error) {
      errorMessage = error.what();
      return false;
    }
  }

 protected:
  // The rules of the row. Whatever it throws is a flaw: see data_rules.h.
  virtual void CheckRow(const T&) const {}

 private:
  void CheckTable() const final { CheckRow(OriginalData()); }

  void DetectedRemoteValueChange() final {
    this->OnPostDataDownloadedAndProcessed();
    this->StaticDetectedRemoteDataChangeAction().Raise(this);
    this->DetectedRemoteDataChangeAction.Raise();
  }

  bool KeepsRules(const T& remoteRow) const {
    try {
      CheckRow(remoteRow);
      return true;
    } catch (const std::exception& error) {
      this->LogImportError("The remote row of " + this->Name() + " isn't used: " + error.what());
      return false;
    }
  }

  const T& Present(const T* row) const {
    if (!row) throw engine::Error("The table " + this->Name() + " has no row.");
    return *row;
  }

  mutable const T* checkedRow = nullptr;  // The latest remote one.
  mutable bool isSound = false;
};

}  // namespace Zorv::Data
