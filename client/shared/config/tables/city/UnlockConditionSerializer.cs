using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The conditions for unlocking a region of the city. Each row is a property of the player and its minimum value.
/// </summary>
public sealed class UnlockConditionSerializer : Serializer<UnlockConditionInfo>, ITableFile
{
    public static string FileName => "UnlockCondition";

    Dictionary<int, UnlockConditionInfo>? byID;

    public UnlockConditionInfo? GetUnLockCondition(int ConditionID) =>
        mArrays.Find(ref byID, ConditionID, static row => row.ID);
}

/// <summary>A condition for unlocking a region of the city.</summary>
[MemoryPackable]
public sealed partial class UnlockConditionInfo
{
    public int ID { get; set; }

    /// <summary>The name of the player's property that counts, such as MainCityLevel.</summary>
    public string Prop { get; set; } = "";
    public string Icon { get; set; } = "";

    /// <summary>The lowest value that the property must have.</summary>
    public int Value { get; set; }
}
