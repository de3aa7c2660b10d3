namespace Common;

/// <summary>
/// The purpose of a province's land for the player. The numbers up to 5 are those of the old nations.
/// </summary>
public enum LandType
{
    None = 0,

    // Land of the old nations, and wild land outside of them.
    OldNation_China = 1,
    OldNation_Rome = 2,
    OldNation_Egypt = 3,
    OldNation_Persia = 4,
    OldNation_Wild = 5,

    /// <summary>Wild land in a world without old nations.</summary>
    NotOldNation_Wild = 6,

    /// <summary>Land where newcomers begin.</summary>
    NewPlayer = 7,

    /// <summary>Land that is open to all alliances.</summary>
    GuildFight = 8,

    /// <summary>Land that was discovered late.</summary>
    NewLand = 9,

    /// <summary>Land that belongs to none of the old nations.</summary>
    Neutral = 10,
}

/// <summary>
/// The purpose of each province's land. It follows from the old nations that the province belongs to, and from the
/// parts of the game that the server has opened.
/// </summary>
public static class LandTypes
{
    /// <summary>Returns the types that the land of a province has.</summary>
    /// <param name="nations">The nations that the province belongs to; 0 stands for neutral land.</param>
    /// <param name="isNew">Whether the province was discovered late.</param>
    /// <param name="nationsOfNewPlayers">The nations that take newcomers.</param>
    /// <param name="isOpen">Returns whether the server has opened a part of the game.</param>
    public static List<LandType> Of(
        IReadOnlyList<int> nations,
        bool isNew,
        IReadOnlyCollection<int> nationsOfNewPlayers,
        Func<SWITCH_UPDATA_MODULE, bool> isOpen
    )
    {
        LandType? newLand =
            isNew && isOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_NEWLAND) ? LandType.NewLand : null;
        if (isOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_NEWPLAYERPROTECT))
        {
            var isForNewcomers = !isNew && nations.Any(nationsOfNewPlayers.Contains);
            return [newLand ?? (isForNewcomers ? LandType.NewPlayer : LandType.GuildFight)];
        }

        var isNeutral = nations.Contains(0);
        var neutralLand = newLand ?? LandType.Neutral;
        if (isOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT))
            return isNeutral ? [neutralLand] : [.. nations.Select(static nation => (LandType)nation)];

        // In the fight for the crown, only the nations that take newcomers keep their land.
        if (isOpen(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ORDOVAN))
        {
            if (!isNeutral)
                return [.. nations.Select(nation => KeepsLand(nation) ? (LandType)nation : LandType.Neutral)];
            List<LandType> keptLand = [.. nations.Where(KeepsLand).Select(static nation => (LandType)nation)];
            return keptLand.Count > 0 ? keptLand : [neutralLand];
        }

        var land = nations.Contains((int)LandType.OldNation_Wild) ? LandType.NotOldNation_Wild : LandType.GuildFight;
        return isNew ? [newLand ?? LandType.GuildFight, land] : [land];

        bool KeepsLand(int nation) => nationsOfNewPlayers.Contains(nation);
    }

    /// <summary>
    /// Returns whether an alliance with passage through a province can also cross the land of strangers in it. This is
    /// so where newcomers or an old nation live.
    /// </summary>
    public static bool AreSheltered(List<LandType> land) =>
        land.Exists(static type =>
            type is LandType.NewPlayer or >= LandType.OldNation_China and <= LandType.OldNation_Persia
        );

    /// <summary>
    /// Returns whether a player can't attack the famous cities of a province, because its land is for newcomers of
    /// other nations.
    /// </summary>
    public static bool AreCitiesClosedTo(int nation, List<LandType> land, IReadOnlyList<int> nations) =>
        land.Contains(LandType.NewPlayer) && !nations.Contains(nation);

    /// <summary>
    /// Returns whether players of this nation can move their main city to a province. New land only takes the nations
    /// in the list.
    /// </summary>
    public static bool CanSettle(int nation, List<LandType> land, IReadOnlyList<int> nations) =>
        !land.Contains(LandType.NewLand) || nations.Contains(nation);

    /// <summary>Returns whether the land is for newcomers of the player's own nation.</summary>
    public static bool IsBeginningOf(int nation, List<LandType> land, IReadOnlyList<int> nations) =>
        nation > 0 && land.Contains(LandType.NewPlayer) && nations.Max() == nation;
}
