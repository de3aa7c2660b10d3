namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The sounds that a 3D soldier makes during its animations.</summary>
public sealed class DAnimationSoundSer : XmlSerializer<DAnimationSoundInfo>, ITableFile
{
    public static string FileName => GetXMLName("AnimationSound");

    Dictionary<(string ID, string Animation), DAnimationSoundInfo>? byIDAnimation;

    protected override DAnimationSoundInfo Read(XMLNode row) => new(row);

    public DAnimationSoundInfo? GetData(string id, string ani) =>
        mArrays.Find(ref byIDAnimation, (id, ani), static row => (row.ID, row.Animation));

    // ---------- not in use

    public DAnimationSoundInfo? GetByAnimation(string animation) =>
        mArrays.First(animation, static (row, key) => row.Animation == key);

    public DAnimationSoundInfo? GetBySoundId(string soundid) =>
        mArrays.First(soundid, static (row, key) => row.SoundId == key);
}

/// <summary>The sound that a 3D soldier makes during an animation.</summary>
public sealed class DAnimationSoundInfo(XMLNode row) : DInfoBase
{
    /// <summary>The soldier's 3D model.</summary>
    public string ID { get; } = Text(row, "@ID");

    /// <summary>The animation: Attack, RemoteAttack, MoveBack, Move or Dead.</summary>
    public string Animation { get; } = Text(row, "@Animation");
    public string SoundId { get; } = Text(row, "@SoundId");
}
