namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class HeroBondDataService
{
    /// <summary>The bonds, by the hero's slot.</summary>
    public Dictionary<int, HeroBondRecord> HeroBondRecordDic => bonds.All;

    /// <summary>Returns whether a bond of this hero can be activated or upgraded, and the levels to show.</summary>
    public BondActiveState GetBondActiveState(string genID, int bondID, ref int nextBondLevel, ref int currentBondLevel)
    {
        nextBondLevel = 0;
        if (Heroes?.GetCard(genID) is null)
            return BondActiveState.CantActive;
        var bond = GetBond(genID, bondID);
        nextBondLevel = bond.NextLevel;
        currentBondLevel = bond.Level > 0 ? bond.Level : bond.NextLevel;
        return bond.State;
    }

    /// <summary>Returns whether the player can activate or upgrade a bond of this hero.</summary>
    /// <param name="canActiveOrUpgradeBondIDList">The IDs of these bonds. Unchanged if the hero has no bonds.</param>
    public bool CanActiveOrUpgradeBond(General? gen, ref List<int>? canActiveOrUpgradeBondIDList)
    {
        if (gen is null || GetBonds(gen.strID) is not { Count: > 0 } ids)
            return false;
        canActiveOrUpgradeBondIDList ??= [];
        canActiveOrUpgradeBondIDList.Clear();
        canActiveOrUpgradeBondIDList.AddRange(ids.Where(id => GetBond(gen.strID, id).CanImprove));
        return canActiveOrUpgradeBondIDList.Count > 0;
    }

    public void QueryAllHeroBondRecordData() => bonds.QueryAll();

    public void QueryHeroBondRecordData(int objIndex) => bonds.Query(objIndex);
}
