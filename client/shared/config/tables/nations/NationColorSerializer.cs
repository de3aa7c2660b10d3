using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The colours that nations can have on the map.</summary>
public sealed class NationColorSerializer : Serializer<NationColorInfo>, ITableFile
{
    public static string FileName => "NationColor";

    Dictionary<int, NationColorInfo>? colors;

    public int Count => mArrays?.Length ?? 0;

    /// <summary>Indexes the colours. <see cref="GetClr"/> finds nothing before that.</summary>
    public void Init() => colors ??= mArrays.Index(static row => row.ID);

    public NationColorInfo? GetClr(int id) => colors?.GetValueOrDefault(id);
}

/// <summary>A colour that a nation can have on the map.</summary>
[MemoryPackable]
public sealed partial class NationColorInfo
{
    public int ID { get; set; }
    public Color Color { get; set; }
}
