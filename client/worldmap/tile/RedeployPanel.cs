using TileInfo = Ordovan.GameLogic.Scene.World.TileInfo;

namespace Ordovan.GameLogic.UI;

/// <summary>Lies on the map beside a tile: what it is, whose it is, and what the player can order there.</summary>
[Layout("RedeployPanel")]
public sealed partial class RedeployPanel() : IPanel("RedeployPanel"), IFollowsRights
{
    /// <summary>How much of the ring's picture a city takes, and a field.</summary>
    const float CityRing = 0.85f, FieldRing = 0.36f;
    const float Gap = 10;
    /// <summary>From the middle of a city to its walls, and from its foot to the top of its towers.</summary>
    const float CityWide = 110, CityHigh = 200;
    /// <summary>The picture at its head, what the lines may take below it, and the frame's edge.</summary>
    const float CardHead = 180, MostLines = 350, CardFoot = 16;
    /// <summary>What the lines need at least, and the height of one.</summary>
    const float LeastLines = 200, Line = 20;
    /// <summary>For the walls of a building, over the lines.</summary>
    const float Bar = 30;

    [Child("UI")] SceneObject mUIRect = null!;
    [Child("UI/Mark")] CanvasRect mMark = null!;
    [Child("UI/Mark/Ring")] SceneObject mRing = null!;
    [Child("UI/Mark/Front")] SceneObject mRingBefore = null!;
    [Child("UI/SubGo/btns")] CanvasRect mCommands = null!;
    [Child("UI/SubGo/Card")] CanvasRect mCard = null!;
    [Child("UI/SubGo/Title")] CanvasRect mTitle = null!;
    [Child("UI/SubGo/Tips")] CanvasRect mTipsRect = null!;
    [Child("UI/SubGo/Card/Close")] CButton mBtnClose = null!;
    [Child("UI/SubGo/Card/View/Land")] CRawImage mView = null!;
    [Child("UI/SubGo/Card/View/Thing")] CImage mThing = null!;
    [Child("UI/SubGo/Title/pos")] CText mTextPos = null!;
    [Child("UI/SubGo/Title/level")] CText mTextLevel = null!;
    [Child("UI/SubGo/Title/province")] CText mTextProvince = null!;
    [Child("UI/SubGo/Title/durability")] Slider mSliderDuirability = null!;
    [Child("UI/SubGo/Title/durability/value")] CText mTextDurability = null!;
    [Child("UI/SubGo/Tips/RedeployTipsListSubUIR/LoopVerticalScrollRect")] LoopVerticalScrollRect mTips = null!;
    [Child("UI/SubGo/MailButton")] CButton mBtnMail = null!;
    [Child("UI/SubGo/OtherButton")] CButton mBtnOtherLord = null!;
    [Child("UI/SubGo/BtnCollect")] CButton mBtnCollect = null!;
    [Child("UI/SubGo/BtnCollect/Icon")] CImage mImageCollect = null!;
    [Child("UI/SubGo/BtnShare")] CButton mBtnShare = null!;

    OnTile place = null!;
    /// <summary>Beyond the commands, so that the city beside the tile stays in sight.</summary>
    bool cardLeft;
    /// <summary>What its lines may take between the bars.</summary>
    float most = MostLines;
    TileInfo? mTileInfo;
    Tile? mTile;
    IntVector2 shownAt;
    WorldBuildInfo? mBuildInfo;
    TileDetailInfo? mTileDetailInfo;

    static WorldMapManager Map => WorldMapManager.Instance;

    public override void OnStart()
    {
        base.OnStart();
        // A narrower window would cut it off.
        Subscriptions.Listen(EventDefine.ScreenSize_Change, _ => place.Settle(StepClear));
        mTips.SetCellClass<RedeployTipsCell>();
        // A truce has ended, or guards are back: the line goes, and other commands may come.
        mTips.AddEventListener(RedeployTipsCell.Over, _ =>
        {
            ShowTips();
            AskAgain();
        });
        mBtnClose.Clicked.Add(Close);
        mBtnMail.Clicked.Add(OnClickMail);
        mBtnOtherLord.Clicked.Add(() => Raise(CLICK_OHTER_LORD, OtherLord));
        mBtnCollect.Clicked.Add(OnClickCollect);
        mBtnShare.Clicked.Add(OnClickShare);
        mBtnShare.Owner.SetActive(SharePosSubPanelService.SharesPlaces);
        place = mUIRect.Add<OnTile>();
        place.Ring = mMark;
        StartCommands();
    }

    public override void OnShow(VarStore? varStore)
    {
        Update(varStore);
        base.OnShow(varStore);
    }

