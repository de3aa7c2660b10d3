using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>An amount of each of the four basic resources, written as 1:500,3:200.</summary>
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
        switch (mType)
        {
            case 1:
                Crop = Value;
                break;
            case 2:
                Wood = Value;
                break;
            case 3:
                Metal = Value;
                break;
            case 4:
                Stone = Value;
                break;
        }
    }
}
