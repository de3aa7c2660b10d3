namespace Ordovan.Lanuch.Serializer;

// Members that nothing calls yet.
public sealed partial class NpcSerializer
{
    public Dictionary<int, NpcInfo> GetUnLockNpcs(int cityType) => GetNpcsOfKind(NPCTYPE_UNLOCKAREA, cityType);

    public DictionaryEx<int, NpcInfo> GetTrainGeneralNpc(int cityType) => GetNpcsOfKind(NPCTYPE_TRAINGENERAL, cityType);

    /// <summary>
    /// Returns the models of the people in a city, without duplicates. The people of the types FormationNpc and
    /// TranferNpc are left out.
    /// </summary>
    public List<string> GetModels(int cityType) =>
        [
            .. (mArrays ?? [])
                .Where(row =>
                    row.CityType == cityType && row.Script is not (NPCTYPE_FORMATIONNPC or NPCTYPE_TRANFERNPC)
                )
                .Select(row => row.Model)
                .Distinct(),
        ];
}
