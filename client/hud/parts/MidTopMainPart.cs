namespace Ordovan.GameLogic.UI;

/// <summary>
/// The part with the number of the player's tiles and cities, the switch between cities, and the state of a war.
/// </summary>
[Layout("MainPanel", "MidTopPart")]
public sealed class MidTopMainPart : BaseMainPart
{
    const long NoticeSeconds = 21;

    [Child("Statics/tile/txtSubCityNum")]
    CText mSubCityNum = null!;

    [Child("Statics/tile/TileCount", Optional = true)]
    CText? mTileCount;

    [Child("Statics/tile/btnClick")]
    CButton mBtnTile = null!;

    [Child("Statics/ChangeCity")]
    SceneObject mChangeCity = null!;

    [Child("Statics/ChangeCity/imgCityName/btnGoLeftCity")]
    CButton mBtnLeft = null!;

    [Child("Statics/ChangeCity/imgCityName/btnGoRightCity")]
    CButton mBtnRight = null!;

    [Child("Statics/ChangeCity/imgCityName/CityDropdown")]
    Dropdown mCityDropdown = null!;

    [Child("CityWarGo", Optional = true)]
    SceneObject? mCityWarGo;

    [Child("CityWarGo/Text1", Optional = true)]
    CButton? mMyScore;

    [Child("CityWarGo/Text1", Optional = true)]
    CText? mMyText;

    [Child("CityWarGo/Text2", Optional = true)]
    CButton? mOtherScore;

    [Child("CityWarGo/Text2", Optional = true)]
    CText? mOtherText;

    [Child("CityWarGo/Button", Optional = true)]
    CButton? mBtnWar;

    [Child("AllianceAtkNotice", Optional = true)]
    SceneObject? mNotice;

    [Child("AllianceAtkNotice/Text1", Optional = true)]
    CText? mNoticePlace;

    [Child("AllianceAtkNotice/Text2", Optional = true)]
    CText? mNoticeState;

    [Child("AllianceAtkNotice/Button", Optional = true)]
    CButton? mBtnNotice;

    /// <summary>The IDs of the player's cities, as keys and as values, in the order of the list.</summary>
    readonly DictionaryEx<string, string> DropInfoDic = [];

    int CurrentIndex;

    static WarScoreService? War => API.DataService.Running<WarScoreService>();
    static GuildNoticeData? Notice => API.DataService.Running<AllianceNoticeDataService>()?.mGuildNoticeData;
    static CityInfoService? Cities => API.DataService.Running<CityInfoService>();

    public override void OnStart(Transform? node, Canvas? canvas)
    {
        base.OnStart(node, canvas);
        Click(mBtnTile, MainPanel.CLICK_LandInfo);
        Click(mBtnLeft, OnClickPrev);
        Click(mBtnRight, OnClickNext);
        Listen(mCityDropdown.Changed, OnSelectCity);
        mCityWarGo?.SetActive(false);
        Click(mMyScore, OnClickMyScore);
        Click(mOtherScore, OnClickmyCityWarOtherScore);
        Click(mBtnWar, OnClickWar);
        mNotice?.SetActive(false);
        Click(mBtnNotice, OnClickAllianceNoticeHandler);
        Listen<SpecialEvent, long>(EventDefine.RuinsBattleOpenEvent, OnRuinsBattleOpen);
        Listen(EventDefine.AllianceNotice_Change, _ => UpdateAllianceAttackNotice());
    }

    public override void OnShow(bool isWorldScene)
    {
        base.OnShow(isWorldScene);
        ShowCityCount();
        InitCity();
        Follow(RolePropertyManager.SUBCITYCOUNT, ShowCityCount, now: true);
        Follow(RolePropertyManager.PARTCITYMAXCOUNTS, ShowCityCount, now: true);
        Follow(RolePropertyManager.EXTRACITYCOUNT, ShowCityCount, now: true);
        Follow(RolePropertyManager.EXTRACITYMAXCOUNTS, ShowCityCount, now: true);
        Follow(RolePropertyManager.GRIDAMOUNT, ShowTileCount, now: true);
        Follow(RolePropertyManager.GRIDMAXAMOUNT, ShowTileCount, now: true);
        Listen<RecordMode, City?>(EventDefine.CityRecord_Change, OnCityChange);
    }

    // ---------- land and cities

    public void ShowTileCount()
    {
        if (mTileCount is not null)
            mTileCount.text = $"{API.Role.GridAmount}/{API.Role.GridMaxAmount}";
    }

    /// <summary>
    /// Shows how many cities of each kind the player has. Kinds that aren't available yet are left out.
    /// </summary>
    public void SetCityCount(int count, int countMax, int ExtraCount, int ExtraMax) =>
        mSubCityNum.text = (count + countMax, ExtraCount + ExtraMax) switch
        {
            (0, 0) => "-",
            (0, _) => $"{ExtraCount}/{ExtraMax}",
            (_, 0) => $"{count}/{countMax}",
            _ => $"{count}/{countMax},{ExtraCount}/{ExtraMax}",
        };

    void ShowCityCount()
    {
        if (Cities is { } cities)
            SetCityCount(
                cities.SubCityCount,
                API.Role.PartCityMaxCount,
                API.Role.ExtraCityCount,
                API.Role.ExtraCityMaxCount
            );
    }

    // ---------- switching cities

