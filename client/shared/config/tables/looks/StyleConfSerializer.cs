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

/// <summary>A look for a city, war flag, ship or march.</summary>
public sealed partial class StyleConfInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public STYLE_TYPE Type { get; } = (STYLE_TYPE)Int(row, "@Type");

    /// <summary>The start of the text key of the look's name. The level follows.</summary>
    public string Name { get; } = Text(row, "@Desc");

    /// <summary>The prices of the look in silver for each level, including all levels below it.</summary>
    public string Price { get; } = Text(row, "@Price");

    public LookSource Source { get; } = (LookSource)Int(row, "@ObtainMode");

    /// <summary>The ids of the buffs that the look gives, one for each level, separated by commas.</summary>
    public string Buff { get; } = Text(row, "@Buff");

    /// <summary>
    /// The era from which players can pay with fragments. If it is -1, they can always use them for upgrades, but never
    /// to buy the look.
    /// </summary>
    public int Epoch { get; } = Int(row, "@Epoch");

    /// <summary>The level that the look begins with.</summary>
    public int Level { get; } = Int(row, "@Level");

    /// <summary>The position of the flag in the preview.</summary>
    public Vector3 Pos { get; } = Vec3(row, "@Pos");

    /// <summary>The pictures of the look, as in ImgArray. Only used for ships.</summary>
    public List<string> BlueImgArray { get; } = ParseStringList(Text(row, "@Img"), ',');

    /// <summary>
    /// The pictures of a war flag on the red side. If empty, both sides use the same. The table has no such column.
    /// </summary>
    public string[] RedImgArray { get; } = Parts(row, "@RedImg", ',');

    /// <summary>The pictures of the look: one for each level or, for cities on the map, for each size.</summary>
    public string[] ImgArray { get; } = Parts(row, "@Img", ',');

    /// <summary>The offsets of a war flag on the blue side, by level. The table has no such column.</summary>
    public Vector2[] BlueOffsetArr { get; } = Array.ConvertAll(Parts(row, "@BlueOffset", ';'), Tolerant.Vector2);

    /// <summary>The offsets of a war flag on the red side, by level. The table has no such column.</summary>
    public Vector2[] RedOffsetArr { get; } = Array.ConvertAll(Parts(row, "@RedOffset", ';'), Tolerant.Vector2);

    /// <summary>The sizes of a war flag on the blue side, by level. The table has no such column.</summary>
    public float[] BlueScaleArr { get; } =
        Array.ConvertAll(Parts(row, "@BlueScale", ';'), scale => Tolerant.Float(scale));

    /// <summary>The sizes of a war flag on the red side, by level. The table has no such column.</summary>
    public float[] RedScaleArr { get; } =
        Array.ConvertAll(Parts(row, "@RedScale", ';'), scale => Tolerant.Float(scale));

    /// <summary>Whether the look has several levels that players can buy.</summary>
    public bool BeUpgrade { get; } = Bool(row, "@BeUpgrade");

    /// <summary>The size of the look's picture in the preview; 0 for the default.</summary>
    public float ImageScale { get; } = Float(row, "@ImageScale");

    /// <summary>The offset of the figure that leads a march. The table has no such column.</summary>
    public Vector3 LandShowOffset { get; } = Vec3(row, "@LandShowOffset");

    /// <summary>
    /// While the army stands still, the offset of its leading figure or ship from the centre of the tile. The table has
    /// no such column.
    /// </summary>
    public Vector2 GridOffset { get; } = Vec2(row, "@GridOffset");

    /// <summary>The drawing order on the map; 0 for the default. The table has no such column.</summary>
    public int OrderInLayer { get; } = Int(row, "@Layer");

    /// <summary>
    /// Above 0, the player who uses this march style sees Asian soldiers in all marches. The table has no such column.
    /// </summary>
    public int ContinentStyle { get; } = Int(row, "@ContinentStyle");

    /// <summary>
    /// The speed of the leading figure's or ship's animation while the army moves; 0 for the default. The table has no
    /// such column.
    /// </summary>
    public float MoveSpeed { get; } = Float(row, "@MoveSpeed");

    /// <summary>
    /// The speed of the leading figure's or ship's animation while the army stands still; 0 for the default. The table
    /// has no such column.
    /// </summary>
    public float IdleSpeed { get; } = Float(row, "@IdleSpeed");

    /// <summary>The prices of the look in silver for each level, including all levels below it.</summary>
    public int[] IntPrice => [.. ParseInt32List(Price, ',')];

    /// <summary>The highest level of the look, which is the number of its pictures.</summary>
    public int MaxLevel => ImgArray.Count(picture => picture.Length > 0);

    static string[] Parts(XMLNode row, string column, char split) =>
        Text(row, column) is { Length: > 0 } text ? text.Split(split) : [];

    // ---------- not in use

    /// <summary>The pictures of the look, separated by commas: for each level, or for each size of the city.</summary>
    public string Img { get; } = Text(row, "@Img");
}
