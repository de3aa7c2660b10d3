using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The names and icons of resources and other kinds of land.</summary>
public sealed class ResourcesIconSerializer : Serializer<ResourcesIconInfo>, ITableFile
{
    public static string FileName => "ResourcesIcon";

    Dictionary<int, ResourcesIconInfo>? byID;

    public ResourcesIconInfo? GetRes(int resType) => mArrays.Find(ref byID, resType, static row => row.ID);

    // ---------- not in use

    /// <summary>Returns the text key of a resource's name, or its number if it isn't in the table.</summary>
    public string GetResName(int resType) => GetRes(resType)?.Name ?? resType.ToString();

    public string GetResSpriteName(int resType) => GetRes(resType)?.Icon ?? resType.ToString();
}

/// <summary>The name and icon of a resource or another kind of land.</summary>
[MemoryPackable]
public sealed partial class ResourcesIconInfo
{
    public int ID { get; set; }

    /// <summary>Not in use. The English name, for people who edit the table.</summary>
    public string Remark { get; set; } = "";

    /// <summary>The text key of the name of the resource or land.</summary>
    public string Name { get; set; } = "";
    public string Icon { get; set; } = "";
}
