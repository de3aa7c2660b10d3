using Common;
using Server.World;
using static Common.BuildType;

namespace Server.Holdings;

/// <summary>
/// The effects of the levels of a player's buildings, such as the Command Hall, the pub and the embassy. Effects on a
/// single city come from that city's own building, and most others from the player's best building of the kind. The
/// windows of these buildings show the same tables.
/// </summary>
public static class BuildingEffects
{
    const double Hour = 3600;
    const int HoursOfDay = 24;

    const string AcademyTable = "TechnologyCenterDetial";
    const string TheatreTable = "CultureCenterDetial";

    /// <summary>Returns the level of the player's best building of a kind, or 0 without one.</summary>
    /// <param name="inBranch">Whether only branch cities count, or only the main city. All cities count if it is
    /// null.</param>
    public static int LevelOf(Player player, BuildType building, bool? inBranch = null) =>
        player
            .Own<City>()
            .Where(city => inBranch is null || IsBranch(player, city) == inBranch)
            .Select(city => LevelOf(city, building))
            .DefaultIfEmpty()
            .Max();

    /// <summary>Returns the level of a city's best building of a kind, or 0 without one.</summary>
    public static int LevelOf(City city, BuildType building) =>
        city
            .Buildings.Where(built => built.BuildingType == building)
            .Select(static built => built.Level)
            .DefaultIfEmpty()
            .Max();

    static PlainRow? Level(Player player, BuildType building, string table, bool? inBranch = null) =>
        GameTables.Get(BuildingKinds.Table(table, inBranch == true)).Find("Level", LevelOf(player, building, inBranch));

    public static bool IsBranch(Player player, City city) => city.Uid != player.Role.MainCityUID;

    /// <summary>
    /// Returns how many soldiers each hero can lead in addition to those that the hero's level allows.
    /// </summary>
    public static int ExtraSoldiers(Player player) =>
        Level(player, BUILD_TYPE_BARRACKS, "CommanderHouseDetail", inBranch: false)?.Int("HeroLeadership") ?? 0;

    /// <summary>
    /// Returns how many armies the player can have in addition to those that their level and rank allow.
    /// </summary>
    public static int ExtraArmies(Player player) =>
        (Level(player, BUILD_TYPE_DRILL_GROUND, "DrillGroundDetial")?.Int("ArmyCount") ?? 0)
        + Math.Max(
            Level(player, BUILD_TYPE_BARRACKS, "CommanderHouseDetail", inBranch: false)?.Int("Manpower") ?? 0,
            Level(player, BUILD_TYPE_BARRACKS, "CommanderHouseDetail", inBranch: true)?.Int("Manpower") ?? 0
        );

    /// <summary>
    /// Returns the seconds between two free letters from the pub to the city. In spite of its name, the column
    /// "WorldRecruitCD" has the hours for these letters.
    /// </summary>
    public static long CityLetterCooldown(Player player) =>
        (long)(
            (Level(player, BUILD_TYPE_PUB, "TavernDetail", inBranch: false)?.Float("WorldRecruitCD") ?? HoursOfDay)
            * Hour
        );

    /// <summary>Returns the seconds between two free letters from the pub to the region.</summary>
    public static long RegionLetterCooldown(Player player) =>
        (long)(
            (Level(player, BUILD_TYPE_PUB, "TavernDetail", inBranch: true)?.Float("RegionRecruitCD") ?? HoursOfDay)
            * Hour
        );

    /// <summary>Returns how long building work takes in a city with its academy's bonus, in seconds.</summary>
    public static int WorkTime(City city, int seconds) =>
        BuildingRules.WorkTime(seconds, In(city, BUILD_TYPE_TECHNOLOGY_CENTER, AcademyTable)?.Int("TechSpeedUp") ?? 0);

    /// <summary>Returns the part of the price of building work that the player gets back, in percent.</summary>
    public static int WorkRefund(City city) =>
        In(city, BUILD_TYPE_TECHNOLOGY_CENTER, AcademyTable)?.Int("TechCostReduce") ?? 0;

