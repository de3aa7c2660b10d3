/*
 * Finds soldier rows by ID or subclass, and an icon by SoldierSubType.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DSubSoldierTypeInfoSer
{
    Dictionary<int, DSubSoldierTypeInfo>? byID;

    public DSubSoldierTypeInfo? GetInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);

    /// <summary>
    /// The argument is matched with SoldierSubType, not with the class in SoldierType1; without a
    /// row the result is empty.
    /// </summary>
    public string GetSoldierTypeIcon(int soldierType) => GetInfoBySubSoldierType(soldierType)?.Icon ?? "";

    public List<DSubSoldierTypeInfo> GetBySoldierSubClass(SoldierSubClassEnum soldierSubClass) =>
        mArrays.All(soldierSubClass, static (row, key) => row.SoldierSubClass == key);
}
