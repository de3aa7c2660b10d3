namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window beside a clicked tile on the map: what it is, who holds it, and what the player can order there.
/// </summary>
[Layout("RedeployPanel")]
public sealed partial class RedeployPanel : IPanel, IFollowsRights
{
    [Child("UI")]
    SceneObject mUIRect = null!;

    [Child("UI/Mark")]
    CanvasRect mMark = null!;

    [Child("UI/Mark/Ring")]
    SceneObject mRing = null!;

    [Child("UI/Mark/Front")]
    SceneObject mRingBefore = null!;

    [Child("UI/SubGo/btns")]
    CanvasRect mCommands = null!;

    [Child("UI/SubGo/Card")]
    CanvasRect mCard = null!;

    [Child("UI/SubGo/Title")]
    CanvasRect mTitle = null!;

    [Child("UI/SubGo/Tips")]
    CanvasRect mTipsRect = null!;

    [Child("UI/SubGo/Card/Close")]
    CButton mBtnClose = null!;

    [Child("UI/SubGo/Card/View/Land")]
    CRawImage mView = null!;

    [Child("UI/SubGo/Card/View/Thing")]
    CImage mThing = null!;

    [Child("UI/SubGo/Title/pos")]
    CText mTextPos = null!;

    [Child("UI/SubGo/Title/level")]
    CText mTextLevel = null!;

    [Child("UI/SubGo/Title/province")]
    CText mTextProvince = null!;

    [Child("UI/SubGo/Title/durability")]
    Slider mSliderDuirability = null!;

    [Child("UI/SubGo/Title/durability/value")]
    CText mTextDurability = null!;

    [Child("UI/SubGo/Tips/RedeployTipsListSubUIR/LoopVerticalScrollRect")]
    LoopVerticalScrollRect mTips = null!;

    [Child("UI/SubGo/MailButton")]
    CButton mBtnMail = null!;

    [Child("UI/SubGo/OtherButton")]
    CButton mBtnOtherLord = null!;

    [Child("UI/SubGo/BtnCollect")]
    CButton mBtnCollect = null!;

    [Child("UI/SubGo/BtnCollect/Icon")]
    CImage mImageCollect = null!;

    [Child("UI/SubGo/BtnShare")]
    CButton mBtnShare = null!;

    /// <summary>The clicked place; null until the map has been loaded.</summary>
    ClickedPlace? place;

    /// <summary>
    /// The position of the clicked tile. The map uses the tile's object for another place when the view has moved away.
    /// </summary>
    IntVector2 shownTile;

    static WorldMapManager Map => WorldMapManager.Instance;

    public override void OnStart()
    {
        base.OnStart();
        // Move the window into view again, because a narrower screen would cut it off.
        Subscriptions.Listen(EventDefine.ScreenSize_Change, _ => anchor.SetOnSettled(MoveIntoView));
        mTips.SetCellClass<RedeployTipsCell>();
        // A countdown has ended, for example that of a truce: its line disappears, and other commands may be possible.
        mTips.On(RedeployTipsCell.CountdownEnded, () =>
        {
            ShowTips();
            RefreshDetails();
        });
        mBtnClose.Clicked.Add(Close);
        mBtnMail.Clicked.Add(OnClickMail);
        mBtnOtherLord.Clicked.Add(() => Raise(CLICK_OHTER_LORD, OtherLord));
        mBtnCollect.Clicked.Add(OnClickCollect);
        mBtnShare.Clicked.Add(OnClickShare);
        mBtnShare.Owner.SetActive(SharePosSubPanelService.SharesPlaces);
        anchor = mUIRect.Add<OnTile>();
        anchor.Ring = mMark;
        AddButton(mFirst);
        AddButton(mButtonItem);
    }

    public override void OnShow(VarStore? varStore)
    {
        if (varStore?.Get<RedeployPanelService.Arguments>() is { } clicked)
            Update(clicked);
        base.OnShow(varStore);
    }

    public override void OnHide()
    {
        // The map may have moved so far to the right to make room for the card that the event buttons, which show again
        // now, would cover the city.
        if (cityOnRight is { } city && Helper.GUI.GetPanel<MainPanel>()?.EventsCover(CityArea) == true)
            Map.ShowTogether(new(city.nPosX, city.nPosY), shownTile);
        cityOnRight = null;
        base.OnHide();
    }

    /// <summary>
    /// Keeps the map where it is when this window closes. Called when the player has dragged the map, because it would
    /// otherwise move back.
    /// </summary>
    public void KeepView() => cityOnRight = null;

    /// <summary>Whether the view has moved so far away that the map uses the tile's object for another place.</summary>
    public bool IsLeftBehind => place is not null && Map.GetTileByDataCoord(shownTile.x, shownTile.y) != place.Tile;

    /// <summary>Whether the place is a trade house.</summary>
    public bool IsTradeHouse => place?.TradeHouse is not null;

    public void Update(RedeployPanelService.Arguments clicked)
    {
        if (Map.TileMap is not { } map)
            return;
        var tile = clicked.Tile;
        var isOtherTile =
            place is not { Tile: var oldTile } || oldTile.dataX != tile.dataX || oldTile.dataY != tile.dataY;
        var hadBuilding = place?.Building is not null;
        if (isOtherTile)
            linesHeightLimit = MaxLinesHeight;
        shownTile = new(tile.dataX, tile.dataY);
        place = (isOtherTile || place is null ? new(tile) : place) with
        {
            Tile = tile,
            Info = clicked.Info,
            Building = Map.WorldBuild.GetBuildInfo(clicked.Info?.BuildId ?? 0),
            // Replace the details of the previous tile immediately, because they would give the commands a wrong goal.
            Detail = Helper.worldTileCache.GetTileDetailInfo(tile.dataX, tile.dataY, bRequestDetailInfo: true),
        };
        if (place.Detail is null)
            RefreshDetails();
        if (isOtherTile || place.Building?.Coord != requestedCity)
            RequestPlaceInfo();
        // Make room again if a building has appeared, because its ring is larger.
        anchor.Init(
            map.UIPosToWorldPos(tile.localPostion),
            Canvas,
            isOtherTile || hadBuilding != (place.Building is not null) ? MoveIntoView : null
        );
        cityOnRight = FindCoveredCity(tile, map);
        ShowTitle(place);
        mImageCollect.ChangeSprite(CollectPosService.GetStar(mbCollected));
        ShowTips();
        ShowCommands();
    }

