namespace Ordovan.Logic.InnerCity;

// Members that nothing calls yet.
public sealed partial class ScenePathingHelper
{
    /// <summary>Creates the guards who stand in the city from the beginning.</summary>
    public void CreateAllUnLockNpc()
    {
        foreach (var row in Table?.GetUnLockNpcs(CityType).Values ?? Enumerable.Empty<NpcInfo>())
            if (row.ImmediatelyCreate)
                CreatNpcObject(row, null);
    }

    // ---------- armies on the way to a region's guards, which aren't shown

    void CheckExistArmy() => OccupyRegionLines();

    /// <summary>Returns false if the route was already occupied, or if there is no such route.</summary>
    bool CreatInnerCityArmy(UnlockLineData? lineData)
    {
        if (lineData is null || OncreatMoveArmy.Contains(lineData.LineID))
            return false;
        OccupyRegionLine(lineData.LineID);
        return GetLine(lineData.LineID) is not null;
    }

    bool RemoveInnerCityArmy()
    {
        FreeRegionLines();
        return true;
    }
}