    public bool IsLeftBehind => mTile is not null && Map.GetTileByDataCoord(shownAt.x, shownAt.y) != mTile;

    /// <summary>What the commands cover of the screen.</summary>
    public Rect CommandsArea => offered.Count == 0 ? default : SceneSign.AreaOf([buttons[0].Owner, buttons[offered.Count - 1].Owner], Canvas?.Eye);

    /// <summary>
    /// Out of the way of the bars. Where not all finds room, the list of marches gives way, and then the card, whose lines can be scrolled;
    /// or else at least it stays clear.
    /// </summary>
    void StepClear()
    {
        var step = StepOf(pushes: false) ?? StepOf(pushes: true) ?? LowerCard() ?? SceneSign.StepClear(SceneSign.AreaOf(mCard, Canvas?.Eye));
        if (step == default) return;
        Map.TileMap?.Shift(step);
        // Aside of the bars there may be room for the commands, too.
        place.Settle(StepClear);
    }

    /// <returns>Null when there is no room for the commands and the card.</returns>
    Vector2? StepOf(bool pushes)
    {
        var area = SceneSign.AreaOf([mCommands.Owner, mCard.Owner], Canvas?.Eye);
        var step = SceneSign.StepClear(area, pushes);
        return SceneSign.IsCovered(area with { X = area.X + step.X, Y = area.Y + step.Y }, pushes) ? null : step;
    }

    /// <summary>As high as it can be without going so far that the place itself leaves the screen; or as it is, where nothing helps.</summary>
    Vector2? LowerCard()
    {
        var (far, lower) = (SceneSign.AreaOf(mCard, Canvas?.Eye).Width, 0f);
        Vector2? found = null;
        for (var less = 0f; most - less >= LeastLines && !(found?.Length() < far); less += Line)
            if (StepOfLower(less) is { } step && (found is null || step.Length() < far)) (found, lower) = (step, less);
        if (lower == 0) return found;
        most = mTipsRect.Size.Y - lower;
        ShowTips();
        return found;
    }

    /// <summary>For a card that is so much lower.</summary>
    /// <returns>Null when it is covered there, or the commands are.</returns>
    Vector2? StepOfLower(float less)
    {
        var card = SceneSign.AreaOf(mCard, Canvas?.Eye);
        less *= card.Height / mCard.Size.Y;
        card = card with { Y = card.Y + less / 2, Height = card.Height - less };
        var step = SceneSign.StepClear(card);
        return IsFree(card) && (offered.Count == 0 || IsFree(CommandsArea)) ? step : null;

        bool IsFree(Rect area)
        {
            var there = area with { X = area.X + step.X, Y = area.Y + step.Y };
            return there.X >= 0 && there.X + there.Width <= Screen.Width && !SceneSign.IsCovered(there);
        }
    }

    public void Update(VarStore? varStore)
    {
        if (varStore?.GetCount() is not > 1 || varStore.GetObject(1) is not Tile tile || Map.TileMap is not { } map) return;
        var another = mTile is not { } shown || (shown.dataX, shown.dataY) != (tile.dataX, tile.dataY);
        var bare = mBuildInfo is null;
        if (another) (ofWarFort, most) = ([], MostLines);
        (mTileInfo, mTile, shownAt) = (varStore.GetObject(0) as TileInfo, tile, new(tile.dataX, tile.dataY));
        mBuildInfo = Map.WorldBuild.GetBuildInfo(mTileInfo?.BuildId ?? 0);
        // What was known of the tile before would give its commands a wrong goal.
        mTileDetailInfo = Helper.worldTileCache.GetTileDetailInfo(tile.dataX, tile.dataY, true);
        if (mTileDetailInfo is null) Helper.worldTileCache.RequestTileDedailInfo(tile.dataX, tile.dataY);
        if (another || mBuildInfo?.Coord != asked) AskAboutPlace();
        // Round a new building the ring grows.
        place.Init(map.UIPosToWorldPos(tile.localPostion), Canvas, another || bare != (mBuildInfo is null) ? StepClear : null);
        cardLeft = HidesHome(tile, map);
        ShowTitle(tile);
        ShowCollected();
        ShowTips();
        ShowCommands();
    }

    /// <summary>What works there, and what the alliance can do.</summary>
    public void AskAboutPlace()
    {
        // Nothing works yet at a building site.
        if (mBuildInfo is { Level: > 0 } ours && IsOurs(ours.AllianceName))
            API.DataService.Running<TileBuffDataSvr>()?.QueryTileBuff(ours.ServerX, ours.ServerY, ours.CityType);
        AskAboutWar();
    }

