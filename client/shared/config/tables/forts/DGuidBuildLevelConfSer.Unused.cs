/*
 * Finds a level of an alliance building by the value of one column. Each method passes its key and
 * a static comparison to First, which goes over mArrays without a dictionary. Rows are told apart
 * by CityType and Level together, so a single column often fits several rows and only the first is
 * returned.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DGuidBuildLevelConfSer
{
    public DGuidBuildLevelConfInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    /// <summary>
    /// A building has a row for each of its levels, so this gives the first one in the table,
    /// whatever its level. GetByLevel finds a certain level.
    /// </summary>
    public DGuidBuildLevelConfInfo? GetByCityType(int citytype) =>
        mArrays.First(citytype, static (row, key) => row.CityType == key);

    /// <summary>
    /// Only an equal limit matches: with limits 1 and 3 in the table, the key 2 gives null, not the
    /// row for 1.
    /// </summary>
    public DGuidBuildLevelConfInfo? GetByGuildLevelLimit(int guildlevellimit) =>
        mArrays.First(guildlevellimit, static (row, key) => row.GuildLevelLimit == key);

    public DGuidBuildLevelConfInfo? GetByLevelUpTime(int leveluptime) =>
        mArrays.First(leveluptime, static (row, key) => row.LevelUpTime == key);

    public DGuidBuildLevelConfInfo? GetByBuffID(int buffid) =>
        mArrays.First(buffid, static (row, key) => row.BuffID == key);

    public DGuidBuildLevelConfInfo? GetByArmyCapa(int armycapa) =>
        mArrays.First(armycapa, static (row, key) => row.ArmyCapa == key);

    public DGuidBuildLevelConfInfo? GetByMaxDur(int maxdur) =>
        mArrays.First(maxdur, static (row, key) => row.MaxDur == key);

    public DGuidBuildLevelConfInfo? GetByBattleBuff(int battlebuff) =>
        mArrays.First(battlebuff, static (row, key) => row.BattleBuff == key);

    public DGuidBuildLevelConfInfo? GetByBattleBuffRange(int battlebuffrange) =>
        mArrays.First(battlebuffrange, static (row, key) => row.BattleBuffRange == key);

    public DGuidBuildLevelConfInfo? GetByBattleBuffTerrain(int battlebuffterrain) =>
        mArrays.First(battlebuffterrain, static (row, key) => row.BattleBuffTerrain == key);

    public DGuidBuildLevelConfInfo? GetByAreaBuffID(int areabuffid) =>
        mArrays.First(areabuffid, static (row, key) => row.AreaBuffID == key);

    /// <summary>
    /// Searches the column in rows of all levels, whereas Orders uses it only for level 1.
    /// </summary>
    public DGuidBuildLevelConfInfo? GetByBuildConsOrder(int buildconsorder) =>
        mArrays.First(buildconsorder, static (row, key) => row.BuildConsOrder == key);

    public DGuidBuildLevelConfInfo? GetByLevelUpConsOrder(int levelupconsorder) =>
        mArrays.First(levelupconsorder, static (row, key) => row.LevelUpConsOrder == key);
}
