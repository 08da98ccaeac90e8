#pragma once

/// How the game server judges a call. Calls can also end with a status of web servers: see `HttpStatusCode`.
struct RPCCode {
  enum : int {
    SuccessCode = 0,
    JsonParseError = -1,  // the client's own: the reply can't be read

    // ---- the call itself
    InvalidRequestCode = -32600,
    NoRPCVersionCode = -32601,
    IncompatibleRPCVersionCode = -32602,
    NoIdCode = -32603,
    NoMethodCode = -32604,
    InvalidModelStringCode = -32606,
    NoSuchModelCode = -32607,
    MethodNotFoundCode = -32608,
    ArgumentDismatchCode = -32609,
    CannotParseJsonCode = -32700,

    // ---- who may play
    PlatformInCorrectCode = -44444,
    LoginHighVersionCode = -32009,
    ForbiddenCode = -40005,
    ForbiddenDeviceCode = -40006,
    UserIdZeroCode = -40099,
    UserNotExist = -99998,
    SQLExceptionCode = -99999,

    // ---- what the player owns
    GoldNotEnough = -50001,
    DiamondNotEnough = -50002,
    MoneyNotEnough = -50003,
    UserProfileNotExist = -50004,
    AlreadyReportUser = -50005,
    ResourceNotEnough = -50006,
    NameAlreadyExist = -50007,
    PlaneIdNotExist = -50008,
    WeaponIdNotExist = -50009,
    BattleResultCalcError = -50099,

    // ---- teams
    NotInTeam = -50101,
    AlreadyInTeam = -50102,
    TeamAlreadyUpgrade = -50103,
    TeamScaleReachMax = -50104,
    NoEditTeamPermission = -50105,
    NoUpgradeTeamPermission = -50106,
    TeamNameAlreadyExist = -50107,
    CanNotChangeSelfTitle = -50108,
    CanNotChangeTitle = -50109,
    TeamClosed = -50110,
    TeamFull = -50111,
    DoesNotMeetJoinCondition = -50112,
    InTeamBlackList = -50113,
    AlreadyInPendingList = -50114,
    NoHandleJoinRequestPermission = -50115,
    AlreadyProcessed = -50116,
    AlreadyJoinOtherTeam = -50117,
    CanNotKickMySelf = -50118,
    NoKickPermission = -50119,
    TeamGiftNotExist = -50120,
    TeamGiftOver = -50121,
    TeamGiftExpire = -50122,
    TeamGiftReceived = -50123,
    TeamUnlock = -50124,
    TeamInternalError = -50199,

    // ---- messages, security codes and purchases
    SubscribeSysConvFailed = -50201,
    SecurityCodeNotExist = -50301,
    SecurityCodeCanNotUseInSamePlatform = -50302,
    SecurityCodeNotAvailable = -50303,
    SecurityCodeExpired = -50304,
    ReceiptVerifyFailed = -50401,
  };
};
