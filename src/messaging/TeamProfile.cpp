/*
 * Takes in the data of a team and answers questions about it. `LoadProfile` finds the team in a
 * reply and `LoadTeam` merges it, unless its serial shows that it is no newer than what is here.
 * Plain fields are kept when the data doesn't name them, while the lists of members, requests and
 * gifts are rebuilt whole when they come. The questions only look things up in these lists, so
 * their answers are as fresh as the last load.
 */
#include "messaging/TeamProfile.h"

#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "core/math/Sort.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"
#include "messaging/TeamEtcProfile.h"
#include "server/player/JsonProfile.h"
#include "server/player/UserProfile.h"
#include "text/InputFilter.h"
#include "ui/marks/MarkManager.h"

constexpr int kLongestDescription = 200;

/// An object in a text, or in the data itself.
static Value ReadObject(const Value& text) { return text.IsDictionary() ? text : Json::Parse(text.Text()); }

static void LoadText(const Dictionary& from, const char* key, std::string& text,
                     int maxLength = InputFilter::LongestName) {
  // An absent key leaves `text` alone, but a key with an empty text replaces it.
  if (const Value* value = from.Find(key)) text = InputFilter::FromOthers(value->Text(), maxLength);
}

// ---------------------------------------------------------------- members and gifts

void TeamMember::Load(const Value& member) {
  const Dictionary& from = member.Entries();
  id = from.GetInt("id");
  LoadText(from, "UserAlias", UserAlias);
  LoadText(from, "UserAvatar", UserAvatar);
  Exp = from.GetInt("Exp", Exp);
  // The level isn't taken from the data but follows from `Exp`, so it has to be set after it.
  Level = CfgDataCollection::Get<ExpCfgData>()->GetLevel(Exp);
  TeamTitle = static_cast<TeamTitleEnum>(from.GetInt("T"));
  HonorValue = from.GetInt("HV");
  Vip = from.GetLong("Vip");
  // The extras may come as a nested object or as JSON within a text, and `ReadObject` takes both.
  const Value extras = ReadObject(from["TeamEtc"]);
  JoinTeamTime = extras.Entries().GetLong("jt");
  FleetPlaneId = extras.Entries().GetInt("fp");
  FleetCoatId = extras.Entries().GetInt("fc");
  // The ids may be missing or unknown to this client's tables. After this they name a plane and a
  // coat that suits it.
  TeamEtcProfile::RepairFleetPlane(FleetPlaneId, FleetCoatId);
}

std::string TeamMember::ToString() const {
  return Format(
      "[TeamMember: id={0}, UserAlias={1}, UserAvatar={2}, Exp={3}, Level={4}, HonorValue={5}, TeamTitle={6}, Vip={7}, "
      "JoinTeamTime={8}, FleetPlaneId={9}, FleetCoatId={10}]",
      id, UserAlias, UserAvatar, Exp, Level, HonorValue, TeamTitle, Vip, JoinTeamTime, FleetPlaneId, FleetCoatId);
}

Ref<TeamGift> TeamGift::Load(const Value& from) {
  // Reads through the value's text, so 5 and "5" count the same. A missing or unreadable number
  // throws, which ends the loading of this gift.
  const auto number = [&]<class T = int>(const char* key) {
    const auto read = ParseNumber<T>(from[key].Text());
    if (!read) throw FormatError(std::string("A gift of the team has no \"") + key + "\".");
    return *read;
  };
  const auto text = [&](const char* key) {
    // Only a missing value is refused here. An empty text passes.
    if (from[key].IsNone()) throw FormatError(std::string("A gift of the team has no \"") + key + "\".");
    return from[key].Text();
  };
  try {
    const auto gift = New<TeamGift>();
    gift->id = number("id");
    gift->TycoonId = number("TId");
    gift->TycoonAilas = InputFilter::FromOthers(text("TA"));
    gift->IsVip = number("V") == 1;
    gift->Quantity = number("Q");
    gift->LeftCount = number("LC");
    // The type can't be deduced from the arguments of the lambda, and `number<int64_t>(...)` isn't
    // possible for one, so its call operator is named.
    gift->Time = number.operator()<int64_t>("T");
    const Value takers = Json::Parse(text("RI"));
    for (const Value& taker : takers.Items()) gift->ReceiveInfo.push_back(taker.To(0));
    return gift;
  } catch (const std::exception& error) {
    // The failure stays with this gift: `LoadGifts` skips the null and goes on with the next one.
    Log::Exception(error);
    return nullptr;
  }
}

