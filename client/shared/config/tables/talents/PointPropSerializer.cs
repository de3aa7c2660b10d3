using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The levels of each talent, with its bonus and the cost of the next level.</summary>
public sealed class PointPropSerializer : Serializer<PointPropInfo>, ITableFile
{
    public static string FileName => "PointProp";

    /// <summary>Returns all levels of a talent.</summary>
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

/// <summary>One level of a talent.</summary>
[MemoryPackable]
public sealed partial class PointPropInfo
{
    public int ID { get; set; }

    /// <summary>The number of the talent.</summary>
    public int PointID { get; set; }

    /// <summary>The hero level that the next level of the talent requires.</summary>
    public int HeroLvLimit { get; set; }

    /// <summary>The talent points that the next level costs.</summary>
    public int ConsumePoint { get; set; }

    /// <summary>The money that the next level costs: a MoneyID of the table HeroMoney.</summary>
    public int ConsumeCapital { get; set; }

    /// <summary>The price of resetting the talent, for each of its levels.</summary>
    public II_ItemInfo? ResetCapital { get; set; }

    /// <summary>The highest level of the talent.</summary>
    public int MaxLevel { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int EffectType { get; set; }

    /// <summary>The level of the talent that this row is about.</summary>
    public int CurLevel { get; set; }

    /// <summary>The bonuses of this level: a row of the table HeroPropPack.</summary>
    public int Effect { get; set; }

    /// <summary>The name of the talent's icon.</summary>
    public string PointIcon { get; set; } = "";
}
