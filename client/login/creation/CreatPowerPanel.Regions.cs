namespace Ordovan.GameLogic.UI;

// The list of regions beside the map. A click on a region shows it, and a second click offers a province there.
public sealed partial class CreatPowerPanel
{
    const string TabName = "Toggle_";

    [Child("MapNode/SelectArea")]
    SceneObject mSelectAreaNode = null!;

    [Child("MapNode/SelectArea/CToggleGroup")]
    CToggleGroup mToggleGroup = null!;

    /// <summary>The number of recommended provinces in each region.</summary>
    readonly OrderedDictionary<int, int> mRegionData = [];

    /// <summary>The number of provinces with room for settlers in each region.</summary>
    readonly OrderedDictionary<int, int> mOpenRegionData = [];

    int mToggleIndex = -1;

    int CurrentRegion => mToggleIndex + 1;

    static string GetRegionName(int region) => API.Text.GetUIString("Born_SuperRigon" + region);

    void StartRegionTabs()
    {
        HideRegionTabs();
        mToggleGroup.OnNotifyToggleOnEvent.Add(OnSelectArenaToggle);
    }

    /// <summary>Hides the tabs of all regions. Only those that the server has sent are shown again.</summary>
    void HideRegionTabs()
    {
        for (var i = 0; i < mToggleGroup.Transform.Count; i++)
            mToggleGroup.Transform[i].Owner.SetActive(false);
    }

    CToggle? FindTab(int region) => mToggleGroup.Transform.Find(TabName + (region - 1))?.Owner.Get<CToggle>();

    void ClearRegions()
    {
        mRegionData.Clear();
        mOpenRegionData.Clear();
    }

    /// <summary>Counts a province in its region.</summary>
    /// <param name="change">1 to add the province, and -1 to remove it.</param>
    void CountRegion(int province, ProvinceRoom room, int change)
    {
        var region = Realm.RegionOf(province);
        mRegionData.TryGetValue(region, out var recommendedProvinces);
        mOpenRegionData.TryGetValue(region, out var provincesWithRoom);
        mRegionData[region] = recommendedProvinces + (room == ProvinceRoom.Free ? change : 0);
        mOpenRegionData[region] = provincesWithRoom + (room.HasPlace() ? change : 0);
    }

    void ShowBestRegion()
    {
        HideRegionTabs();
        foreach (var region in mRegionData.Keys)
        {
            if (FindTab(region) is not { } tab)
                continue;
            tab.Owner.SetActive(true);
            if (tab.Transform.Find("Text")?.Owner.Get<CText>() is { } text)
                text.text = GetRegionName(region);
        }

        if (mOpenRegionData.Values.DefaultIfEmpty().Max() < 1)
            ConnectManager.ShowAndGoToLogin(API.Text.GetUIString("CreatPowerPanel001")); // "All provinces are…"
        else
            SelectBestRegion();
    }

    /// <summary>
    /// Returns the region with the most provinces. If there are several, the one with the lowest number is returned,
    /// and 0 if all are empty.
    /// </summary>
    static int FindLargestRegion(OrderedDictionary<int, int> regions) =>
        regions
            .Where(static region => region.Value > 0)
            .OrderBy(static region => region.Key)
            .DefaultIfEmpty()
            .MaxBy(static region => region.Value)
            .Key;

    void SelectRegion(int region)
    {
        if (FindTab(region) is { } tab)
            tab.isOn = true;
    }

    /// <summary>Shows a region on the map. If it is already shown, offers the player any free province in it.</summary>
    void OnSelectArenaToggle(CToggle tab)
    {
        var index = Tolerant.Int(tab.Name[TabName.Length..]);
        if (index == mToggleIndex)
        {
            OfferRegion();
            return;
        }
        mToggleIndex = index;
        if (Tables.Get<WorldTextsBornSerializer>()?.Datas?.LastOrDefault(row => row.ID == index) is { } place)
        {
            GoToPos(place.LocationX, place.LocationY);
            FlagBestProvince();
        }
    }

