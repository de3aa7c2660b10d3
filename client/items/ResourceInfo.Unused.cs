namespace Ordovan.GameLogic.Net;

// Members that nothing calls yet.
public sealed partial class ResourceRecord
{
    public long MaxCrop => GetResource(ResType.RESOURCE_TYPE_CROP).Max;
    public long MaxWood => GetResource(ResType.RESOURCE_TYPE_WOOD).Max;
    public long MaxMetal => GetResource(ResType.RESOURCE_TYPE_METAL).Max;
    public long MaxStone => GetResource(ResType.RESOURCE_TYPE_STONE).Max;
}

public sealed partial class CityResourceRecord
{
    /// <summary>The number of infantry soldiers without an army.</summary>
    public long RedifInfantry => GetResource(ResType.CITY_RESOURCE_TYPE_REDIF_INFANTRY)?.lNum ?? 0;

    /// <summary>
    /// The number of infantry soldiers for whom the city's camps have room, before buffs.
    /// </summary>
    public long MaxRedifInfantry => GetResource(ResType.CITY_RESOURCE_TYPE_REDIF_INFANTRY)?.lMaxNum ?? 0;

    /// <summary>The number of cavalry soldiers without an army.</summary>
    public long RedifCavalry => GetResource(ResType.CITY_RESOURCE_TYPE_REDIF_CAVALRY)?.lNum ?? 0;

    /// <summary>The number of cavalry soldiers for whom the city's camps have room, before buffs.</summary>
    public long MaxRedifCavalry => GetResource(ResType.CITY_RESOURCE_TYPE_REDIF_CAVALRY)?.lMaxNum ?? 0;

    /// <summary>The number of archers without an army.</summary>
    public long RedifArcher => GetResource(ResType.CITY_RESOURCE_TYPE_REDIF_ARCHER)?.lNum ?? 0;

    /// <summary>The number of archers for whom the city's camps have room, before buffs.</summary>
    public long MaxRedifArcher => GetResource(ResType.CITY_RESOURCE_TYPE_REDIF_ARCHER)?.lMaxNum ?? 0;
}
