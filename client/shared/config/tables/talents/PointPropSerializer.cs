using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The levels of each talent, with its bonus and the cost of the next level.</summary>
public sealed class PointPropSerializer : Serializer<PointPropInfo>, ITableFile
{
    public static string FileName => "PointProp";

    public List<PointPropInfo>? GetPointPropInfoByID(int pointID)
    {
        if (mArrays == null)
        {
            LogHelper.LogError("PointPropSerializer::GetPointPropInfoByID mArrays is null");
            return null;
        }
        var levels = mArrays.All(pointID, static (row, id) => row.PointID == id);
        if (levels.Count == 0)
            LogHelper.LogError("PointPropSerializer::GetPointPropInfoByID not found pointID = ", pointID);
        return levels;
    }
}

[MemoryPackable]
public sealed partial class PointPropInfo
{
    public int ID { get; set; }
    public int PointID { get; set; }
    public int HeroLvLimit { get; set; }
    public int ConsumePoint { get; set; }
    public int ConsumeCapital { get; set; }
    public II_ItemInfo? ResetCapital { get; set; }
    public int MaxLevel { get; set; }
    public int EffectType { get; set; }
    public int CurLevel { get; set; }
    public int Effect { get; set; }
    public string PointIcon { get; set; } = "";
}
