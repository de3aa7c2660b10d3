using TileInfo = Ordovan.GameLogic.Scene.World.TileInfo;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window beside a clicked tile on the map: what it is, who holds it, and what the player can order there.
/// </summary>
[Layout("RedeployPanel")]
public sealed partial class RedeployPanel : IPanel, IFollowsRights
{
    /// <summary>The usual size of the ring around a building, relative to the ring's picture.</summary>
    const float CityRingScale = 0.85f;

    /// <summary>The size of the ring around a field, relative to the ring's picture.</summary>
    const float FieldRingScale = 0.36f;

    const float Gap = 10;

    /// <summary>The distance from the middle of a city to its walls.</summary>
    const float CityHalfWidth = 110;

    /// <summary>The distance from the foot of a city to the top of its towers.</summary>
    const float CityHeight = 200;

    /// <summary>The height of the card's picture.</summary>
    const float CardPictureHeight = 180;

    /// <summary>The maximum height of the lines below the picture.</summary>
    const float MaxLinesHeight = 350;

    /// <summary>The height of the frame's edge.</summary>
    const float CardEdgeHeight = 16;

    /// <summary>The minimum height of the lines below the picture when the card is shortened.</summary>
    const float MinLinesHeight = 200;

    /// <summary>The height by which the card becomes shorter in each step when it doesn't fit on the screen.</summary>
    const float LineHeight = 20;

    /// <summary>The height of the durability bar above the lines.</summary>
    const float BarHeight = 30;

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

    /// <summary>The component that keeps the card beside its tile when the map moves.</summary>
    OnTile anchor = null!;

    /// <summary>
    /// Whether the card is to the left of the commands, because it would otherwise cover a city of the player.
    /// </summary>
    bool isCardOnLeft;

    /// <summary>
    /// The greatest height of the lines with which the card fits between the bars of the main screen.
    /// </summary>
    float maxLinesHeight = MaxLinesHeight;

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

    /// <summary>The part of the screen that the commands cover.</summary>
    public Rect CommandsArea =>
        offeredCommands.Count == 0
            ? default
            : SceneSign.AreaOf([buttons[0].Owner, buttons[offeredCommands.Count - 1].Owner], Canvas?.Camera);

    /// <summary>
    /// Moves the map so that the bars of the main screen don't cover this window. If there isn't enough room, the
    /// commands may cover the list of marches, which then becomes shorter, or the card is shortened, because its lines
    /// can be scrolled. If even that doesn't help, at least the card stays visible.
    /// </summary>
    void MoveIntoView()
    {
        var step = FindMapStep(canCoverMarches: false)
            ?? FindMapStep(canCoverMarches: true)
            ?? ShortenCard(canCoverMarches: false)
            ?? ShortenCard(canCoverMarches: true)
            ?? SceneSign.OffsetToFreeSpace(SceneSign.AreaOf(mCard, Canvas?.Camera));
        if (step == default)
            return;
        Map.TileMap?.MoveByPixels(step);
        // Check again after this step, because there may now be room for the commands too.
        anchor.SetOnSettled(MoveIntoView);
    }

    /// <summary>Returns how far to move the map so that the bars of the main screen don't cover this window.</summary>
    /// <returns>Null when there is no room for both the commands and the card.</returns>
    Vector2? FindMapStep(bool canCoverMarches)
    {
        var area = SceneSign.AreaOf([mCommands.Owner, mCard.Owner], Canvas?.Camera);
        var step = SceneSign.OffsetToFreeSpace(area, canCoverMarches);
        return SceneSign.IsCovered(area with { X = area.X + step.X, Y = area.Y + step.Y }, canCoverMarches)
            ? null
            : step;
    }

    /// <summary>
    /// Shortens the card just enough that it fits on the screen after a small move of the map, so that the place itself
    /// stays visible. Returns that move, or null if nothing helps.
    /// </summary>
    /// <param name="canCoverMarches">Whether the commands may cover the list of marches, which then becomes
    /// shorter.</param>
    Vector2? ShortenCard(bool canCoverMarches)
    {
        var maxStep = SceneSign.AreaOf(mCard, Canvas?.Camera).Width;
        var shortenedBy = 0f;
        Vector2? best = null;
        for (
            var reduction = 0f;
            maxLinesHeight - reduction >= MinLinesHeight && !(best?.Length() < maxStep);
            reduction += LineHeight
        )
        {
            if (FindStepWithShorterCard(reduction, canCoverMarches) is not { } step)
                continue;
            if (best is not null && step.Length() >= maxStep)
                continue;
            best = step;
            shortenedBy = reduction;
        }
        if (shortenedBy == 0)
            return best;
        maxLinesHeight = mTipsRect.Size.Y - shortenedBy;
        ShowTips();
        return best;
    }

