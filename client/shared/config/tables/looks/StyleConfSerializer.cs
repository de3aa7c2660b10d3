namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The looks that players can choose for their cities on the map and from inside, for war flags, ships and marches.
/// </summary>
public sealed class StyleConfSerializer : XmlSerializer<StyleConfInfo>, ITableFile
{
    public static string FileName => "StyleConf";

    Dictionary<(int ID, STYLE_TYPE Type), StyleConfInfo>? byIDType;

    protected override StyleConfInfo Read(XMLNode row) => new(row);

    public List<StyleConfInfo> GetData(STYLE_TYPE type) => mArrays.All(type, static (row, key) => row.Type == key);

    public StyleConfInfo? GetDataByID(int id, STYLE_TYPE type) =>
        mArrays.Find(ref byIDType, (id, type), static row => (row.ID, row.Type));

    // ---------- not in use

    Dictionary<int, StyleConfInfo>? byID;

    public StyleConfInfo? GetDataByID(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

public sealed class StyleConfInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public STYLE_TYPE Type { get; } = (STYLE_TYPE)Int(row, "@Type");
    public string Name { get; } = Text(row, "@Desc");
    public string Img { get; } = Text(row, "@Img");
    public string Price { get; } = Text(row, "@Price");
    public int IsInit { get; } = Int(row, "@ObtainMode");
    public string Buff { get; } = Text(row, "@Buff");
    public int Epoch { get; } = Int(row, "@Epoch");
    public int Level { get; } = Int(row, "@Level");
    public Vector3 Pos { get; } = Vec3(row, "@Pos");
    public List<string> BlueImgArray { get; } = ParseStringList(Text(row, "@Img"), ',');
    public string[] RedImgArray { get; } = Parts(row, "@RedImg", ',');
    public string[] ImgArray { get; } = Parts(row, "@Img", ',');
    public Vector2[] BlueOffsetArr { get; } = Array.ConvertAll(Parts(row, "@BlueOffset", ';'), Tolerant.Vector2);
    public Vector2[] RedOffsetArr { get; } = Array.ConvertAll(Parts(row, "@RedOffset", ';'), Tolerant.Vector2);
    public float[] BlueScaleArr { get; } =
        Array.ConvertAll(Parts(row, "@BlueScale", ';'), scale => Tolerant.Float(scale));
    public float[] RedScaleArr { get; } =
        Array.ConvertAll(Parts(row, "@RedScale", ';'), scale => Tolerant.Float(scale));
    public bool BeUpgrade { get; } = Bool(row, "@BeUpgrade");
    public float ImageScale { get; } = Float(row, "@ImageScale");
    public Vector3 LandShowOffset { get; } = Vec3(row, "@LandShowOffset");
    public Vector2 GridOffset { get; } = Vec2(row, "@GridOffset");
    public int OrderInLayer { get; } = Int(row, "@Layer");
    public int ContinentStyle { get; } = Int(row, "@ContinentStyle");
    public float MoveSpeed { get; } = Float(row, "@MoveSpeed");
    public float IdleSpeed { get; } = Float(row, "@IdleSpeed");

    public int[] IntPrice => [.. ParseInt32List(Price, ',')];
    public int MaxLevel => ImgArray.Count(picture => picture.Length > 0);

    /// <summary>The level of this look if the player owns it, otherwise the level in the table.</summary>
    public int CurrentLevel => API.UIService?.Get<ChangeSkinPanelService>()?.GetOuterStyle(ID)?.Level ?? Level;

    static string[] Parts(XMLNode row, string column, char split) =>
        Text(row, column) is { Length: > 0 } text ? text.Split(split) : [];
}
