namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Takes the rows of an XML file one by one.</summary>
public interface ISerializerExtends
{
    void OnLogicExportXml(int iMaxRows, int iRow, XMLNode table);
}

/// <summary>A configuration table kept as XML text. Owned and dropped by the table manager like the binary ones.</summary>
public abstract class XmlSerializer : ISerializerExtends
{
    /// <summary>Seconds without a fetch after which the table is dropped.</summary>
    protected float DESTROY_TIME = 120;
    float m_time;

    public void Reset() => m_time = Time.RealNow;
    public bool Check(float currentTime) => DESTROY_TIME < currentTime - m_time;

    public virtual void OnLogicExportXml(int iMaxRows, int iRow, XMLNode table) { }
    public virtual void Destroy() { }
    public virtual bool DataIsEmpty() => false;
    /// <summary>The file holds no rows, which is no reason to read it again.</summary>
    internal virtual void NoRows() { }

    /// <summary>The file that stands in for this one in the player's world.</summary>
    protected static string GetXMLName(string rawName) =>
        API.Serial.GetXmlSerializer<DWorldRelationSer>()?.GetXmlName(rawName, API.Role.WorldType) ?? rawName;

    /// <summary>The file with the rewards of the player's language, where that language has its own.</summary>
    protected static string GetLanguageRewardType_XMLName(string rawName)
    {
        var type = DSerMgr.Ins.LanguageSer?.GetBynationid(API.Role.LanguageType)?.RewardType ?? 0;
        return type == 0 ? rawName : $"{rawName}_{type}";
    }

    /// <summary>The file of the player's world type, for tables that keep one file for each.</summary>
    protected static string WorldIndex(string rawName) => API.Role.WorldIndex(rawName);

    /// <summary>For tables that only new worlds have.</summary>
    protected static string NewWorldFile(string rawName) => IWorldFile.NameIn(Math.Max(IWorldFile.FirstNew, API.Role.WorldType), rawName);

    /// <summary>For tables that each city style keeps for itself.</summary>
    protected static string CityStyleFile(string rawName) => $"{(BuildStyle)API.Role.InnerCityStyle}/{rawName}";
}

/// <summary>The rows of an XML table, in the order of the file.</summary>
public abstract class XmlSerializer<TRow> : XmlSerializer where TRow : class
{
    public TRow[]? mArrays { get; private set; }

    protected abstract TRow Read(XMLNode row);

    public override void OnLogicExportXml(int iMaxRows, int iRow, XMLNode table)
    {
        mArrays ??= new TRow[iMaxRows];
        mArrays[iRow] = Read(table);
    }

    /// <summary>For tables whose rows do not stand where others have them.</summary>
    protected void Append(TRow row) => mArrays = [.. mArrays ?? [], row];

    public override void Destroy() => mArrays = null;
    public override bool DataIsEmpty() => mArrays == null;
    internal override void NoRows() => mArrays = [];
}