    /// <summary>
    /// Puts the flag on a province of the selected region near the middle of the map, if possible on a recommended one.
    /// Players who don't mind where they live can then found their city immediately.
    /// </summary>
    void FlagBestProvince()
    {
        const int tilesBetweenSamples = 40;
        const int samplesInEachDirection = 10;
        var tilesOfProvinces = new Dictionary<int, List<Vector2>>();
        for (var x = -samplesInEachDirection; x <= samplesInEachDirection; x++)
        for (var y = -samplesInEachDirection; y <= samplesInEachDirection; y++)
        {
            var tile = new Vector2(curMapCenter.x + x * tilesBetweenSamples, curMapCenter.y + y * tilesBetweenSamples);
            var province = WorldMapManager.GetRegionId_CreateRole((int)tile.X, (int)tile.Y);
            if (
                Realm.RegionOf(province) != CurrentRegion
                || !CanSettle(province)
                || !RealmSource.Realm.IsDry((int)tile.X, (int)tile.Y)
            )
                continue;
            if (!tilesOfProvinces.TryGetValue(province, out var tiles))
                tilesOfProvinces[province] = tiles = [];
            tiles.Add(tile);
        }
        mPoint.SetActive(false);
        if (tilesOfProvinces.Count > 0)
        {
            var tiles = tilesOfProvinces
                .MaxBy(province => (RoomIn(mProvincePosDic[province.Key]), province.Value.Count))
                .Value;
            var middle = tiles.Aggregate(static (sum, tile) => sum + tile) / tiles.Count;
            // Take the point on land that is nearest to the middle, because the middle itself can be in a lake.
            var position = tiles.MinBy(tile => Vector2.DistanceSquared(tile, middle)) - mMapPos;
            PlaceFlag(new Vector2(position.X, -position.Y) * Map.Scale);
        }
        ShowChoice();
    }

    /// <summary>
    /// Offers any free province in the region, or another region if this one is full. This is for players who don't
    /// mind which province they get, or who have chosen one without room.
    /// </summary>
    void OfferRegion()
    {
        if (!mOpenRegionData.TryGetValue(CurrentRegion, out var provincesWithRoom))
            return;
        var regionName = GetRegionName(CurrentRegion);
        if (provincesWithRoom < 1)
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("CreatPowerPanel003", regionName), // "{0} has no open province. Look at another…"
                MessageBoxType.OK_CANCEL,
                _ => SelectBestRegion(),
                titleContent: "CreateRole_Settle"
            );
        else
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("CreatPowerPanel002", regionName, regionName), // "Found your city in {0}? You…"
                MessageBoxType.OK_CANCEL,
                _ => FoundCityInRegion(),
                titleContent: "CreateRole_Settle"
            );
    }

    /// <summary>Founds the city in a province of the region that has room, if possible in a recommended one.</summary>
    void FoundCityInRegion()
    {
        var bestProvince = mProvincePosDic
            .Values.Where(province =>
                Realm.RegionOf(province.ProvinceID) == CurrentRegion && RoomIn(province).HasPlace()
            )
            .MaxBy(RoomIn);
        if (bestProvince is not null)
            Raise(SEND_PROVINCE_CHOOSE_REQUEST, bestProvince.ProvinceID, mCreateSceneType);
        else
            API.CommonUI.ShowSystemText(API.Text.GetSysString("CreateRole_ProvinceIDError"));
    }

    /// <summary>
    /// Selects the region with the most recommended provinces or, if none is recommended, with the most that have room.
    /// </summary>
    void SelectBestRegion()
    {
        var region = FindLargestRegion(mRegionData);
        if (region == 0)
            region = FindLargestRegion(mOpenRegionData);
        if (region != 0)
            SelectRegion(region);
    }
}
