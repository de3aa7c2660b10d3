/*
 * Finds provinces by their old nation with a scan of mDic, which is keyed by province.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class AncientCountrySerializer
{
    public AncientCountryInfo? GetAncientCountryInfo(int AncientID) =>
        mDic?.Values.FirstOrDefault(province => province.AncientID.Contains(AncientID));

    /// <summary>
    /// Returns an empty list, not null, while mDic is null.
    /// </summary>
    public List<AncientCountryInfo> GetAncientCountryInfoList(int AncientID) =>
        [
            .. (mDic?.Values ?? Enumerable.Empty<AncientCountryInfo>()).Where(province =>
                province.AncientID.Contains(AncientID)
            ),
        ];
}
