namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DCardPackInfoSer
{
    Dictionary<int, List<DCardPackInfo>>? mDic;

    public List<DCardPackInfo>? GetHeroIDsByPackId(int PackId)
    {
        mDic ??= (mArrays ?? []).GroupBy(row => row.CardPackID).ToDictionary(pack => pack.Key, pack => pack.ToList());
        return mDic.GetValueOrDefault(PackId);
    }
}
