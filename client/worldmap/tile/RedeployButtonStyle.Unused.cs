namespace Ordovan.GameLogic.UI;

/// <summary>Other names for the numbers of <see cref="TileCommand"/>, and commands that no place offers.</summary>
public enum RedeployButtonStyle
{
    JianShe = TileCommand.BuildFortHere,
    DiaoDong = TileCommand.MoveIn,
    ZhuJun = TileCommand.Station,
    YunShu = TileCommand.CarryGoods,
    CityStat = TileCommand.Effects,
    BuyPass = TileCommand.Passage,
    Fort = TileCommand.VisitFort,
    BuildAlliance = TileCommand.HelpBuildFort,

    /// <summary>Not in use: shows details about the place.</summary>
    Detail = 9,

    Battle = TileCommand.Attack,
    SetMainCity = TileCommand.MakeMainCity,
    SetAffiliatedCity = TileCommand.MakeOutpost,
    MainCity = TileCommand.EnterCity,
    SetSubCity = TileCommand.MakeBranchCity,
    SaoDang = TileCommand.Sweep,
    MoveCity = TileCommand.MoveCityHere,
    FortDetail = TileCommand.ViewFort,

    /// <summary>Not in use: shows the alliance's armies at the place.</summary>
    AllianceArmy = 19,

    ChangeName = TileCommand.Rename,
    Delete = TileCommand.PullDownFort,

    /// <summary>Not in use: extends the alliance's building.</summary>
    Extend = 22,

    Abandon = TileCommand.GiveUp,
    CancelAbandon = TileCommand.Keep,
    Avoid = TileCommand.Truce,
    CancelAvoid = TileCommand.EndTruce,
    OccupationEffect = TileCommand.Gains,
    AllianceCitySUpgrade = TileCommand.UpgradeFamousCity,
    mMarshall = TileCommand.Rally,
    mCancelMarshall = TileCommand.EndRally,
    ActivityMoveCity = TileCommand.MoveToRuins,

    /// <summary>Not in use. AllianceCitySUpgrade also upgrades wonders.</summary>
    AllianceWonderUpgrade = 33,

    Help = TileCommand.Help,
    DeclareWar = TileCommand.DeclareWar,
    Stratagem = TileCommand.Stratagem,
    ForceAttack = TileCommand.Storm,
    AutoZhuJun = TileCommand.Watch,

    /// <summary>Not in use: lets the player begin anew.</summary>
    Reborn = 39,

    /// <summary>Not in use: moves the player's city to a random place.</summary>
    Vargant = 40,

    GroupAttack = TileCommand.AttackTogether,
    GroupDefense = TileCommand.DefendTogether,
    GroupConscript = TileCommand.RecruitTogether,
    ThrowTone = TileCommand.Catapult,
    AttackIntensify = TileCommand.Inspire,
    DefenseIntensify = TileCommand.Strengthen,
    CityDefendUpgrade = TileCommand.StrengthenCity,
    Declare = TileCommand.ReleaseCity,
    CancelDeclare = TileCommand.RevokeRelease,
    NewPersonal = TileCommand.BuildEstateHere,
    BuildPersonal = TileCommand.HelpBuildOwnEstate,
    HelpBuildPersonal = TileCommand.HelpBuildAllysEstate,
    DeletePersonal = TileCommand.PullDownEstate,
    PersonalInfo = TileCommand.ViewEstate,
    CancelDeletePersonal = TileCommand.KeepEstate,
    AutoSaoDang = TileCommand.KeepSweeping,
    CaiJi = TileCommand.Gather,
    YanLian = TileCommand.Train,
    SouXun = TileCommand.Search,
    DaLao = TileCommand.Salvage,
    PVP = TileCommand.Duel,
    Trade_HomeToSrc = TileCommand.SailThere,
    Trade_Trade = TileCommand.Trade,
    Trade_Repay = TileCommand.BuyGoods,
    Sea_Defend = TileCommand.SeaWatch,
    SearchTreasure = TileCommand.HuntTreasure,
    Secrets = TileCommand.UncoverSecrets,
    Address = TileCommand.Survey,
    Probe = TileCommand.Scout,
    AutoExpedition = TileCommand.KeepMarching,
}