    /// <summary>Whether the card would lie on a city of the player's, if it stood to the right of the tile as usual.</summary>
    bool HidesHome(Tile tile, TileMap map)
    {
        if (API.Camera.CurSceneCamera is not { Alive: true } camera) return false;
        var (here, unit) = (camera.ToScreen(map.UIPosToWorldPos(tile.localPostion)),
            Canvas.ScaleFor(new(GuiSystem.ORIGIN_UI_WIDTH, GuiSystem.ORIGIN_UI_HEIGHT)));
        var near = HalfRing + Gap;
        return Cities?.CityList.Exists(city =>
        {
            var way = (camera.ToScreen(map.UIPosToWorldPos(map.GetUIPosByData(city.nPosX, city.nPosY))) - here) / unit;
            if (Canvases.FromRight) way.X = -way.X;
            return way.X > near && way.X < near + mCard.Size.X + CityWide && Math.Abs(way.Y) < (CardHead + MostLines + CityHigh) / 2;
        }) == true;
    }

    float HalfRing => mMark.Size.X * (mBuildInfo is null ? FieldRing : CityRing) / 2;

    /// <summary>How broad a building is, beside the first city of a player.</summary>
    static float Breadth(WorldBuildInfo build)
    {
        const float least = 0.75f, most = 1.8f;
        if (MapCity.Get(build.ServerX, build.ServerY, default)?.mResPair is not { } pair || MapSprites.OfCity(MapCity.PlayerStyle, 1) is not { } usual
            || MapSprites.Of(pair.PrefabPath).GetValueOrDefault(pair.SpriteName) is not { } shown) return 1;
        return Math.Clamp(shown.Area.Width / usual.Area.Width, least, most);
    }

    /// <summary>Small ones are close to the ring, too.</summary>
    void PlaceCommands() =>
        mCommands.AnchoredPosition = mCommands.AnchoredPosition with { X = -HalfRing - Gap - mCommands.Size.X * mCommands.LocalScale.X / 2 };

    /// <summary>All close to the ring, and the card as high as its lines.</summary>
    void Arrange(float lines)
    {
        // Its front passes right above the names.
        const float toNames = -0.0042f;
        place.RingScale = mBuildInfo is not { } build ? new(FieldRing)
            : new(CityRing * Breadth(build), MapCity.Get(build.ServerX, build.ServerY, default)?.NamesAt * toNames ?? CityRing, 1);
        // It lies on the ground: whatever stands there hides the far half.
        mRing.SetActive(mBuildInfo is null);
        mRingBefore.SetActive(mBuildInfo is not null);
        var half = HalfRing + Gap;
        PlaceCommands();
        var x = cardLeft ? -half - mCommands.Size.X - Gap - mCard.Size.X / 2 : half + mCard.Size.X / 2;
        var (shift, before) = (x - mCard.AnchoredPosition.X, mCard.Size.Y);
        var head = CardHead + (mTileDetailInfo is { nBuildTotalValue: > 0 } ? Bar : 0);
        mCard.Size = mCard.Size with { Y = head + lines + CardFoot };
        mTipsRect.Size = mTipsRect.Size with { Y = lines };
        // The head stays at the upper edge.
        var up = (mCard.Size.Y - before) / 2;
        mCard.AnchoredPosition += new Vector2(shift, 0);
        foreach (var part in (ReadOnlySpan<Component>)[mTitle, mBtnCollect, mBtnShare, mBtnMail, mBtnOtherLord])
            ((CanvasRect)part.Transform).AnchoredPosition += new Vector2(shift, up);
        mTipsRect.AnchoredPosition = new(mCard.AnchoredPosition.X, (CardFoot - head) / 2);
    }

    public void UpdateTileDetail(TileDetailInfo detail)
    {
        if (mTile is not { } tile || (detail.ServerX, detail.ServerY) != (tile.dataX, tile.dataY)) return;
        var (first, commands, card) = (mTileDetailInfo is null, mCommands.Size.Y, mCard.Size.Y);
        mTileDetailInfo = detail;
        ShowTitle(tile);
        ShowTips();
        ShowCommands();
        // The card grows with what is known of the tile, as a truce, and a fort that is finished takes more commands than its building site.
        if (first || mCommands.Size.Y > commands || mCard.Size.Y > card) place.Settle(StepClear);
    }

    // ---------- what is written about it

