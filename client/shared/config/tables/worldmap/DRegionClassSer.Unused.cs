namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DRegionClassSer
{
    Dictionary<int, DRegionClassInfo>? byRegionID;

    public DRegionClassInfo[]? GetData() => mArrays;

    public DRegionClassInfo? GetByRegionID(int regionid) =>
        mArrays.Find(ref byRegionID, regionid, static row => row.RegionID);

    public DRegionClassInfo? GetByType(int type) => mArrays.First(type, static (row, key) => row.Type == key);

    public DRegionClassInfo? GetByParent(int parent) => mArrays.First(parent, static (row, key) => row.Parent == key);

    public DRegionClassInfo? GetByName(string name) => mArrays.First(name, static (row, key) => row.Name == key);
}