    public void UpdateTileDetail(TileDetailInfo detail)
    {
        if (place is null || (detail.ServerX, detail.ServerY) != (place.Tile.dataX, place.Tile.dataY))
            return;
        var isFirst = place.Detail is null;
        var oldCommandsHeight = mCommands.Size.Y;
        var oldCardHeight = mCard.Size.Y;
        place = place with { Detail = detail };
        ShowTitle(place);
        ShowTips();
        ShowCommands();
        // Make room again if the window has grown. A truce adds lines to the card, and a finished fort has more
        // commands than its building site.
        if (isFirst || mCommands.Size.Y > oldCommandsHeight || mCard.Size.Y > oldCardHeight)
            anchor.SetOnSettled(MoveIntoView);
    }

    // ---------- texts

    void ShowTitle(ClickedPlace place)
    {
        var tile = place.Tile;
        mTextLevel.text = place.Building is { } build ? GetTitle(build) : GetTitle(tile);
        mTextPos.text = IsHidden(tile) ? Wording.HiddenPlace : Wording.Place(tile.dataX, tile.dataY);
        mTextProvince.text = GetRegionAndProvince(tile);
        TilePicture.Show(mView, mThing, tile);
        mBtnOtherLord.Owner.SetActive(OtherLord.Length > 0);
        mBtnMail.Owner.SetActive(OtherLord.Length > 0);
    }

    /// <summary>Returns the names of the tile's region and province.</summary>
    static string GetRegionAndProvince(Tile tile)
    {
        var province = WorldMapManager.ProvinceNameAt(tile.dataX, tile.dataY);
        var region = Map.GetArea(tile.dataX, tile.dataY) is { } area
            ? API.Text.FindRegionString(PlaceNames.Region(Realm.RegionOf(WorldMapManager.ProvinceOf(area.index))))
            : null;
        return province.Length == 0 || region is null || region == province
            ? province
            : Wording.List([region, province]);
    }

    /// <summary>
    /// The name of the other player who holds the place. Empty if there is none, or if the name is secret.
    /// </summary>
    string OtherLord
    {
        get
        {
            var name = place?.Building?.PlayerName ?? place?.Detail?.Holder ?? "";
            return name == API.Role.Name || place is not null && IsHidden(place.Tile) ? "" : name;
        }
    }

    /// <summary>
    /// Returns whether the holder and the coordinates of a tile are secret, as on the island while it is open.
    /// </summary>
    static bool IsHidden(Tile tile) => Island.IsHidden(tile.dataX, tile.dataY);

    /// <summary>
    /// Returns the name of a building. A main city is named after its owner, so while that is secret, the kind of
    /// building is returned.
    /// </summary>
    public static string GetName(WorldBuildInfo build) =>
        build.Name.Length > 0 && !Island.IsCityNameHidden(build)
            ? build.Name
            : API.UITools.GetBuildName(build.CityType);

    public static string GetName(Tile tile) => API.Text.GetUIString(GetNameKey(tile));

    /// <summary>Returns the name, followed by the level if there is one.</summary>
    public static string GetTitle(WorldBuildInfo build) => AddLevel(GetName(build), build.ShownLevel);

    public static string GetTitle(Tile tile) => AddLevel(GetName(tile), tile.resLevel);

    static string AddLevel(string name, int level) => level > 0 ? Wording.Level(name, level) : name;

    /// <summary>Returns the text key of the land's name.</summary>
    static string GetNameKey(Tile tile)
    {
        var terrain = tile.GetTerrainType();
        if (terrain == LayerSetting.TypeEnum.Lake)
            return "Lake";
        if (terrain == LayerSetting.TypeEnum.River)
            return "River";
        if (Tables.Get<ResourcesBlockSerializer>()?.GetBlockName(tile.resId, tile.resLevel) is { Length: > 0 } name)
            return name;
        // "Wilderness"
        return terrain == LayerSetting.TypeEnum.DepthSea ? "OpenSea" : "Redeploy_Tip_ResourceDesc4";
    }

    public void ShowTips()
    {
        if (place is null)
            return;
        var detail = place.Detail;
        mSliderDuirability.Owner.SetActive(detail is { FullWalls: > 0 });
        if (detail is { FullWalls: > 0 })
        {
            mSliderDuirability.Value = (float)detail.Walls / detail.FullWalls;
            // On the island the strength of other players' cities is secret, so show only the percentage.
            var isStrengthSecret =
                place.IsHolderSecret
                && place.Building?.CityType is >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_S;
            mTextDurability.text = isStrengthSecret
                ? Wording.Percent(detail.Walls * 100L / detail.FullWalls)
                : API.Text.GetUIString("HeroCardInfoPanel_Scale", detail.Walls, detail.FullWalls);
        }
        var lines = detail is null ? [] : RedeployTipsStyle.Create(place)?.GetLines() ?? [];
        PlaceParts(GetHeightOfFittingLines(lines));
        mTips.Fill(lines);
    }
}