    void ShowTitle(Tile tile)
    {
        mTextLevel.text = mBuildInfo is { } build ? TitleOf(build) : TitleOf(tile);
        mTextPos.text = IsHidden(tile) ? Wording.HiddenPlace : Wording.Place(tile.dataX, tile.dataY);
        mTextProvince.text = LandOf(tile);
        TilePicture.Show(mView, mThing, tile);
        mBtnOtherLord.Owner.SetActive(OtherLord.Length > 0);
        mBtnMail.Owner.SetActive(OtherLord.Length > 0);
    }

    /// <summary>Its region and its province.</summary>
    static string LandOf(Tile tile)
    {
        var province = API.Text.GetRegionString(WorldMapManager.GetRegionCityName2(tile.dataX, tile.dataY));
        var region = Map.GetArea(tile.dataX, tile.dataY) is { } area
            ? API.Text.FindRegionString(PlaceNames.Region(WorldMapManager.GetRegionProvinceId(area.index) / PlaceNames.ProvincesOfRegion)) : null;
        return province.Length == 0 || region is null || region == province ? province : Wording.List([region, province]);
    }

    /// <summary>Who holds the place, if it isn't the player. Where nobody sees who lives there he is nobody.</summary>
    string OtherLord
    {
        get
        {
            var name = mBuildInfo?.PlayerName ?? mTileDetailInfo?.strOwnerName ?? "";
            return name == API.Role.Name || mTile is { } tile && IsHidden(tile) ? "" : name;
        }
    }

    /// <summary>On the island, while players fight for it.</summary>
    static bool IsHidden(Tile tile) => RuinsBattleDataService.Hides(tile.dataX, tile.dataY);

    /// <summary>Main cities are called like their lords, whom nobody knows on the island.</summary>
    public static string NameOf(WorldBuildInfo build) =>
        build.Name.Length > 0 && !RuinsBattleDataService.HidesLord(build) ? build.Name : API.UITools.GetBuildName(build.CityType);

    public static string NameOf(Tile tile) => API.Text.GetUIString(KeyOf(tile));

    /// <summary>With its level, where it has one.</summary>
    public static string TitleOf(WorldBuildInfo build) => Title(NameOf(build), build.ShownLevel);
    public static string TitleOf(Tile tile) => Title(NameOf(tile), tile.resLevel);
    static string Title(string name, int level) => level > 0 ? Wording.Level(name, level) : name;

    static string KeyOf(Tile tile) => tile.GetTerrainType() switch
    {
        LayerSetting.TypeEnum.Lake => "Lake",
        LayerSetting.TypeEnum.River => "River",
        _ => API.Serial.GetSerializer<ResourcesBlockSerializer>()?.GetBlockName(tile.resId, tile.resLevel) is { Length: > 0 } name ? name
            : tile.GetTerrainType() == LayerSetting.TypeEnum.DepthSea ? "OpenSea" : "Redeploy_Tip_ResourceDesc4",
    };

    /// <summary>As many lines as there is room for. None is cut through: the sign "More" leads the player to the rest.</summary>
    float Whole(IEnumerable<TipsInfo> lines)
    {
        var height = 0f;
        foreach (var line in lines)
        {
            if (height + RedeployTipsCell.HeightOf(line) > most) break;
            height += RedeployTipsCell.HeightOf(line);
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
            // Nobody knows there how strong another's city is.
            var secret = mTile is { } tile && IsHidden(tile) && detail.strOwnerName != API.Role.Name
                && mBuildInfo?.CityType is >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_S;
            mTextDurability.text = secret ? Wording.Percent(detail.nBuildCurValue * 100L / detail.nBuildTotalValue)
                : API.Text.GetUIString("HeroCardInfoPanel_Scale", detail.nBuildCurValue, detail.nBuildTotalValue);
        }
        var lines = View is { } view ? RedeployTipsStyle.Of(view)?.GetLines() ?? [] : [];
        Arrange(Whole(lines));
        mTips.SetObjectsToFill(lines);
        mTips.RefillCells();
    }

    TileView? View => mTile is null || mTileDetailInfo is not { } detail ? null : new(mTile, mTileInfo, mBuildInfo, detail);

    /// <summary>An order for an army, with what is known of those whom it meets there.</summary>
    public ChooseArmyLogicWorldMap OrderOf(VarStore target) => new(target)
    {
        Guards = HeroManager.Instance.GuardsOf(View?.GuardArmy ?? 0),
        Back = View is { Detail: var detail } view ? (detail.nDefendersTime, view.Soldiers * detail.nDefendersCount) : default,
        // Before the server has answered nobody knows anything.
        IsHeld = mTileDetailInfo is not { } known || (known.strOwnerName.Length > 0 ? known.strOwnerName != API.Role.Name
            : known.notFormatAllianceName.Length > 0 && !IsOurs(known.notFormatAllianceName)),
    };
}
