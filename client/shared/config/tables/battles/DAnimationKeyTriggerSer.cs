namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The changes to a 3D soldier during its animations, for example how clearly it is visible.</summary>
public sealed partial class DAnimationKeyTriggerSer : XmlSerializer<DAnimationKeyTriggerInfo>, ITableFile
{
    public static string FileName => GetXMLName("AnimationKeyTrigger");

    Dictionary<(string ID, string Animation), DAnimationKeyTriggerInfo>? byIDAnimation;

    protected override DAnimationKeyTriggerInfo Read(XMLNode row) => new(row);

    public DAnimationKeyTriggerInfo? GetByAnimation(string id, string animation) =>
        mArrays.Find(ref byIDAnimation, (id, animation), static row => (row.ID, row.Animation));
}

/// <summary>A change to a 3D soldier during an animation.</summary>
public sealed class DAnimationKeyTriggerInfo(XMLNode row) : DInfoBase
{
    /// <summary>The soldier's 3D model.</summary>
    public string ID { get; } = Text(row, "@ID");

    /// <summary>The animation: Attack, RemoteAttack, MoveBack, Move or Dead.</summary>
    public string Animation { get; } = Text(row, "@Animation");

    /// <summary>How visible the soldier is from this moment on. Only the alpha value is used.</summary>
    public Color Color { get; } = Tint(row, "@Color");

    // ---------- not in use: the table has no such columns

    public string ShootValue { get; } = Text(row, "@ShootValue");
    public string Path { get; } = Text(row, "@Path");
    public float Scale { get; } = Float(row, "@Scale");
}
