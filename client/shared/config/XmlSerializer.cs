namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The receiver of an XML file's rows, which come one by one.</summary>
public interface ISerializerExtends
{
    /// <summary>Receives one row of the file.</summary>
    /// <param name="iRow">The number of the row, from 0 to <paramref name="iMaxRows"/> - 1.</param>
    void OnLogicExportXml(int iMaxRows, int iRow, XMLNode table);
}

/// <summary>
/// A configuration table stored as XML text. Like a binary table, it is owned and dropped by the table manager.
/// </summary>
public abstract class XmlSerializer : ISerializerExtends
{
    /// <summary>Seconds without a fetch after which the table is dropped.</summary>
    protected float DESTROY_TIME = 120;

    float m_time;

    /// <summary>Stores the time of the last fetch.</summary>
    public void Reset() => m_time = Time.RealNow;

    /// <summary>Returns whether the table hasn't been used for so long that it can be dropped.</summary>
    public bool Check(float currentTime) => DESTROY_TIME < currentTime - m_time;

    /// <summary>Receives one row of the file.</summary>
    /// <param name="iRow">The number of the row, from 0 to <paramref name="iMaxRows"/> - 1.</param>
    public virtual void OnLogicExportXml(int iMaxRows, int iRow, XMLNode table) { }

    public virtual void Destroy() { }

    /// <summary>Returns whether the table has no rows in memory, so that its file must be read.</summary>
    public virtual bool DataIsEmpty() => false;

    /// <summary>
    /// Called when the file has no rows. Subclasses override it to mark the table as loaded, otherwise each fetch would
    /// read the file again.
    /// </summary>
    internal virtual void OnEmptyFile() { }

    /// <summary>
    /// Returns the name of the file to use in the player's world. It is the given name if that world has no file of its
    /// own.
    /// </summary>
    protected static string GetXMLName(string rawName) =>
        Tables.Get<DWorldRelationSer>()?.GetXmlName(rawName, API.Role.WorldType) ?? rawName;

    /// <summary>Returns the name of the reward file for the player's language, if that language has its own.</summary>
    protected static string GetLanguageRewardType_XMLName(string rawName)
    {
        var type = Tables.Get<DlanguageSer>()?.GetBynationid(API.Role.LanguageType)?.RewardType ?? 0;
        return type == 0 ? rawName : $"{rawName}_{type}";
    }

    /// <summary>Returns the file name for the player's world type, for tables with one file per type.</summary>
    protected static string WorldIndex(string rawName) => API.Role.WorldIndex(rawName);

    /// <summary>
    /// Returns the file name for the player's world type, for tables that have no version for old worlds. These use the
    /// version for the first type of new world.
    /// </summary>
    protected static string NewWorldFile(string rawName) =>
        IWorldFile.NameIn(Math.Max(WorldTypes.FirstNew, API.Role.WorldType), rawName);

    /// <summary>Returns the file name for the player's city style, for tables with one file per style.</summary>
    protected static string CityStyleFile(string rawName) => $"{(BuildStyle)API.Role.InnerCityStyle}/{rawName}";
}

/// <summary>The rows of an XML table, in the order of the file.</summary>
public abstract class XmlSerializer<TRow> : XmlSerializer
    where TRow : class
{
    /// <summary>The rows of the table, or null before they are loaded.</summary>
    public TRow[]? mArrays { get; private set; }

    protected abstract TRow Read(XMLNode row);

    public override void OnLogicExportXml(int iMaxRows, int iRow, XMLNode table)
    {
        mArrays ??= new TRow[iMaxRows];
        mArrays[iRow] = Read(table);
    }

    /// <summary>Adds a row, for tables whose rows are nested deeper in the file than usual.</summary>
    protected void Append(TRow row) => mArrays = [.. mArrays ?? [], row];

    public override void Destroy() => mArrays = null;

    public override bool DataIsEmpty() => mArrays == null;

    internal override void OnEmptyFile() => mArrays = [];
}
