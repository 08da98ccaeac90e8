#pragma once

/// How the game server judges a call. Calls can also end with a status of web servers: see `HttpStatusCode`.
struct RPCCode {
  static constexpr int SuccessCode = 0;
  // The client's own: the reply can't be read, the player who called has left, or a script has called that may not.
  static constexpr int JsonParseError = -1;
  static constexpr int PlayerLeft = -2;
  static constexpr int NotAllowed = -3;

  // ---- the call itself
  static constexpr int InvalidRequestCode = -32600;
  static constexpr int NoRPCVersionCode = -32601;
  static constexpr int IncompatibleRPCVersionCode = -32602;
  static constexpr int NoIdCode = -32603;
  static constexpr int NoMethodCode = -32604;
  static constexpr int InvalidModelStringCode = -32606;
  static constexpr int NoSuchModelCode = -32607;
  static constexpr int MethodNotFoundCode = -32608;
  static constexpr int ArgumentDismatchCode = -32609;
  static constexpr int CannotParseJsonCode = -32700;

  // ---- who may play
  static constexpr int PlatformInCorrectCode = -44444;
  static constexpr int LoginHighVersionCode = -32009;
  static constexpr int ForbiddenCode = -40005;
  static constexpr int ForbiddenDeviceCode = -40006;
  static constexpr int UserIdZeroCode = -40099;
  static constexpr int UserNotExist = -99998;
  static constexpr int SQLExceptionCode = -99999;

  // ---- what the player owns
  static constexpr int GoldNotEnough = -50001;
  static constexpr int DiamondNotEnough = -50002;
  static constexpr int MoneyNotEnough = -50003;
  static constexpr int UserProfileNotExist = -50004;
  static constexpr int AlreadyReportUser = -50005;
  static constexpr int ResourceNotEnough = -50006;
  static constexpr int NameAlreadyExist = -50007;
  static constexpr int PlaneIdNotExist = -50008;
  static constexpr int WeaponIdNotExist = -50009;
  static constexpr int BattleResultCalcError = -50099;

  // ---- teams
  static constexpr int NotInTeam = -50101;
  static constexpr int AlreadyInTeam = -50102;
  static constexpr int TeamAlreadyUpgrade = -50103;
  static constexpr int TeamScaleReachMax = -50104;
  static constexpr int NoEditTeamPermission = -50105;
  static constexpr int NoUpgradeTeamPermission = -50106;
  static constexpr int TeamNameAlreadyExist = -50107;
  static constexpr int CanNotChangeSelfTitle = -50108;
  static constexpr int CanNotChangeTitle = -50109;
  static constexpr int TeamClosed = -50110;
  static constexpr int TeamFull = -50111;
  static constexpr int DoesNotMeetJoinCondition = -50112;
  static constexpr int InTeamBlackList = -50113;
  static constexpr int AlreadyInPendingList = -50114;
  static constexpr int NoHandleJoinRequestPermission = -50115;
  static constexpr int AlreadyProcessed = -50116;
  static constexpr int AlreadyJoinOtherTeam = -50117;
  static constexpr int CanNotKickMySelf = -50118;
  static constexpr int NoKickPermission = -50119;
  static constexpr int TeamGiftNotExist = -50120;
  static constexpr int TeamGiftOver = -50121;
  static constexpr int TeamGiftExpire = -50122;
  static constexpr int TeamGiftReceived = -50123;
  static constexpr int TeamUnlock = -50124;
  static constexpr int TeamInternalError = -50199;

  // ---- messages, security codes and purchases
  static constexpr int SubscribeSysConvFailed = -50201;
  static constexpr int SecurityCodeNotExist = -50301;
  static constexpr int SecurityCodeCanNotUseInSamePlatform = -50302;
  static constexpr int SecurityCodeNotAvailable = -50303;
  static constexpr int SecurityCodeExpired = -50304;
  static constexpr int ReceiptVerifyFailed = -50401;
};
