namespace Ordovan.GameLogic.Net;

/// <summary>A province whose famous city isn't occupied.</summary>
public sealed class UnoccupyFamousCityData : IRecordRow
{
    /// <summary>The id of the province.</summary>
    public int RegionID { get; set; }

    public void SetData(VarStore vStore, int row) => RegionID = vStore.GetInt();
}

/// <summary>
/// The record of the provinces whose famous city isn't occupied. Provinces that are open to everybody in
/// this era are not in it.
/// </summary>
public sealed class UnoccupyFamousCityRecord() : Record<UnoccupyFamousCityData>(RecordNameDefine.UNOCCUPY_FAMOUSCITY)
{
    /// <summary>Returns whether the province is in this record, because its famous city isn't occupied.</summary>
    public bool Contains(int regionID) => m_data.Exists(region => region.RegionID == regionID);

    // ---------- not in use

    public bool ContainsByAreaID(int areaID)
    {
        var region = WorldMapManager.ProvinceOf(areaID);
        return region != 0 && Contains(region);
    }
}