    /// <summary>Returns the row for the level of the player's best academy, or null without one.</summary>
    public static PlainRow? AcademyOf(Player player) => Level(player, BUILD_TYPE_TECHNOLOGY_CENTER, AcademyTable);

    /// <summary>
    /// Returns how long a beaten hero is wounded, in seconds. The player's best theatre shortens the time.
    /// </summary>
    public static long WoundedSeconds(Player player) =>
        Wounds.LongestSeconds
        * (100 - (Level(player, BUILD_TYPE_CULTURE_CENTER, TheatreTable)?.Int("ArtSpeedUp") ?? 0))
        / 100;

    /// <summary>Gives a part of the price back after a hero has learned a talent.</summary>
    public static void RefundTalent(Player player, (string Id, long Count) price)
    {
        var refundPercent = Level(player, BUILD_TYPE_CULTURE_CENTER, TheatreTable)?.Int("ArtCostReduce") ?? 0;
        var refund = price.Count * refundPercent / 100;
        if (refund > 0)
            Costs.Return(player, price.Id, refund);
    }

    /// <summary>
    /// Returns how much the building that refines a resource, such as the mill, adds to a city's output of it, in
    /// ten-thousandths.
    /// </summary>
    public static int MillBonus(City city, int kind)
    {
        if (GameTables.Get<ResPercentBuildConfig>().Find("ResType", kind)?.BuildID is not { } type)
            return 0;
        if (city.Buildings.Find(building => building.BuildingType == type) is not { } mill)
            return 0;
        var bonus = GameTables
            .Get<PercentBuildConfig>()
            .Rows.FirstOrDefault(bonus => bonus.PercentBuildID == type && bonus.BuildLevel == mill.Level);
        return bonus?.Percent ?? 0;
    }

    // ---------- defence of a city

    /// <summary>
    /// By how much better guests defend a city that houses them, in percent. The text about the guests' barracks
    /// mentions the number.
    /// </summary>
    public const int HousedGuestBonus = 10;

    /// <summary>Returns how many guests a city can house, which are armies of allies that guard it.</summary>
    public static int MaxHousedGuests(MapCity city) =>
        In(city, BUILD_TYPE_ALLIANCE_BARRACKS, "AllianceBarracksDetial")?.Int("ReinforcementsCount") ?? 0;

    /// <summary>Returns by how much the watchtower makes the walls stronger, in percent.</summary>
    public static int WatchtowerBonus(MapCity city) =>
        In(city, BUILD_TYPE_BARTIZAN, BuildingKinds.Table("TowerDetail", Cities.IsFurtherCity(city)))?.Int("TowerDes")
        ?? 0;

    /// <summary>Returns how many of the attackers fall into the city's traps, in percent.</summary>
    public static int TrappedPercent(MapCity city) =>
        In(city, BUILD_TYPE_TRAP, BuildingKinds.Table("TrapDetail", Cities.IsFurtherCity(city)))?.Int("TrapDes") ?? 0;

    static PlainRow? In(MapCity city, BuildType building, string table) =>
        city.HasBuildings && city.Owner!.City(city.State!.CityUid) is { } home ? In(home, building, table) : null;

    static PlainRow? In(City city, BuildType building, string table) =>
        GameTables.Get(table).Find("Level", LevelOf(city, building));

    /// <summary>
    /// Returns how allies speed up the player's building work: how many of them help, and how many seconds they save
    /// together.
    /// </summary>
    public static (int Helpers, int Seconds) HelpOf(Player player)
    {
        if (
            Level(player, BUILD_TYPE_EMBASSY, "EmbassyDetail") is not { } level
            || Alliances.Of(player) is not { } alliance
        )
            return (0, 0);
        var helpers = Math.Min(level.Int("HelpNumbers"), Alliances.MembersOf(player.World, alliance).Count() - 1);
        return (helpers, helpers * level.Int("HelpTimeReduce"));
    }
}
