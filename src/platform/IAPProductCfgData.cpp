/*
 * Turns the rows of the product table into objects and finds them by store id or by kind. Load
 * sends each row through ReadProduct, which picks the class, fills the common fields and leaves
 * the rest to ReadRewards and ReadKind; AddIAP then puts the result into _allIAP. The lists by
 * kind refer to the same objects, so a new price text shows in both. Store ids come from
 * ProductIdCfgData, and the region decides the currency of the first price text.
 */
#include "platform/IAPProductCfgData.h"

#include "config/CfgDataCollection.h"
#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"
#include "config/economy/ProductIdCfgData.h"
#include "core/content/GameConfig.h"
#include "core/data/Find.h"
#include "core/time/TimeFormatter.h"
#include "engine/type/FindItem.h"

using namespace IAP;

// Gives the makers one common return type, so that they fit into one table.
template <class T>
static Ref<IAPProduct> Make() {
  return New<T>();
}
/// None for a kind that has no products.
static Ref<IAPProduct> CreateIAPProduct(IAPType type) {
  // The kind's number is the index: Token = 7 picks the eighth maker, and None = 8 lies past the
  // end. A new kind needs its maker at the matching place.
  constexpr Ref<IAPProduct> (*kMakers[])() = {
      // in the order of the kinds
      Make<IAPProduct_Diamond>,     Make<IAPProduct_NoviceOffer>,  Make<IAPProduct_DailyOffer>,
      Make<IAPProduct_MonthlyCard>, Make<IAPProduct_WeekendOffer>, Make<IAPProduct_HolidayOffer>,
      Make<IAPProduct_TeamOffer>,   Make<IAPProduct_Token>,
  };
  const auto make = FindItem(kMakers, type);
  if (!make) return nullptr;
  const auto product = (*make)();
  product->IAPType = type;
  return product;
}

// Writes only the text; both amounts stay as they were read.
static void FormatProductPrice(IAPProduct& product, bool toRMB) {
  product.price = toRMB ? "￥" + Value(product.price_CNY).Text() : "$" + Value(product.price_USD).Text();
}

static std::vector<IAPRes> ReadRewards(const Value& row) {
  std::vector<IAPRes> rewards;
  // The order here, not that in the row, sets the order of the rewards: diamond 60 with rwd
  // "FJ_101:1" gives {diamond, 60}, then {FJ_101, 1}.
  for (const char* key : {"diamond", "gold", "token"}) {
    if (row.Entries().Has(key)) rewards.push_back({key, DataUtil::Parse<int>(row[key].Text())});
  }
  for (const char* key : {"rwd", "extraRwd"}) {  // "FJ_101:1"
    if (!row.Entries().Has(key)) continue;
    const auto parts = DataUtil::ParseStringList(row[key].Text(), ':');
    rewards.push_back({parts.at(0), DataUtil::Parse<int>(parts.at(1))});
  }
  return rewards;
}

/// What only some kinds have.
static void ReadKind(const Value& row, const Ref<IAPProduct>& product) {
  // For a monthly card "30_50" sets dayAmt to 30 and dayVal to 50; without the key both stay 0.
  const auto pair = [&](const char* key, int& first, int& second) {  // "30_50"
    if (!row.Entries().Has(key)) return;
    const auto numbers = DataUtil::ParseIntList(row[key].Text(), '_');
    first = numbers.at(0);
    second = numbers.at(1);
  };
  if (const auto card = product.As<IAPProduct_MonthlyCard>()) pair("monthly", card->dayAmt, card->dayVal);
  if (const auto offer = product.As<IAPProduct_TeamOffer>()) pair("teamOffer", offer->redPackAmt, offer->redPackVal);
  const auto first = product.As<IAPProduct_FirstReward>();
  // The row needs firstTime only when it has firstRwd; otherwise both fields stay 0.
  if (first && row.Entries().Has("firstRwd")) {
    first->firstRwdAmt = DataUtil::Parse<int>(row["firstRwd"].Text());
    first->resetDate = Tarn::TimeFormatter::DateTimeStrToSeconds(CfgFields(row).Need("firstTime").Text());
  }
}

static Ref<IAPProduct> ReadProduct(const Value& row) {
  const CfgFields fields(row);
  // The kind is read first, since it decides which class the other fields go into.
  const auto product = CreateIAPProduct(DataUtil::Parse<IAPType>(fields.Need("iapType").Text()));
  if (!product) return nullptr;
  product->primaryKey = fields.Need("primaryKey").Text();
  product->productId = CfgDataCollection::Get<ProductIdCfgData>()->FindProductID(product->primaryKey);
  product->index = DataUtil::Parse<int>(fields.Need("index").Text());
  fields.Read("scale", product->scale).Read("price_CN", product->price_CNY).Read("price_EN", product->price_USD);
  // Has to follow the reading of the amounts, from which it makes the text.
  FormatProductPrice(*product, GameFramework::GameConfig::Region() == GameFramework::ServerRegion::China);
  product->ResList = ReadRewards(row);
  ReadKind(row, product);
  return product;
}

void IAPProductCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  _allIAP.clear();
  rows.EachGood<std::string>([&](const std::string&, const Value& row) {
    if (const auto product = ReadProduct(row)) AddIAP(product);
  });
  for (const auto& product : _allIAP) _typedProducts[product->IAPType].push_back(product);
}

/// A later one of the same name takes the place of the earlier one.
void IAPProductCfgData::AddIAP(const Ref<IAPProduct>& iapProduct) {
  for (auto& known : _allIAP) {
    // The newcomer takes over the old position: ids A, B, A end as the second A, then B.
    if (known->productId == iapProduct->productId) return void(known = iapProduct);
  }
  _allIAP.push_back(iapProduct);
}

const IAPProductCfgData::Products& IAPProductCfgData::Take(IAPType iapType) const {
  return Find(_typedProducts, iapType);
}

Ref<IAPProduct> IAPProductCfgData::Take(const std::string& productId) const {
  return FindRow(_allIAP, &IAPProduct::productId, productId);
}

void IAPProductCfgData::UpdateProductPrice(const std::string& productId, const std::string& price) {
  const auto product = Take(productId);
  if (!product) return Log::Error(productId + " does not exist");
  product->price = price;
}
void IAPProductCfgData::UpdateProductPriceCN() {
  // This also replaces texts that UpdateProductPrice has set.
  for (const auto& product : _allIAP) FormatProductPrice(*product, true);
}
