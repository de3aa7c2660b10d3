using Ordovan.Lanuch.Serializer;

namespace ContentTool.Tables;

/// <summary>One table class of the client and the file that it reads.</summary>
public sealed record TableClass(Type Type, string FileName, bool Binary, bool PerCityStyle)
{
    public string SourceName => Path.GetFileName(FileName);

    /// <summary>
    /// Name of the table in the first world that has it; null if the table is the same in all worlds.
    /// </summary>
    public string? FirstWorldName { get; } =
        Type.IsAssignableTo(typeof(IWorldFile))
            ? FileName.Split(IWorldFile.NameIn(Common.WorldTypes.FirstNew, name: ""))[0]
            : null;
}
