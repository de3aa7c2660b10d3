namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// Scripted dialogues. The file depends on the player's ancient nation or, if that has none, on the city style.
/// </summary>
public sealed class DOldDialogueInfoSer : XmlSerializer<DOldDialogueInfo>, ITableFile
{
    /// <summary>The file for cities in the Chinese style.</summary>
    public const string Chinese = "Dialogue_Chinese";

    public static string FileName => GetFilePath();

    Dictionary<int, DOldDialogueInfo>? byID;

    protected override DOldDialogueInfo Read(XMLNode row) => new(row);

    public static string GetFilePath()
    {
        var ownFile = Tables.Get<DJoinCountrySer>()?.GetDialogueXMLPathByID(API.Role.AncientID.ToString());
        if (!string.IsNullOrEmpty(ownFile))
            return ownFile;
        return API.Role.InnerCityStyle == 1 ? Chinese : "Dialogue_Europe";
    }

    /// <summary>Returns the dialogue for the first visit to a place.</summary>
    public DOldDialogueInfo? GetDialogueAt(string place) => Array.Find(mArrays ?? [], talk => talk.Place == place);

    public DOldDialogueInfo? GetDialogueInfoByID(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

public sealed class DOldDialogueInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public string Place { get; } = Text(row, "@Place");
    public DiaNodeInfo[] DiaNodeInfoArr { get; } = Children(row, "Item", sentence => new DiaNodeInfo(sentence));

    /// <summary>One sentence of a dialogue.</summary>
    public sealed class DiaNodeInfo(XMLNode row) : DInfoBase
    {
        public int Id { get; } = Int(row, "@Id");
        public string NPCName { get; } = Text(row, "@NPCName");
        public int ShowNPCName { get; } = Int(row, "@ShowNPCName");
        public string NPCModel { get; } = Text(row, "@NPCModel");
        public Vector3 NPCModelRotation { get; } = Vec3(row, "@NPCModelRotation");
        public Vector2 DialogPos { get; } = Vec2(row, "@DialogPos");
        public Vector2 NPCPivot { get; } = Vec2(row, "@NPCPivot");
        public bool NpcMirror { get; } = Bool(row, "@NPCMirror");
        public string Content { get; } = Text(row, "@Content");
        public int ContentAli { get; } = Int(row, "@ContentAli");
        public float BlackMaskAlpha { get; } = Float(row, "@BlackMaskAlpha");
        public string BG { get; } = Text(row, "@BG");
        public string Effect { get; } = Text(row, "@Effect");
        public Vector2 NPCImageScaleRatio => Vector2.One;
    }
}
