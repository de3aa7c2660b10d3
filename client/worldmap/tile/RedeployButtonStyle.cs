namespace Ordovan.GameLogic.UI;

/// <summary>
/// What a player can order on a tile. The numbers are the ids in the table "RedeployButton", and the tables of buildings refer to them.
/// </summary>
public enum RedeployButtonStyle
{
    JianShe = 1, DiaoDong = 2, ZhuJun = 3, YunShu = 4, CityStat = 5, BuyPass = 6, Fort = 7, BuildAlliance = 8, Detail = 9, Battle = 10, SetMainCity = 11,
    SetAffiliatedCity = 12, MainCity = 13, SetSubCity = 14, SaoDang = 16, MoveCity = 17, FortDetail = 18, AllianceArmy = 19, ChangeName = 20, Delete = 21,
    Extend = 22, Abandon = 23, CancelAbandon = 24, Avoid = 25, CancelAvoid = 26, OccupationEffect = 28, AllianceCitySUpgrade = 29, mMarshall = 30,
    mCancelMarshall = 31, ActivityMoveCity = 32, AllianceWonderUpgrade = 33, Help = 34, DeclareWar = 35, Stratagem = 36, ForceAttack = 37, AutoZhuJun = 38,
    Reborn = 39, Vargant = 40, GroupAttack = 41, GroupDefense = 42, GroupConscript = 43, ThrowTone = 44, AttackIntensify = 45, DefenseIntensify = 46,
    CityDefendUpgrade = 47, Declare = 48, CancelDeclare = 49, NewPersonal = 50, BuildPersonal = 51, HelpBuildPersonal = 52, DeletePersonal = 53,
    PersonalInfo = 54, CancelDeletePersonal = 55, AutoSaoDang = 56, CaiJi = 57, YanLian = 58, SouXun = 59, DaLao = 60, PVP = 61, Trade_HomeToSrc = 62,
    Trade_Trade = 63, Trade_Repay = 64, Sea_Defend = 65, SearchTreasure = 66, Secrets = 67, Address = 68, Probe = 69, AutoExpedition = 100,
}
