namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The dialogues with the people in the city.</summary>
public sealed class DCDialogInnerNPCKVSer : XmlSerializer<DCDialogInnerNPCKVInfo>, ITableFile
{
    public static string FileName => GetXMLName("CDialogInnerNPCKV");

    Dictionary<int, DCDialogInnerNPCKVInfo>? byInnerNPCType;

    protected override DCDialogInnerNPCKVInfo Read(XMLNode row) => new(row);

    public DCDialogInnerNPCKVInfo? GetByInnerNPCType(int innernpctype) =>
        mArrays.Find(ref byInnerNPCType, innernpctype, static row => row.InnerNPCType);

    // ---------- not in use

    public DCDialogInnerNPCKVInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DCDialogInnerNPCKVInfo? GetByTitle(string title) =>
        mArrays.First(title, static (row, key) => row.Title == key);
}

/// <summary>The dialogue with one kind of people in the city.</summary>
public sealed class DCDialogInnerNPCKVInfo(XMLNode row) : DInfoBase
{
    /// <summary>The job of the person who speaks.</summary>
    public int InnerNPCType { get; } = Int(row, "@InnerNPCType");

    /// <summary>The dialogue with the person, as an id in the table CDialog.</summary>
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The text key of the title of windows that the dialogue opens.</summary>
    public string Title { get; } = Text(row, "@Title");
}
