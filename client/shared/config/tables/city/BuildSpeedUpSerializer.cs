using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The ways to shorten work on a building: for silver, or with speed-up cards.</summary>
public sealed class BuildSpeedUpSerializer : Serializer<BuildSpeedUpInfo>, ITableFile
{
    public static string FileName => "BuildSpeedUp";

    Dictionary<int, DictionaryEx<int, BuildSpeedUpInfo>>? byType;

    /// <summary>Returns the options of one type in stored order, or null.</summary>
    public DictionaryEx<int, BuildSpeedUpInfo>? GetDic(int type)
    {
        byType ??= (mArrays ?? [])
            .GroupBy(static row => row.Type)
            .ToDictionary(
                static type => type.Key,
                static type => new DictionaryEx<int, BuildSpeedUpInfo>(type.ToArray().Index(static row => row.ID))
            );
        return byType.GetValueOrDefault(type);
    }

    // ---------- not in use

    Dictionary<(int Type, string? ConfigID), BuildSpeedUpInfo>? byTypeConfigID;

    public BuildSpeedUpInfo? GetBuildSpeedUpInfo(int type, int mID) => GetDic(type)?.GetValueOrDefault(mID);

    public BuildSpeedUpInfo? GetBuildSpeedUpInfo(int type, string? mConfigID) =>
        mArrays.Find(ref byTypeConfigID, (type, mConfigID), static row => (row.Type, row.ConfigID));
}

/// <summary>A way to shorten work on a building.</summary>
[MemoryPackable]
public sealed partial class BuildSpeedUpInfo
{
    /// <summary>The type of an option that costs silver.</summary>
    public const int Silver = 0;

    /// <summary>The type of an option that uses up a speed-up card.</summary>
    public const int Card = 1;

    public int ID { get; set; }

    /// <summary><see cref="Silver"/> or <see cref="Card"/>.</summary>
    public int Type { get; set; }

    /// <summary>The speed-up card's id; empty if the player pays with silver.</summary>
    public string ConfigID { get; set; } = "";

    /// <summary>The name of the picture beside the option.</summary>
    public string PicID { get; set; } = "";

    /// <summary>By how many seconds the work on the building gets shorter.</summary>
    public int Time { get; set; }

    /// <summary>The price of the option in silver.</summary>
    public int Cost { get; set; }

    /// <summary>The option's title: a text key, or the text itself for an option that isn't in the table.</summary>
    public string OptionTitle { get; set; } = "";

    /// <summary>
    /// The option's description: a text key, or the text itself for an option that isn't in the table.
    /// </summary>
    public string OptionDesc { get; set; } = "";

    /// <summary>
    /// The name of the picture behind the option. Always empty, because the table has no such column.
    /// </summary>
    public string BackIGround { get; set; } = "";

    int? ownCount;

    /// <summary>How many speed-up cards of this kind the player has.</summary>
    [MemoryPackIgnore]
    public int Count => ownCount ?? RowState.Get<BuildSpeedUpInfo, int>(ID);

    [MemoryPackConstructor]
    public BuildSpeedUpInfo() { }

    /// <summary>Creates an option that isn't in the table.</summary>
    public BuildSpeedUpInfo(int id, int cost, string title, string desc, int count)
    {
        ID = id;
        Cost = cost;
        OptionTitle = title;
        OptionDesc = desc;
        ownCount = count;
    }

    public void UpdateCount(int count)
    {
        if (ownCount != null)
            ownCount = count;
        else
            RowState.Set<BuildSpeedUpInfo, int>(ID, count);
    }
}
