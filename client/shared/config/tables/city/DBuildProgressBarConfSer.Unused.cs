/*
 * Turns XML rows into progress bar settings and finds them by one column at a time. Read builds a
 * DBuildProgressBarConfInfo from a row, and each lookup passes its key and a static predicate to
 * mArrays.First.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Not in use. The looks of progress bars over buildings.</summary>
public sealed class DBuildProgressBarConfSer : XmlSerializer<DBuildProgressBarConfInfo>, ITableFile
{
    public static string FileName => GetXMLName("BuildProgressBarConf");

    protected override DBuildProgressBarConfInfo Read(XMLNode row) => new(row);

    /// <summary>
    /// Leaves the comparison of positions to Space.AreEqual, while the other lookups use ==.
    /// </summary>
    public DBuildProgressBarConfInfo? GetByPos(Vector3 pos) =>
        mArrays.First(pos, static (row, place) => Space.AreEqual(row.Pos, place));

    public DBuildProgressBarConfInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    /// <summary>
    /// String equality is ordinal here, so the name must match in case and spacing too.
    /// </summary>
    public DBuildProgressBarConfInfo? GetByName(string name) =>
        mArrays.First(name, static (row, key) => row.Name == key);

    public DBuildProgressBarConfInfo? GetByDes(string des) => mArrays.First(des, static (row, key) => row.Des == key);

    public DBuildProgressBarConfInfo? GetByIcon(string icon) =>
        mArrays.First(icon, static (row, key) => row.Icon == key);
}

/// <summary>
/// Holds values parsed once, at construction; without setters, they stay as read.
/// </summary>
public sealed class DBuildProgressBarConfInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public string Name { get; } = Text(row, "@Name");
    public Vector3 Pos { get; } = Vec3(row, "@Pos");
    public string Des { get; } = Text(row, "@Des");
    public string Icon { get; } = Text(row, "@Icon");
    public string PrefabPath { get; } = Text(row, "@PrefabPath");
    public Color Color { get; } = Tint(row, "@Color");
}
