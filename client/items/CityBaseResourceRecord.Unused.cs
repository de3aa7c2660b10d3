namespace Ordovan.GameLogic.Net;

// Members that nothing calls yet.
public sealed partial class CityBaseResourceRecord
{
    public List<CitybaseResInfo> GetList() => m_data;

    public long GetPreTotalNum(ResType type) => GetRow(type)?.PreTotalNum ?? 0;

    /// <summary>The food that the city produces in an hour, without bonuses.</summary>
    public int Crop => GetNumByType(ResType.RESOURCE_TYPE_CROP);

    /// <summary>The wood that the city produces in an hour, without bonuses.</summary>
    public int Wood => GetNumByType(ResType.RESOURCE_TYPE_WOOD);

    /// <summary>The metal that the city produces in an hour, without bonuses.</summary>
    public int Metal => GetNumByType(ResType.RESOURCE_TYPE_METAL);

    /// <summary>The stone that the city produces in an hour, without bonuses.</summary>
    public int Stone => GetNumByType(ResType.RESOURCE_TYPE_STONE);
}
