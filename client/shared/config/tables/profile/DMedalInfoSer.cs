namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The medals, with the bonus that each gives while its owner displays it.</summary>
public sealed partial class DMedalInfoSer : XmlSerializer<DMedalInfoInfo>, ITableFile
{
    public static string FileName => GetXMLName("MedalInfo");

    Dictionary<string, DMedalInfoInfo>? byConfigID;

    protected override DMedalInfoInfo Read(XMLNode row) => new(row);

    public DMedalInfoInfo? GetByConfigID(string? configid) =>
        mArrays.Find(ref byConfigID, configid, static row => row.ConfigID);
}

/// <summary>A medal, with its bonus.</summary>
public sealed class DMedalInfoInfo(XMLNode row) : DInfoBase
{
    /// <summary>The medal's id in the table Hero.</summary>
    public string ConfigID { get; } = Text(row, "@ConfigID");

    /// <summary>The buff that the medal gives while its owner displays it.</summary>
    public string buffID { get; } = Text(row, "@buffID");

    public string Desc { get; } = Text(row, "@Desc");

    // ---------- not in use: the table has no such columns

    public int StableInc { get; } = Int(row, "@StableInc");
    public int BoomInc { get; } = Int(row, "@BoomInc");
    public int GiftEraLimit { get; } = Int(row, "@GiftEraLimit");
    public string Desc1 { get; } = Text(row, "@Desc1");
}
