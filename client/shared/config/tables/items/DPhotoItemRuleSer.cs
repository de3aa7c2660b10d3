namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Portraits that players can't choose, such as those of the game's heralds.</summary>
public sealed class DPhotoItemRuleSer : XmlSerializer<DPhotoItemRuleInfo>, ITableFile
{
    public static string FileName => "PhotoItemRule";

    Dictionary<string, DPhotoItemRuleInfo>? byPhotoID;

    protected override DPhotoItemRuleInfo Read(XMLNode row) => new(row);

    public DPhotoItemRuleInfo? GetByPhotoID(string? photoID) =>
        mArrays.Find(ref byPhotoID, photoID, static row => row.PhotoID);
}

public sealed class DPhotoItemRuleInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");
    public string PhotoID { get; } = Text(row, "@PhotoID");
    public string IconName { get; } = Text(row, "@IconName");
}
