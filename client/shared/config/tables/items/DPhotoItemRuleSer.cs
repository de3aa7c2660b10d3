namespace Ordovan.GameLogic.Xml.Serializer;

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
