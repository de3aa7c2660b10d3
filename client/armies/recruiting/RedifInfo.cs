namespace Ordovan.GameLogic.Service;

/// <summary>
/// The reserves of one city. The values are read from the city's records each time, so they are always current.
/// </summary>
public sealed class RedifInfo(string uid, string name, eCitySort cityType, int posx, int posy) : IRowAbout
{
    public object About => CityUID;

    public string CityUID { get; } = uid;

    /// <summary>The displayed name of the city.</summary>
    public string CurPosition { get; } = name;

    /// <summary>Whether this is the main city, a branch city or an outpost.</summary>
    public eCitySort CityType { get; } = cityType;

    public int PosX { get; } = posx;
    public int PosY { get; } = posy;

    /// <summary>The city's object; null until the server has sent it.</summary>
    public VirtualCityObject? virtualCity => API.Recived.FindVirtualObject(CityUID) as VirtualCityObject;

    public RedifItemData Infantry => GetReserves(SoldierClass.Infantry);
    public RedifItemData Cavalry => GetReserves(SoldierClass.Cavalry);
    public RedifItemData Archer => GetReserves(SoldierClass.Archers);

    /// <summary>The reserves of all soldier types together.</summary>
    public long TotalRedif => Infantry.RedifCount + Cavalry.RedifCount + Archer.RedifCount;

    public RedifItemData GetReserves(SoldierClass soldierClass)
    {
        var city = virtualCity;
        var camp = city?.GetBuildingRecord?.Data.Find(building =>
            Recruits.ClassOf(building.mBuildType) == soldierClass
        );
        // Don't search by the camp, because the training also counts if the city's record of buildings lacks the camp.
        var order = city?.GetBuildingRecruitRecord?.Data.FindLast(training =>
            Recruits.ClassOf(training.RedifType) == soldierClass
        );
        var (kind, plot) = camp is { mBuildLevel: > 0 } ? (camp.mBuildType, camp.mChunkID) : (0, 0);
        return new(city?.CountReserves(soldierClass) ?? 0, order, kind, plot);
    }

    /// <summary>
    /// Returns the player's cities: the main city first, then the others by the size of their reserves, then outposts
    /// that have any.
    /// </summary>
    public static List<RedifInfo> GetAll()
    {
        if (API.DataService.Running<CityInfoService>() is not { } cities)
            return [];
        var infos = cities.All.Select(static city => new RedifInfo(
            city.Uid,
            city.Name,
            city.Sort,
            city.Position.x,
            city.Position.y
        ));
        // A main city without a place on the map isn't in the list, but keeps its reserves.
        if (!API.Role.IsMainCityExist)
            infos = infos.Prepend(
                new(API.Role.MainCityUID, API.Text.GetUIString("Redeploy_ZhuCheng"), eCitySort.MainCity, 0, 0)
            );
        return
        [
            .. infos
                .Where(static city =>
                    city.CityUID.Length > 0 && (city.CityType != eCitySort.FuShuCity || city.TotalRedif > 0)
                )
                .DistinctBy(static city => city.CityUID)
                .OrderBy(static city => city.CityType)
                .ThenByDescending(static city => city.TotalRedif),
        ];
    }
}
