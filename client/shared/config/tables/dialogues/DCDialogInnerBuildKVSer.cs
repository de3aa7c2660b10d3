namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The dialogues that start when the player uses a building.</summary>
public sealed class DCDialogInnerBuildKVSer : XmlSerializer<DCDialogInnerBuildKVInfo>, ITableFile
{
    public static string FileName => GetXMLName("CDialogInnerBuildKV");

    Dictionary<(int InnerBuildType, int FunType), DCDialogInnerBuildKVInfo>? byInnerBuildTypeFunType;

    protected override DCDialogInnerBuildKVInfo Read(XMLNode row) => new(row);

    public DCDialogInnerBuildKVInfo? GetByInnerBuildType(int innerbuildtype, int funType) =>
        mArrays.Find(ref byInnerBuildTypeFunType, (innerbuildtype, funType), static row =>
            (row.InnerBuildType, row.FunType)
        );

    public DCDialogInnerBuildKVInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);
}

public sealed class DCDialogInnerBuildKVInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int InnerBuildType { get; } = Int(row, "@InnerBuildType");
    public int DialogID { get; } = Int(row, "@DialogID");
    public string Title { get; } = Text(row, "@Title");
    public int FunType { get; } = Int(row, "@FunType");

    /// <summary>The button in the building's ring menu that opens the dialogue.</summary>
    public enum EnumFunType
    {
        SpeedUp,
        Upgrade,
        Construct,
        Detail,
        Main1,
        Main2,
        Main3,
    }
}
