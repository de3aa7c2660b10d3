namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// Scripted dialogues. The file depends on the player's old nation or, if that has none, on the city style.
/// </summary>
public sealed class DOldDialogueInfoSer : XmlSerializer<DOldDialogueInfo>, ITableFile
{
    /// <summary>The file for cities in the Chinese style.</summary>
    public const string Chinese = "Dialogue_Chinese";

    public static string FileName => GetFilePath();

    Dictionary<int, DOldDialogueInfo>? byID;

    protected override DOldDialogueInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the name of the file with the dialogues for the player's nation or city style.</summary>
    public static string GetFilePath()
    {
        var ownFile = Tables.Get<DJoinCountrySer>()?.GetDialogueXMLPathByID(API.Role.AncientID.ToString());
        if (!string.IsNullOrEmpty(ownFile))
            return ownFile;
        return API.Role.HasEuropeanCity ? "Dialogue_Europe" : Chinese;
    }

    /// <summary>Returns the dialogue for the first visit to a place.</summary>
    public DOldDialogueInfo? GetDialogueAt(string place) => Array.Find(mArrays ?? [], talk => talk.Place == place);

    public DOldDialogueInfo? GetDialogueInfoByID(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

/// <summary>A scripted dialogue with its sentences.</summary>
public sealed class DOldDialogueInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The window or place at whose first visit the dialogue starts; empty for none.</summary>
    public string Place { get; } = Text(row, "@Place");

    /// <summary>The sentences of the dialogue in their order.</summary>
    public DiaNodeInfo[] DiaNodeInfoArr { get; } = Children(row, "Item", sentence => new DiaNodeInfo(sentence));

    /// <summary>One sentence of a dialogue.</summary>
    public sealed class DiaNodeInfo(XMLNode row) : DInfoBase
    {
        public int Id { get; } = Int(row, "@Id");

        /// <summary>The text key of the speaker's name; empty to hide the name.</summary>
        public string NPCName { get; } = Text(row, "@NPCName");

        /// <summary>The path of the speaker's picture; empty for none.</summary>
        public string NPCModel { get; } = Text(row, "@NPCModel");

        /// <summary>
        /// The position of the speaker: x from 0 (left) to 1 (right); y raises them by up to half their height.
        /// </summary>
        public Vector2 NPCPivot { get; } = Vec2(row, "@NPCPivot");

        /// <summary>Whether the speaker's picture is mirrored.</summary>
        public bool NpcMirror { get; } = Bool(row, "@NPCMirror");

        /// <summary>The text key of the sentence.</summary>
        public string Content { get; } = Text(row, "@Content");

        /// <summary>The alignment of the text, from 0 (upper left) to 8 (lower right).</summary>
        public int ContentAli { get; } = Int(row, "@ContentAli");

        /// <summary>
        /// How dark the screen is, from 0 to 1. From above 0 on, players see the text on a black screen.
        /// </summary>
        public float BlackMaskAlpha { get; } = Float(row, "@BlackMaskAlpha");

        /// <summary>The path of the picture behind the sentence; empty for none.</summary>
        public string BG { get; } = Text(row, "@BG");

        /// <summary>The path of an effect, such as particles in the air; empty for none.</summary>
        public string Effect { get; } = Text(row, "@Effect");

        // ---------- not in use

        /// <summary>The factors by which the speaker's picture is scaled.</summary>
        public Vector2 NPCImageScaleRatio => Vector2.One;

        // ---------- not in use: the table has no such columns

        public int ShowNPCName { get; } = Int(row, "@ShowNPCName");
        public Vector3 NPCModelRotation { get; } = Vec3(row, "@NPCModelRotation");
        public Vector2 DialogPos { get; } = Vec2(row, "@DialogPos");
    }
}
