using TileInfo = Ordovan.GameLogic.Scene.World.TileInfo;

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

    TileInfo? mTileInfo;
    Tile? mTile;
    IntVector2 shownTile;
    WorldBuildInfo? mBuildInfo;
    TileDetailInfo? mTileDetailInfo;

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
        StartCommands();
    }

    public override void OnShow(VarStore? varStore)
    {
        if (varStore?.Get<RedeployPanelService.Arguments>() is { } clicked)
            Update(clicked);
        base.OnShow(varStore);
    }

    /// <summary>Whether the view has moved so far away that the map uses the tile's object for another place.</summary>
    public bool IsLeftBehind => mTile is not null && Map.GetTileByDataCoord(shownTile.x, shownTile.y) != mTile;

    public void Update(RedeployPanelService.Arguments clicked)
    {
        if (Map.TileMap is not { } map)
            return;
        var tile = clicked.Tile;
        var isOtherTile = mTile is not { } oldTile || oldTile.dataX != tile.dataX || oldTile.dataY != tile.dataY;
        var hadBuilding = mBuildInfo is not null;
        if (isOtherTile)
        {
            warFortOrders = [];
            maxLinesHeight = MaxLinesHeight;
        }
        mTileInfo = clicked.Info;
        mTile = tile;
        shownTile = new(tile.dataX, tile.dataY);
        mBuildInfo = Map.WorldBuild.GetBuildInfo(mTileInfo?.BuildId ?? 0);
        // Replace the details of the previous tile immediately, because they would give the commands a wrong goal.
        mTileDetailInfo = Helper.worldTileCache.GetTileDetailInfo(tile.dataX, tile.dataY, bRequestDetailInfo: true);
        if (mTileDetailInfo is null)
            Helper.worldTileCache.RequestTileDedailInfo(tile.dataX, tile.dataY);
        if (isOtherTile || mBuildInfo?.Coord != requestedCity)
            RequestPlaceInfo();
        // Make room again if a building has appeared, because its ring is larger.
        anchor.Init(
            map.UIPosToWorldPos(tile.localPostion),
            Canvas,
            isOtherTile || hadBuilding != (mBuildInfo is not null) ? MoveIntoView : null
        );
        isCardOnLeft = CoversOwnCity(tile, map);
        ShowTitle(tile);
        mImageCollect.ChangeSprite(CollectPosService.GetStar(mbCollected));
        ShowTips();
        ShowCommands();
    }

    /// <summary>Requests the effects at the place, and what the alliance can do there.</summary>
    public void RequestPlaceInfo()
    {
        // A building site has no effects yet.
        if (mBuildInfo is { Level: > 0 } ownBuilding && IsOwnAlliance(ownBuilding.AllianceName))
            API.DataService.Running<TileBuffDataSvr>()
                ?.QueryTileBuff(ownBuilding.ServerX, ownBuilding.ServerY, ownBuilding.CityType);
        RequestCityOptions();
    }

    public void UpdateTileDetail(TileDetailInfo detail)
    {
        if (mTile is not { } tile || (detail.ServerX, detail.ServerY) != (tile.dataX, tile.dataY))
            return;
        var isFirst = mTileDetailInfo is null;
        var oldCommandsHeight = mCommands.Size.Y;
        var oldCardHeight = mCard.Size.Y;
        mTileDetailInfo = detail;
        ShowTitle(tile);
        ShowTips();
        ShowCommands();
        // Make room again if the window has grown. A truce adds lines to the card, and a finished fort has more
        // commands than its building site.
        if (isFirst || mCommands.Size.Y > oldCommandsHeight || mCard.Size.Y > oldCardHeight)
            anchor.SetOnSettled(MoveIntoView);
    }

    // ---------- texts

    void ShowTitle(Tile tile)
    {
        mTextLevel.text = mBuildInfo is { } build ? GetTitle(build) : GetTitle(tile);
        mTextPos.text = IsHidden(tile) ? Wording.HiddenPlace : Wording.Place(tile.dataX, tile.dataY);
        mTextProvince.text = GetRegionAndProvince(tile);
        TilePicture.Show(mView, mThing, tile);
        mBtnOtherLord.Owner.SetActive(OtherLord.Length > 0);
        mBtnMail.Owner.SetActive(OtherLord.Length > 0);
    }

    /// <summary>Returns the names of the tile's region and province.</summary>
    static string GetRegionAndProvince(Tile tile)
    {
        var province = API.Text.GetRegionString(WorldMapManager.GetRegionCityName2(tile.dataX, tile.dataY));
        var region = Map.GetArea(tile.dataX, tile.dataY) is { } area
            ? API.Text.FindRegionString(
                PlaceNames.Region(Realm.RegionOf(WorldMapManager.GetRegionProvinceId(area.index)))
            )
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
            var name = mBuildInfo?.PlayerName ?? mTileDetailInfo?.strOwnerName ?? "";
            return name == API.Role.Name || mTile is { } tile && IsHidden(tile) ? "" : name;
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
        var detail = mTileDetailInfo;
        mSliderDuirability.Owner.SetActive(detail is { nBuildTotalValue: > 0 });
        if (detail is { nBuildTotalValue: > 0 })
        {
            mSliderDuirability.Value = (float)detail.nBuildCurValue / detail.nBuildTotalValue;
            // On the island the strength of other players' cities is secret, so show only the percentage.
            var isStrengthSecret =
                mTile is { } tile
                && IsHidden(tile)
                && detail.strOwnerName != API.Role.Name
                && mBuildInfo?.CityType is >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_S;
            mTextDurability.text = isStrengthSecret
                ? Wording.Percent(detail.nBuildCurValue * 100L / detail.nBuildTotalValue)
                : API.Text.GetUIString("HeroCardInfoPanel_Scale", detail.nBuildCurValue, detail.nBuildTotalValue);
        }
        var lines = View is { } view ? RedeployTipsStyle.Create(view)?.GetLines() ?? [] : [];
        PlaceParts(GetHeightOfFittingLines(lines));
        mTips.Fill(lines);
    }

    TileView? View =>
        mTile is null || mTileDetailInfo is not { } detail ? null : new(mTile, mTileInfo, mBuildInfo, detail);
}
