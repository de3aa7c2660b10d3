namespace Ordovan.GameLogic.UI;

/// <summary>A fort of the alliance, and how many of its armies can march to the chosen target.</summary>
public sealed record FortItemCellData(
    string mCityName,
    IntVector2 FortPos,
    string CityUID,
    int mUseableTroopsCount,
    int mTroopsPhy,
    int mTroopsCountLimit,
    int mTroopsCountMax,
    float mTroopsSpeed
) : IRowAbout
{
    public object About => FortPos;

    const int SubAt = 2;
    const int CountAt = 3;
    const int First = 4;
    const int Values = 16;

    public int nBuildLevel { get; private init; }

    /// <summary>The kind of building in the table of alliance buildings, or 0 for a war fort.</summary>
    public int nFortType { get; private init; }
    public int hurtArmyAmount { get; private init; }
    public int movingArmyAmount { get; private init; }
    public int herosNotFullAmount { get; private init; }
    public int soldiersNotFullAmount { get; private init; }
    public int tiredArmyAmount { get; private init; }

    public IntVector2 DesPos { get; init; }
    public MarchType marchType { get; init; }

    public int Distance => FortReach.Distance((FortPos.x, FortPos.y), (DesPos.x, DesPos.y));
    public bool InReach =>
        Distance
        <= Tolerant.Int(API.Text.GetGameConfigString(FortReach.Setting(nFortType == 0 ? FortReach.WarFort : 0)));
    public string? Picture =>
        Tables.Get<DAllianceBuildSer>()?.GetByType(nFortType == 0 ? FortReach.WarFort : nFortType)?.TextureName;
    public int NeededLevel => FortReach.LevelFor(IsOfOthers(DesPos));

    public static void Ask(IntVector2 target) =>
        Helper.Net.Send(C2SWarFortSubMsg.C2SWF_QUERY_ALL_WAR_FORT_INFO, target.x, target.y);

    /// <summary>Reads the forts, nearest first. Returns null if the message is about something else.</summary>
    public static List<FortItemCellData>? Read(VarStore args, IntVector2 target, MarchType purpose)
    {
        if (args.GetInt(SubAt) != (int)S2CWarFortSubMsg.S2CWF_QUERY_ALL_WAR_FORT_INFO)
            return null;
        var forts = new List<FortItemCellData>();
        for (var i = 0; i < args.GetInt(CountAt) && First + (i + 1) * Values <= args.GetCount(); i++)
        {
            args.Position = First + i * Values;
            forts.Add(
                new(
                    API.ChatDataTool.ProcessBuildName(args.GetWideStr()),
                    new(args.GetInt(), args.GetInt()),
                    args.GetString(),
                    args.GetInt(),
                    args.GetInt(),
                    args.GetInt(),
                    args.GetInt(),
                    args.GetFloat()
                )
                {
                    nBuildLevel = args.GetInt(),
                    nFortType = args.GetInt(),
                    hurtArmyAmount = args.GetInt(),
                    movingArmyAmount = args.GetInt(),
                    herosNotFullAmount = args.GetInt(),
                    soldiersNotFullAmount = args.GetInt(),
                    tiredArmyAmount = args.GetInt(),
                    DesPos = target,
                    marchType = purpose,
                }
            );
        }
        return [.. forts.OrderBy(static fort => fort.Distance).ThenBy(static fort => fort.mUseableTroopsCount)];
    }

    /// <returns>One of the constants of <see cref="FighterHelper"/>.</returns>
    public int Reach(out long seconds, out List<IntVector2> way)
    {
        seconds = 0;
        way = [];
        return FighterHelper.Instance.GetReachTime(FortPos, DesPos, marchType, mTroopsSpeed, ref seconds, ref way);
    }

    /// <summary>Returns whether the place belongs to somebody outside the player's alliance.</summary>
    public static bool IsOfOthers(IntVector2 place)
    {
        var map = WorldMapManager.Instance;
        var (alliance, player) =
            map?.WorldBuild.GetBuildInfo(place.x, place.y) is { } build ? (build.AllianceName, build.PlayerName)
            : map?.WorldTile.GetTileInfo(place.x, place.y) is { } tile ? (tile.AllianceName, tile.PlayerName)
            : ("", "");
        return (alliance.Length > 0 || player.Length > 0) && (alliance.Length == 0 || alliance != API.Role.GuildName);
    }
}
