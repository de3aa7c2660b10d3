namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's cities on the map. The server sends each as a separate object, which is requested here. When the main
/// city is lost, the player chooses another one, or a new province.
/// </summary>
public sealed partial class CityInfoService : BaseService
{
    const string ShowChangeCityTimerHandle = "ShowChangeCityTimer";
    const float HudTimeoutSeconds = 60;

    /// <summary>The side length in tiles of the square that is requested again when a city has changed.</summary>
    const int RefreshedMapSize = 40;

    readonly CityRecord mCityRecord = new();
    readonly CityExtraRecord mcityExtraRecord = new();
    readonly LinkObjRecord mLinkObjRecord = new();

    /// <summary>The city objects that the server has sent so far, by their ids.</summary>
    public Dictionary<string, VirtualCityObject> mCityVODic { get; } = [];

    /// <summary>
    /// Whether the map moves to the main city when that changes. Switched on when the player asks for a change, and
    /// stays on.
    /// </summary>
    public bool EnableMoveToMainCityWhenChange { get; set; }

    /// <summary>The player's main city, or null if they have none.</summary>
    public City? MainCity { get; set; }

    /// <summary>The last known place of the main city.</summary>
    (int X, int Y) lastMainCityPosition;

    /// <summary>All cities of the player. The outposts come last.</summary>
    public IEnumerable<IOwnCity> All => CityList.Concat<IOwnCity>(ExtraCityList);

    /// <summary>Returns the player's city or outpost at this place, or null.</summary>
    public IOwnCity? FindAt(int x, int y) => All.FirstOrDefault(city => city.Position == new IntVector2(x, y));

    /// <summary>Returns the player's city or outpost with this uid, or null.</summary>
    public IOwnCity? Find(string uid) => All.FirstOrDefault(city => city.Uid == uid);

    /// <summary>The player's main city and branch cities.</summary>
    public List<City> CityList => mCityRecord.Data;

    /// <summary>The player's outposts.</summary>
    public List<ExtraCity> ExtraCityList => mcityExtraRecord.Data;

    /// <summary>The number of the player's branch cities.</summary>
    public int SubCityCount => CityList.Count(static city => !city.nMainCity);

    /// <summary>Returns how many cities and outposts are large enough for a rank.</summary>
    public int CountCitiesForRank(NobilityConfInfo rank) =>
        rank.GetNeeds().CountCities(All.Select(static city => city.Level));

    /// <summary>Returns the player's main or branch city at this place, or null.</summary>
    public City? GetCityByPos(int PosX, int PosY) => CityList.Find(city => city.nPosX == PosX && city.nPosY == PosY);

    /// <summary>Returns the player's main or branch city with this uid, or null.</summary>
    public City? GetCityByUID(string? strCityUID) => CityList.Find(city => city.strUID == strCityUID);

    // ---------- life cycle

    protected override void OnStart(VarStore? varStore)
    {
        // The main city may have fallen while the player was offline.
        if (!API.Role.IsMainCityExist)
            ClearMainCityPosition();
        Keep(mCityRecord, OnCityRecordChange);
        Keep(mcityExtraRecord, OnExtraCityRecordChange);
        Keep(mLinkObjRecord);
        // A lost main city is in no record, but the player still owns its reserves and stores, so request it by its id.
        Request(() =>
        {
            if (!API.Role.IsMainCityExist)
                RegisterCityObj(API.Role.MainCityUID);
        });
        OfferNewMainCity();
        Follow(RolePropertyManager.ISMAINCITYEXIST, OfferNewMainCity);
        Follow(RolePropertyManager.LOSTCITYREASON, OfferNewMainCity);
        // Offer a new province if the player has lost both the main city and the last outpost that could replace it.
        Follow(RolePropertyManager.EXTRACITYCOUNT, () =>
        {
            if (API.Role is { IsMainCityExist: false, ExtraCityCount: 0 })
                OfferNewMainCity();
        });
    }

    protected override void OnStop()
    {
        foreach (var city in mCityVODic.Values)
            city.OnDestroy();
        mCityVODic.Clear();
    }

    // ---------- changes

