namespace Ordovan.Lanuch.Serializer;

// Members that nothing calls yet.
public sealed partial class AreasIDInfoClientSerializer
{
    DictionaryEx<short, AreasidinfoclientInfo>? mAreasInfoDic;

    public DictionaryEx<short, AreasidinfoclientInfo> GetDic() =>
        mArrays.Ordered(ref mAreasInfoDic, static row => row.AreasID);

    /// <summary>Returns the row of an area. Areas without a row share the one with id -1.</summary>
    public AreasidinfoclientInfo? GetAreasClientInfo(short areasId) =>
        GetDic().GetValueOrDefault(areasId) ?? GetDic().GetValueOrDefault((short)-1);
}
