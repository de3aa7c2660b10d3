/*
 * Finds a piece of equipment by a column other than its ID, comparing rows in mArrays without the
 * dictionary that GetByID keeps.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DEquipmentEffectSer
{
    /// <summary>
    /// Matches the text key, not the translated lines in ListDes.
    /// </summary>
    public DEquipmentEffectInfo? GetByDes(string des) => mArrays.First(des, static (row, key) => row.Des == key);

    public DEquipmentEffectInfo? GetBySpecSoldierType(int specsoldiertype) =>
        mArrays.First(specsoldiertype, static (row, key) => row.SpecSoldierType == key);

    /// <summary>
    /// Needs the exact level: 12 doesn't find equipment with WearLevel 10, though a hero of level
    /// 12 can wear it.
    /// </summary>
    public DEquipmentEffectInfo? GetByWearLevel(int wearlevel) =>
        mArrays.First(wearlevel, static (row, key) => row.WearLevel == key);

    public DEquipmentEffectInfo? GetByWearPoint(int wearpoint) =>
        mArrays.First(wearpoint, static (row, key) => row.WearPoint == key);

    public DEquipmentEffectInfo? GetByEquipmentType(int equipmenttype) =>
        mArrays.First(equipmenttype, static (row, key) => row.EquipmentType == key);

    public DEquipmentEffectInfo? GetByPackages(int packages) =>
        mArrays.First(packages, static (row, key) => row.Packages == key);
}
