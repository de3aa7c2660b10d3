namespace Ordovan.GameLogic.UI;

/// <summary>
/// What a player can order on a tile. The numbers are the ids in the table "RedeployButton", and the tables of
/// buildings refer to them.
/// </summary>
public enum RedeployButtonStyle
{
    /// <summary>Builds something for the alliance.</summary>
    JianShe = 1,

    /// <summary>Moves armies or reserves to this city of the player.</summary>
    DiaoDong = 2,

    /// <summary>Sends an army that defends the place.</summary>
    ZhuJun = 3,

    /// <summary>Sends goods.</summary>
    YunShu = 4,
    CityStat = 5,
    BuyPass = 6,
    Fort = 7,
    BuildAlliance = 8,
    Detail = 9,
    Battle = 10,
    SetMainCity = 11,
    SetAffiliatedCity = 12,
    MainCity = 13,
    SetSubCity = 14,

    /// <summary>Sends an army that sweeps the place, for example the player's own field.</summary>
    SaoDang = 16,
    MoveCity = 17,
    FortDetail = 18,
    AllianceArmy = 19,
    ChangeName = 20,
    Delete = 21,
    Extend = 22,
    Abandon = 23,
    CancelAbandon = 24,
    Avoid = 25,
    CancelAvoid = 26,
    OccupationEffect = 28,
    AllianceCitySUpgrade = 29,
    mMarshall = 30,
    mCancelMarshall = 31,
    ActivityMoveCity = 32,
    AllianceWonderUpgrade = 33,
    Help = 34,
    DeclareWar = 35,
    Stratagem = 36,
    ForceAttack = 37,

    /// <summary>Lets an army defend the place automatically.</summary>
    AutoZhuJun = 38,
    Reborn = 39,
    Vargant = 40,
    GroupAttack = 41,
    GroupDefense = 42,
    GroupConscript = 43,
    ThrowTone = 44,
    AttackIntensify = 45,
    DefenseIntensify = 46,
    CityDefendUpgrade = 47,
    Declare = 48,
    CancelDeclare = 49,
    NewPersonal = 50,
    BuildPersonal = 51,
    HelpBuildPersonal = 52,
    DeletePersonal = 53,
    PersonalInfo = 54,
    CancelDeletePersonal = 55,

    /// <summary>Lets an army sweep the place again and again.</summary>
    AutoSaoDang = 56,

    /// <summary>Sends an army that gathers resources.</summary>
    CaiJi = 57,

    /// <summary>Sends an army whose heroes train.</summary>
    YanLian = 58,

    /// <summary>Sends an army that searches the land.</summary>
    SouXun = 59,

    /// <summary>Sends an army that salvages from the sea.</summary>
    DaLao = 60,
    PVP = 61,
    Trade_HomeToSrc = 62,
    Trade_Trade = 63,
    Trade_Repay = 64,
    Sea_Defend = 65,
    SearchTreasure = 66,
    Secrets = 67,
    Address = 68,
    Probe = 69,
    AutoExpedition = 100,
}
