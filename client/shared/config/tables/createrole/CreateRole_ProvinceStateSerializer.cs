using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The colours of provinces on the map for new players. Each state of a province, such as busy or closed, has its own.
/// </summary>
public sealed class CreateRole_ProvinceStateSerializer : Serializer<CreateRole_ProvinceStateInfo>, ITableFile
{
    public static string FileName => "CreateRole_ProvinceState";

    DictionaryEx<int, CreateRole_ProvinceStateInfo>? dictionary;

    public DictionaryEx<int, CreateRole_ProvinceStateInfo> GetDic() =>
        mArrays.Ordered(ref dictionary, static row => row.StateID);

    /// <summary>Returns the colour of provinces in this state.</summary>
    public Color GetColorByID(int stateId) =>
        GetDic().TryGetValue(stateId, out var row) ? new(row.R, row.G, row.B, row.A) : default;

    /// <summary>Returns the colour of a province in this state after the player has chosen it.</summary>
    public Color GetHighColorByID(int stateId) =>
        GetDic().TryGetValue(stateId, out var row) ? new(row.HighR, row.HighG, row.HighB, row.HighA) : default;
}

/// <summary>How full a province is, with its colours on the map for new players.</summary>
[MemoryPackable]
public sealed partial class CreateRole_ProvinceStateInfo
{
    /// <summary>The state of a province: 0 full, 1 busy, 2 free, 3 closed to new players, 4 not known yet.</summary>
    public int StateID { get; set; }

    /// <summary>The text key of the state's name.</summary>
    public string text { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public string ImageName { get; set; } = "";

    /// <summary>The red part of the province's colour, from 0 to 1.</summary>
    public float R { get; set; }

    /// <summary>The green part of the province's colour, from 0 to 1.</summary>
    public float G { get; set; }

    /// <summary>The blue part of the province's colour, from 0 to 1.</summary>
    public float B { get; set; }

    /// <summary>How opaque the province's colour is, from 0 to 1.</summary>
    public float A { get; set; }

    /// <summary>The red part of the colour after the player has chosen the province, from 0 to 1.</summary>
    public float HighR { get; set; }

    /// <summary>The green part of the colour after the player has chosen the province, from 0 to 1.</summary>
    public float HighG { get; set; }

    /// <summary>The blue part of the colour after the player has chosen the province, from 0 to 1.</summary>
    public float HighB { get; set; }

    /// <summary>How opaque the colour is after the player has chosen the province, from 0 to 1.</summary>
    public float HighA { get; set; }
}
