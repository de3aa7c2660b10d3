namespace Ordovan.GameLogic.UI;

/// <summary>A fort of the alliance, and how many of its armies can march to the chosen target.</summary>
/// <param name="mUseableTroopsCount">The number of armies that can march now.</param>
/// <param name="mTroopsPhy">The lowest stamina among these armies.</param>
/// <param name="mTroopsCountLimit">The number of armies that live in the fort.</param>
/// <param name="mTroopsCountMax">Not in use: the number of armies that can live in the fort.</param>
/// <param name="mTroopsSpeed">The speed of the slowest army that can march, 0 for none.</param>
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

    public int nBuildLevel { get; private init; }

    /// <summary>The building's <see cref="MarchingFort.Kind"/>.</summary>
    public int nFortType { get; private init; }

    /// <summary>The number of wounded armies.</summary>
    public int hurtArmyAmount { get; private init; }

    /// <summary>The number of armies that aren't in the fort.</summary>
    public int movingArmyAmount { get; private init; }

    /// <summary>Not in use: the number of armies that lack heroes.</summary>
    public int herosNotFullAmount { get; private init; }

    /// <summary>The number of armies in the fort that lack soldiers. Armies that are away don't count.</summary>
    public int soldiersNotFullAmount { get; private init; }

    /// <summary>The number of armies that have to rest.</summary>
    public int tiredArmyAmount { get; private init; }

    /// <summary>The target of the group march.</summary>
    public IntVector2 DesPos { get; init; }
    public MarchType marchType { get; init; }

    CityType Kind => nFortType == MarchingFort.WarFort ? CityType.CONF_CITY_TYPE_WAR_FORT : (CityType)nFortType;

    public int Distance => FortRules.Distance((FortPos.x, FortPos.y), (DesPos.x, DesPos.y));
    public bool InReach => Distance <= API.Text.GetGameConfigInt(FortRules.RangeSetting(Kind));
    public DAllianceBuildInfo? Building => Tables.Get<DAllianceBuildSer>()?.GetByType((int)Kind);

    /// <summary>The level that the fort needs to send armies to the target.</summary>
    public int NeededLevel => FortRules.LevelToMarch(MapGoal.BelongsToOthers(DesPos));

    public static void RequestForts(IntVector2 target) =>
        Helper.Net.Send(C2SWarFortSubMsg.C2SWF_QUERY_ALL_WAR_FORT_INFO, target.ToMapPoint());

    /// <summary>Returns the forts among which the player chooses for a group march, nearest first.</summary>
    public static List<FortItemCellData> CreateList(MarchingFortList list, IntVector2 target, MarchType purpose) =>
        [
            .. list
                .Forts.Select(fort => Create(fort, target, purpose))
                .OrderBy(static fort => fort.Distance)
                .ThenBy(static fort => fort.mUseableTroopsCount),
        ];

    static FortItemCellData Create(MarchingFort fort, IntVector2 target, MarchType purpose) =>
        new(
            API.ChatDataTool.ProcessBuildName(fort.Name),
            new(fort.X, fort.Y),
            fort.Id,
            fort.ReadyArmies,
            fort.LowestStamina,
            fort.Armies,
            fort.Places,
            fort.Speed
        )
        {
            nBuildLevel = fort.Level,
            nFortType = fort.Kind,
            hurtArmyAmount = fort.WoundedArmies,
            movingArmyAmount = fort.AwayArmies,
            herosNotFullAmount = fort.ArmiesLackingHeroes,
            soldiersNotFullAmount = fort.ArmiesLackingSoldiers,
            tiredArmyAmount = fort.TiredArmies,
            DesPos = target,
            marchType = purpose,
        };

    /// <summary>Finds the way of the armies from the fort to the target.</summary>
    public MarchWay FindWay() => FighterHelper.FindWay(FortPos, DesPos, marchType, mTroopsSpeed);
}
