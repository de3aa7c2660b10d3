namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The colour of the fog in each scene.</summary>
public sealed class DSceneEffectColorSer : XmlSerializer<DSceneEffectColorInfo>, ITableFile
{
    public static string FileName => GetXMLName("SceneEffectColor");

    protected override DSceneEffectColorInfo Read(XMLNode row) => new(row);

    public DSceneEffectColorInfo? GetBySceneType(SceneType type) =>
        mArrays.First(type, static (row, key) => row.Type == key);
}

/// <summary>The fog in one scene.</summary>
public sealed class DSceneEffectColorInfo(XMLNode row) : DInfoBase
{
    public SceneType Type { get; } = (SceneType)Int(row, "@SceneType");
    public Color color { get; } = Tint(row, "@color");

    // ---------- not in use

    public string Name { get; } = Text(row, "@Name");
}