    /// <summary>Returns how far to move the map for a card that is shorter by the given height.</summary>
    /// <returns>Null when the card or the commands would still be covered.</returns>
    Vector2? FindStepWithShorterCard(float reduction, bool canCoverMarches)
    {
        var card = SceneSign.AreaOf(mCard, Canvas?.Camera);
        reduction *= card.Height / mCard.Size.Y;
        card = card with { Y = card.Y + reduction / 2, Height = card.Height - reduction };
        var step = SceneSign.OffsetToFreeSpace(card);
        return IsFree(card) && (offeredCommands.Count == 0 || IsFree(CommandsArea, canCoverMarches)) ? step : null;

        bool IsFree(Rect area, bool canCoverMarches = false)
        {
            var moved = area with { X = area.X + step.X, Y = area.Y + step.Y };
            return moved.X >= 0
                && moved.X + moved.Width <= Screen.Width
                && !SceneSign.IsCovered(moved, canCoverMarches);
        }
    }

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
        RequestWarInfo();
    }

    /// <summary>
    /// Returns whether the card would cover a city of the player in its usual place to the right of the tile.
    /// </summary>
    bool CoversOwnCity(Tile tile, TileMap map)
    {
        if (API.Camera.CurSceneCamera is not { Alive: true } camera)
            return false;
        var tileOnScreen = camera.ToScreen(map.UIPosToWorldPos(tile.localPostion));
        var unit = Canvas.ScaleFor(new(GuiSystem.ORIGIN_UI_WIDTH, GuiSystem.ORIGIN_UI_HEIGHT));
        var cardStart = RingRadius + Gap;
        return Cities?.CityList.Exists(IsUnderCard) == true;

        bool IsUnderCard(City city)
        {
            var cityOnScreen = camera.ToScreen(map.UIPosToWorldPos(map.GetUIPosByData(city.nPosX, city.nPosY)));
            var offset = (cityOnScreen - tileOnScreen) / unit;
            if (Canvases.IsRightToLeft)
                offset.X = -offset.X;
            return offset.X > cardStart
                && offset.X < cardStart + mCard.Size.X + CityHalfWidth
                && Math.Abs(offset.Y) < (CardPictureHeight + MaxLinesHeight + CityHeight) / 2;
        }
    }

    float RingRadius => mMark.Size.X * (mBuildInfo is null ? FieldRingScale : CityRingScale) / 2;

    /// <summary>
    /// Returns the width of a building relative to a player's city of level 1, within certain limits.
    /// </summary>
    static float GetRelativeWidth(WorldBuildInfo build)
    {
        const float minWidth = 0.75f;
        const float maxWidth = 1.8f;
        if (
            MapCity.Get(build.ServerX, build.ServerY, default)?.mResPair is not { } pair
            || MapSprites.GetCity(MapCity.PlayerStyle, 1) is not { } defaultCity
            || MapSprites.GetSheet(pair.PrefabPath).GetValueOrDefault(pair.SpriteName) is not { } sprite
        )
            return 1;
        return Math.Clamp(sprite.Area.Width / defaultCity.Area.Width, minWidth, maxWidth);
    }

    /// <summary>Moves the commands close to the ring, even if they are smaller than usual.</summary>
    void PlaceCommands()
    {
        var x = -RingRadius - Gap - mCommands.Size.X * mCommands.LocalScale.X / 2;
        mCommands.AnchoredPosition = mCommands.AnchoredPosition with { X = x };
    }

    /// <summary>Places everything close to the ring, and makes the card as high as its lines.</summary>
    void PlaceParts(float linesHeight)
    {
        // Let the front of the ring pass just above the names.
        const float ringPerNamesHeight = -0.0042f;
        anchor.RingScale = mBuildInfo is not { } build
            ? new(FieldRingScale)
            : new(
                CityRingScale * GetRelativeWidth(build),
                MapCity.Get(build.ServerX, build.ServerY, default)?.NamesHeight * ringPerNamesHeight ?? CityRingScale,
                1
            );
        // The ring lies on the ground, so a building hides its far half.
        mRing.SetActive(mBuildInfo is null);
        mRingBefore.SetActive(mBuildInfo is not null);
        var distance = RingRadius + Gap;
        PlaceCommands();
        var cardX = distance + mCard.Size.X / 2;
        if (isCardOnLeft)
            cardX = -distance - mCommands.Size.X - Gap - mCard.Size.X / 2;
        var shift = cardX - mCard.AnchoredPosition.X;
        var oldHeight = mCard.Size.Y;
        var headHeight = CardPictureHeight + (mTileDetailInfo is { nBuildTotalValue: > 0 } ? BarHeight : 0);
        mCard.Size = mCard.Size with { Y = headHeight + linesHeight + CardEdgeHeight };
        mTipsRect.Size = mTipsRect.Size with { Y = linesHeight };
        // The card grows up and down. Move its title and buttons along with its top.
        var offsetY = (mCard.Size.Y - oldHeight) / 2;
        mCard.AnchoredPosition += new Vector2(shift, 0);
        foreach (var part in (ReadOnlySpan<Component>)[mTitle, mBtnCollect, mBtnShare, mBtnMail, mBtnOtherLord])
            ((CanvasRect)part.Transform).AnchoredPosition += new Vector2(shift, offsetY);
        mTipsRect.AnchoredPosition = new(mCard.AnchoredPosition.X, (CardEdgeHeight - headHeight) / 2);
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
    static bool IsHidden(Tile tile) => RuinsBattleDataService.IsHidden(tile.dataX, tile.dataY);

    /// <summary>
    /// Returns the name of a building. A main city is named after its owner, so while that is secret, the kind of
    /// building is returned.
    /// </summary>
    public static string GetName(WorldBuildInfo build) =>
        build.Name.Length > 0 && !RuinsBattleDataService.IsCityNameHidden(build)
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

    /// <summary>
    /// Returns the height of the lines that fit completely. The marker "More" tells the player that there are others.
    /// </summary>
    float GetHeightOfFittingLines(IEnumerable<TipsInfo> lines)
    {
        var height = 0f;
        foreach (var line in lines)
        {
            if (height + RedeployTipsCell.GetHeight(line) > maxLinesHeight)
                break;
            height += RedeployTipsCell.GetHeight(line);
        }
        return height;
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