// ---------------------------------------------------------------- loading

void TeamProfile::LoadProfile(const Dictionary& reply) {
  const Value& team = reply["Team"];
  // A reply that doesn't speak of the team changes nothing, not even the serial.
  if (team.Kind() == ValueKind::Dictionary) LoadTeam(team, reply.GetLong("_sn"));
}

void TeamProfile::LoadTeam(const Value& team, int64_t sn) {
  // An equal serial is refused too. With `SN` at 7, data with 6 or 7 is dropped and 8 is taken. A
  // serial of 0 or less skips the test.
  if (sn > 0 && SN >= sn) return Log::Info(Format("下发的战队数据SN({0})比本地的SN{1}小,忽略", sn, SN));
  // Stored before the data is looked at, also when it is 0 or less. After a load with -1, the next
  // positive serial passes whatever was loaded before.
  SN = sn;
  if (!team.IsDictionary()) return;
  const Dictionary& from = team.Entries();
  id = from.GetInt("id", id);
  LoadText(from, "TN", TeamName);
  LoadText(from, "TAG", TeamTag);
  LoadText(from, "TA", TeamAvatar);
  TeamType = static_cast<TeamTypeEnum>(from.GetInt("TT", static_cast<int>(TeamType)));
  TotalHonorValue = from.GetInt("HV", TotalHonorValue);
  TeamRequire = from.GetInt("TR", TeamRequire);
  TeamCount = from.GetInt("TC", TeamCount);
  LoadText(from, "TD", TeamDesc, kLongestDescription);
  // A named list replaces the whole block list, so players it no longer mentions are free again.
  if (const Value* barred = from.Find("BL")) BlackList = ReadNumbered<int64_t>(ReadObject(*barred));
  if (const Value* requests = from.Find("PL")) LoadPendingList(ReadObject(*requests));
  // May be handed a missing value, which `LoadMembers` ignores since it isn't a list.
  LoadMembers(from["TMS"]);
  if (const Value* gifts = from.Find("TG")) LoadGifts(*gifts);
  // Unlike the fields above, the rank isn't kept: data without it sets it back to -1.
  TeamRank = from.GetInt("TRK", -1);
  if (const Value* conversation = from.Find("CID")) TeamConvId = conversation->Text();
  // Has to follow `LoadMembers`. With 12 members loaded the count is 12, whatever "TMC" says. That
  // key counts only while the list is empty, as for a team of which just the size was told.
  TeamMemberCount = TeamMembers.empty() ? from.GetInt("TMC", TeamMemberCount) : static_cast<int>(TeamMembers.size());
}

void TeamProfile::LoadPendingList(const Value& requests) {
  PendingList.clear();
  for (const auto& [player, request] : requests.Entries()) {
    const auto id = ParseNumber<int>(player.Text);
    // The player's id is the key, in the form of a text. Entries with a key that is no number, or
    // a value that is no dictionary, are passed over and the others still load.
    if (!id || request.Kind() != ValueKind::Dictionary) continue;
    const Dictionary& from = request.Entries();
    const auto pending = New<PendingData>();
    pending->id = *id;
    LoadText(from, "name", pending->name);
    LoadText(from, "avatar", pending->avatar);
    pending->time = from.GetLong("time");
    pending->medal = from.GetInt("medal");
    // What comes as "level" is kept in `exp`, so it must not be turned into a level again.
    pending->exp = from.GetInt("level");
    PendingList[*id] = pending;
  }
  // The mark depends on `PendingList`, so it is refreshed after the list is complete, and only if
  // there is a manager already.
  if (requests.IsDictionary() && UIMark::MarkManager::Exist()) {
    UIMark::MarkManager::Inst()->RefreshMark("Team", "JoinApply");
  }
}

