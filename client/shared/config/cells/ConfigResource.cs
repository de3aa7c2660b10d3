using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// An amount of each of the four basic resources, written as type:amount, for example 1:500,3:200. The types are those
/// of <see cref="ResType"/>.
/// </summary>
[MemoryPackable]
public sealed partial class ConfigResource : CustomItemInfo
{
    public long Crop { get; set; }
    public long Wood { get; set; }
    public long Metal { get; set; }
    public long Stone { get; set; }

    public override void SetValue(string? strValue) => SteCost(strValue);

    /// <summary>Sets the amounts that the text contains. The others stay as they are.</summary>
    public void SteCost(string? strCost)
    {
        foreach (
            var piece in strCost?.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
                ?? []
        )
        {
            var parts = piece.Split(':');
            if (parts.Length == 2)
                SetRes(Tolerant.Int(parts[0]), Tolerant.Long(parts[1]));
            else
                Tolerant.Unreadable?.Invoke(piece);
        }
    }

    public void SetRes(int mType, long Value)
    {
        switch ((ResType)mType)
        {
            case ResType.RESOURCE_TYPE_CROP:
                Crop = Value;
                break;
            case ResType.RESOURCE_TYPE_WOOD:
                Wood = Value;
                break;
            case ResType.RESOURCE_TYPE_METAL:
                Metal = Value;
                break;
            case ResType.RESOURCE_TYPE_STONE:
                Stone = Value;
                break;
        }
    }
}