    void InitCity()
    {
        DropInfoDic.Clear();
        mCityDropdown.Options = [];
        mChangeCity.SetActive(false);
        CurrentIndex = 0;
        if (!InCity || Cities is not { } cities || API.DataService.Running<MainCityDataService>() is not { } cityData)
            return;
        foreach (var city in cities.CityList)
        {
            if (DropInfoDic.ContainsKey(city.strUID))
                continue;
            if (city.strUID == cityData.strCityUID)
                CurrentIndex = DropInfoDic.Count;
            DropInfoDic.Add(city.strUID, city.strUID);
            mCityDropdown.Options.Add(city.strName);
        }
        mCityDropdown.Value = CurrentIndex;
        mCityDropdown.Refresh();
        // Hide the switch if the player has only one city, or has just lost the shown one.
        mChangeCity.SetActive(DropInfoDic.Count > 1 && DropInfoDic.ContainsKey(cityData.strCityUID));
    }

    void OnCityChange(RecordMode change, City? city)
    {
        if (InCity && (change is RecordMode.ADD or RecordMode.REMOVE || IsRenamed()))
            InitCity();

        bool IsRenamed() =>
            city is not null && DropInfoDic.ContainsKey(city.strUID) && !mCityDropdown.Options.Contains(city.strName);
    }

    void OnClickPrev() => SwitchCity(-1);

    void OnClickNext() => SwitchCity(1);

    void SwitchCity(int step)
    {
        if (DropInfoDic.Count < 2)
            return;
        CurrentIndex = (CurrentIndex + step + DropInfoDic.Count) % DropInfoDic.Count;
        mCityDropdown.Value = CurrentIndex;
        mCityDropdown.Refresh();
        OnSwichScene();
    }

    /// <summary>Opens the city with this index in the list, unless it is already selected.</summary>
    void OnSelectCity(int index)
    {
        if (index == CurrentIndex)
            return;
        CurrentIndex = index;
        OnSwichScene();
    }

    void OnSwichScene()
    {
        if (
            mCityDropdown.Value != CurrentIndex
            || DropInfoDic.Keys.ElementAtOrDefault(CurrentIndex) is not { Length: > 0 } city
        )
            return;
        var isMainCity = city == API.Role.MainCityUID;
        API.CommonUI.GotoCityScene(city, isMainCity, MainCityScene.GetCastlePosition(isMainCity));
    }

    // ---------- alliance war

    /// <summary>Shows the score of the war on the world map, except while the player fights on the island.</summary>
    void OnRuinsBattleOpen(SpecialEvent current, long secondsLeft)
    {
        var isVisible = OnWorldMap && War is { Kind: not WarKind.None } && current != SpecialEvent.IslandBattle;
        if (mCityWarGo is not null && mCityWarGo.ActiveSelf != isVisible)
            mCityWarGo.SetActive(isVisible);
        if (isVisible)
        {
            ShowScore(mMyText, War?.Own);
            ShowScore(mOtherText, War?.Enemy);
        }
        UpdateAllianceAttackNotice();
    }

    static void ShowScore(CText? text, WarParty? side)
    {
        var key = War?.Kind == WarKind.SingleCity ? "AllianceActivityPanel009" : "AllianceActivityPanel010";
        if (text is not null && side is not null)
            text.text = API.Text.GetUIString(key, API.Text.GetRegionString(side.Alliance), side.Points);
    }

    static void OnClickWar()
    {
        if (War is { Kind: not WarKind.None and var kind })
            AllianceActivityPanelService.OpenWar(forWalls: kind == WarKind.SingleCity);
    }

    static void OnClickMyScore() => GoTo(War?.Own);

    static void OnClickmyCityWarOtherScore() => GoTo(War?.Enemy);

    static void GoTo(WarParty? side)
    {
        var tile = side?.Tile ?? 0;
        var (x, y) = PackedTile.Unpack(tile);
        if (tile == 0)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIWar_LeaderHomeless"));
        else
            API.GoToTools.GoToTile(x, y);
    }

    // ---------- notice about an attack on the alliance

    void UpdateAllianceAttackNotice()
    {
        if (mNotice is null)
            return;
        var isRecent =
            Notice is { nMaxDur: > 0 } lastNotice
            && GameTime.GetServerTimestamp - lastNotice.lLastUpdateTime <= NoticeSeconds;
        var isVisible = isRecent && OnWorldMap && mCityWarGo is not { ActiveSelf: true };
        if (mNotice.ActiveSelf != isVisible)
            mNotice.SetActive(isVisible);
        Helper.GUI.GetPanel<MainPanel>()?.MakeRoomForNotice(isVisible || mCityWarGo is { ActiveSelf: true });
        if (!isVisible || Notice is not { } notice || mNoticePlace is null || mNoticeState is null)
            return;
        // Prefer the name on the map, because the owner may have renamed the town.
        mNoticePlace.text = WorldMapManager.Instance.WorldBuild.GetBuildInfo(notice.nPosX, notice.nPosY)?.Name
            is { Length: > 0 } name
            ? name
            : notice.strNickName;
        mNoticeState.text =
            notice.nCurGuard < 1
                // "Durability"
                ? $"{API.Text.GetUIString("UIRedeploy15")} {Wording.PartOf(notice.nCurDur, notice.nMaxDur)}"
                // "Guards"
                : $"{API.Text.GetUIString("UI_WorldTreasure_06")} {Wording.PartOf(notice.nCurGuard, notice.nMaxGuard)}";
    }

    void OnClickAllianceNoticeHandler()
    {
        if (Notice is { } notice)
            API.GoToTools.GoToTile(notice.nPosX, notice.nPosY);
    }

    // ---------- not in use

    static RuinsBattleDataService.CityWar cityWar => (RuinsBattleDataService.CityWar)(War?.Kind ?? WarKind.None);
    static int myUID => War?.Own?.Tile ?? 0;
    static int otherUID => War?.Enemy?.Tile ?? 0;
}
