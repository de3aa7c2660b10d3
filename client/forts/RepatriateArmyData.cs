namespace Ordovan.GameLogic.UI;

/// <summary>An army stationed in a fort, of any member.</summary>
public sealed record RepatriateArmyData(string strPlayerName, string strArmyUID, string strGeneralID) : IRowAbout
{
    public const int Values = 17;

    object IRowAbout.About => strArmyUID;

    public int nGeneralLevel { get; private init; }
    public int nStage { get; private init; }
    public int nStar { get; private init; }
    public int nSoldierType { get; private init; }
    public int nSuitID { get; private init; }
    public int nSoldier { get; private init; }
    public int nSoldierMax { get; private init; }
    public string strCityUID { get; private init; } = "";
    public string strGroup { get; private init; } = "";
    public int nStatus { get; private init; }
    public ARMY_DYNAMIC_STATUS nMoveStatus { get; private init; }
    public long lHurtTime { get; private init; }
    public long lTiredToTime { get; private init; }
    public long lPredictTime { get; private init; }

    public bool IsOwn => strPlayerName == API.Role.Name;

    public static RepatriateArmyData Read(VarStore args) =>
        new(args.GetWideStr(), args.GetString(), args.GetString())
        {
            nGeneralLevel = args.GetInt(),
            nStage = args.GetInt(),
            nStar = args.GetInt(),
            nSoldierType = args.GetInt(),
            nSuitID = args.GetInt(),
            nSoldier = args.GetInt(),
            nSoldierMax = args.GetInt(),
            strCityUID = args.GetString(),
            strGroup = args.GetWideStr(),
            nStatus = args.GetInt(),
            nMoveStatus = (ARMY_DYNAMIC_STATUS)args.GetInt(),
            lHurtTime = args.GetInt64(),
            lTiredToTime = args.GetInt64(),
            lPredictTime = args.GetInt64(),
        };
}