    void OnCityRecordChange(RecordMode mode, Record<City> record, City? item, int row)
    {
        if (item is { nMainCity: true })
        {
            if (mode is RecordMode.ADD or RecordMode.UPDATE)
                SetMainCity(item);
            else if (mode == RecordMode.REMOVE)
            {
                ClearMainCityPosition();
                MainCity = null;
            }
        }
        // The map keeps its own copy of the buildings, so update that part of it.
        if (
            mode is RecordMode.UPDATE or RecordMode.REMOVE
            && item is not null
            && WorldMapManager.Instance is { Inited: true } map
        )
            map.RequestChange(item.nPosX, item.nPosY, RefreshedMapSize, RefreshedMapSize, always: true);
        if (mode == RecordMode.ADD && item is not null && !mCityVODic.ContainsKey(item.strUID))
            RegisterCityObj(item.strUID);
        API.Event.Send(EventDefine.CityRecord_Change, VarStores.Of(mode, item));
    }

    void OnExtraCityRecordChange(RecordMode mode, Record<ExtraCity> record, ExtraCity? item, int row) =>
        API.Event.Send(EventDefine.ExtraCityRecord_Change, VarStores.Of(mode, item));

    /// <summary>Sets the main city's position to (0, 0), which stands for no place on the map.</summary>
    static void ClearMainCityPosition() => API.Role.SetMainCityPos(0, 0);

    /// <summary>Stores which city is the main one. If it has moved, the open map can follow it.</summary>
    void SetMainCity(City city)
    {
        API.Role.SetMainCityPos(city.nPosX, city.nPosY);
        MainCity = city;
        // This method also runs when other values of the city change, so move the map only if the city has moved.
        var hasMoved = lastMainCityPosition != (city.nPosX, city.nPosY);
        lastMainCityPosition = (city.nPosX, city.nPosY);
        if (hasMoved && EnableMoveToMainCityWhenChange && API.Scene.CurSceneType == SceneType.MainScene)
            WorldMapManager.Instance?.MoveTo(city.nPosX, city.nPosY, openCard: false);
    }

    /// <summary>Asks the server for the object with a city's properties.</summary>
    public bool RegisterCityObj(string strCityUID) => API.Recived.CreateVirtualObject(strCityUID, OnCityObjCreate);

    void OnCityObjCreate(string strUID, VirtualObject? obj)
    {
        if (obj is null)
            LogHelper.LogError("MainCityDataService OnCityObjCreate  VirtualCityObject is Null");
        else if (obj is VirtualCityObject city)
            mCityVODic[strUID] = city;
    }

    // ---------- loss of the main city

    /// <summary>
    /// Lets a player who has lost their main city choose another one or a new place, in <see cref="CityPanle"/> or <see
    /// cref="CreatPowerPanel"/>. If the player has one, hides the button for that choice.
    /// </summary>
    void OfferNewMainCity()
    {
        if (API.Role is not { } role)
            return;
        if (!role.IsAlreadyChooseProvince() || role.IsMainCityExist)
            HideChangeCity();
        else if (role.LostCityReason == LostCityReasonType.LOST_REASON_SELECT_BORN)
            OpenCityFounding(SceneManager.CreateSceneType.Reborn);
        else if (!role.HasOtherCity)
            OpenCityFounding(SceneManager.CreateSceneType.CityMove);
        // In other scenes, the main screen offers the choice as soon as it opens.
        else if (API.Scene.CurSceneType is SceneType.MainScene or SceneType.MainCityScene)
        {
            API.UIService.Open<CityPanleService>();
            Hud?.ShowChangeCity(show: true);
        }
    }

    static void OpenCityFounding(SceneManager.CreateSceneType createType) =>
        API.Event.Send(EventDefine.Scene_Switch, VarStores.Of(SceneType.CreatScene, createType));

    static MainPanelService? Hud => API.UIService.Running<MainPanelService>();

    /// <summary>
    /// Hides the button for choosing a main city. Tries again for a while if the main screen isn't loaded yet.
    /// </summary>
    static void HideChangeCity()
    {
        Helper.Timer.DestroyTimer(ShowChangeCityTimerHandle);
        if (Hud is { } loadedHud)
            loadedHud.ShowChangeCity(show: false);
        else
            Helper.Timer.CreateCountTimer(ShowChangeCityTimerHandle, HudTimeoutSeconds, (_, _) =>
            {
                if (Hud is not { } hud)
                    return;
                hud.ShowChangeCity(show: false);
                Helper.Timer.DestroyTimer(ShowChangeCityTimerHandle);
            });
    }
}
