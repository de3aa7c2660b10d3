/*
 * Finds a formation by a column other than its ID, comparing rows in mArrays without the
 * dictionary behind GetFormationById.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DFormationSer
{
    public DFormationInfo? GetByCanLevelUp(int canlevelup) =>
        mArrays.First(canlevelup, static (row, key) => row.CanLevelUp == key);

    public DFormationInfo? GetByTeamActorNumMax(int teamactornummax) =>
        mArrays.First(teamactornummax, static (row, key) => row.TeamActorNumMax == key);

    /// <summary>
    /// Takes the text key, not the name that it stands for.
    /// </summary>
    public DFormationInfo? GetByName(string name) => mArrays.First(name, static (row, key) => row.Name == key);

    public DFormationInfo? GetByDesc(string desc) => mArrays.First(desc, static (row, key) => row.Desc == key);

    /// <summary>
    /// The floats must be exactly equal, so a calculated speed can miss its row through rounding.
    /// </summary>
    public DFormationInfo? GetBySpeed(float speed) => mArrays.First(speed, static (row, key) => row.Speed == key);

    public DFormationInfo? GetByTextureName(string texturename) =>
        mArrays.First(texturename, static (row, key) => row.TextureName == key);

    public DFormationInfo? GetByFormationName(string formationname) =>
        mArrays.First(formationname, static (row, key) => row.FormationName == key);

    /// <summary>
    /// The upgrades of formations are in DFormationUpSer, as this table has no such column.
    /// </summary>
    public DFormationInfo? GetByUpgradeFormation(int upgradeformation) =>
        mArrays.First(upgradeformation, static (row, key) => row.UpgradeFormation == key);
}
