namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The dialogues in which characters bring the gifts for upgrading a building.</summary>
public sealed class DCDialogInnerBuildLvUpRewardKVSer : XmlSerializer<DCDialogInnerBuildLvUpRewardKVInfo>, ITableFile
{
    public static string FileName => GetXMLName("CDialogInnerBuildLvUpRewardKV");

    protected override DCDialogInnerBuildLvUpRewardKVInfo Read(XMLNode row) => new(row);

    public DCDialogInnerBuildLvUpRewardKVInfo? GetByInnerBuildType(int innerbuildtype, int funType, int buildLv) =>
        mArrays.First((innerbuildtype, funType, buildLv), static (row, key) =>
            row.InnerBuildType == key.innerbuildtype
            && row.FunType == key.funType
            && row.LvBegin <= key.buildLv
            && key.buildLv <= row.LvEnd
        );
}

public sealed class DCDialogInnerBuildLvUpRewardKVInfo(XMLNode row) : DInfoBase
{
    public int InnerBuildType { get; } = Int(row, "@InnerBuildType");
    public int LvBegin { get; } = Int(row, "@LvBegin");
    public int LvEnd { get; } = Int(row, "@LvEnd");
    public int FunType { get; } = Int(row, "@FunType");
    public int ID { get; } = Int(row, "@ID");
    public string Title { get; } = Text(row, "@Title");
}