void TeamProfile::LoadMembers(const Value& members) {
  // Without a list the known members stay. An empty list does remove them all.
  if (members.Kind() != ValueKind::List) return;
  TeamMembers.clear();
  for (const Value& from : members.Items()) {
    const auto member = New<TeamMember>();
    member->Load(from);
    // Entries without a positive id are dropped. If an id comes twice, the later entry wins.
    if (member->id > 0) TeamMembers[member->id] = member;
  }
}

void TeamProfile::LoadGifts(const Value& gifts) {
  TeamGifts.clear();
  for (const Value& from : gifts.Items()) {
    if (const auto gift = TeamGift::Load(from)) TeamGifts.push_back(gift);
  }
  Sort::QuikSort(TeamGifts, [](const auto& a, const auto& b) { return a->Time < b->Time; });
}

// ---------------------------------------------------------------- questions

Ref<TeamMember> TeamProfile::GetTeamMember(int memberId) const {
  const auto member = TeamMembers.find(memberId);
  return member == TeamMembers.end() ? nullptr : member->second;
}
int64_t TeamProfile::GetJoinTime(int memberId) const {
  const auto member = GetTeamMember(memberId);
  // Someone who isn't a member gets 2147483647 instead of a 0, which would look like the earliest
  // time of all.
  return member ? member->JoinTeamTime : std::numeric_limits<int>::max();
}
TeamTitleEnum TeamProfile::GetTeamTitle(int memberId) const {
  const auto member = GetTeamMember(memberId);
  return member ? member->TeamTitle : TeamTitleEnum::TITLE_NULL;
}
bool TeamProfile::CanEditTeam(int memberId) const {
  // Relies on the order of the enum: 3 and 4 pass, while lower ranks and the 0 of a player who
  // isn't a member don't.
  return GetTeamTitle(memberId) >= TeamTitleEnum::TITLE_DEPUTYCOMMANDER;
}
// An empty list means that the members aren't known, so the team then doesn't count as full even
// if `TeamMemberCount` has reached the limit.
bool TeamProfile::IsFull() const { return !TeamMembers.empty() && static_cast<int>(TeamMembers.size()) >= TeamCount; }

bool TeamProfile::InBlackList(int playerId) const {
  int64_t leftTime;
  return InBlackList(playerId, leftTime);
}
bool TeamProfile::InBlackList(int playerId, int64_t& leftTime) const {
  const auto end = BlackList.find(playerId);
  const auto now = static_cast<int64_t>(Tarn::TimeManager::Inst()->ServerTimestamp());
  // With an end of 1000 and a time of 940, 60 seconds are left and he is barred. At 1000 the
  // result is 0 and he is free. Entries that have run out stay in the list and give negative
  // numbers.
  leftTime = end == BlackList.end() ? 0 : end->second - now;
  return leftTime > 0;
}

int TeamProfile::GetCanReceiveTeamGiftCount() const {
  const int player = UserProfile::Inst()->id;
  return static_cast<int>(std::ranges::count_if(TeamGifts, [=](const auto& gift) {
    // A gift counts when someone else gave it, shares are left and the player hasn't had one yet.
    return gift->TycoonId != player && gift->LeftCount > 0 && std::ranges::count(gift->ReceiveInfo, player) == 0;
  }));
}

std::string TeamProfile::ToString() const {
  std::string text = "战队成员: ";
  for (const auto& [id, member] : TeamMembers) text += member->ToString();
  return text;
}
