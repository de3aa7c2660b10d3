namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The changes to a 3D soldier during its animations, for example how clearly it is visible.</summary>
public sealed class DAnimationKeyTriggerSer : XmlSerializer<DAnimationKeyTriggerInfo>, ITableFile
{
    public static string FileName => GetXMLName("AnimationKeyTrigger");

    Dictionary<(string ID, string Animation), DAnimationKeyTriggerInfo>? byIDAnimation;

    protected override DAnimationKeyTriggerInfo Read(XMLNode row) => new(row);

    public DAnimationKeyTriggerInfo? GetByAnimation(string id, string animation) =>
        mArrays.Find(ref byIDAnimation, (id, animation), static row => (row.ID, row.Animation));

    // ---------- not in use

    public DAnimationKeyTriggerInfo? GetByID(string id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DAnimationKeyTriggerInfo? GetByPath(string path) =>
        mArrays.First(path, static (row, key) => row.Path == key);

    public DAnimationKeyTriggerInfo? GetByScale(float scale) =>
        mArrays.First(scale, static (row, key) => row.Scale == key);
}

public sealed class DAnimationKeyTriggerInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");
    public string Animation { get; } = Text(row, "@Animation");
    public string ShootValue { get; } = Text(row, "@ShootValue");
    public string Path { get; } = Text(row, "@Path");
    public float Scale { get; } = Float(row, "@Scale");
    public Color Color { get; } = Tint(row, "@Color");
}
