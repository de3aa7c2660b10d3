using TileInfo = Ordovan.GameLogic.Scene.World.TileInfo;

namespace Ordovan.GameLogic.UI;

/// <summary>Lies on the map beside a tile: what it is, whose it is, and what the player can order there.</summary>
[Layout("RedeployPanel")]
public sealed partial class RedeployPanel() : IPanel("RedeployPanel")
{
    /// <summary>How much of the ring's picture a city takes, and a field.</summary>
    const float CityRing = 0.85f, FieldRing = 0.36f;
    const float Gap = 10;

    [Child("UI")] SceneObject mUIRect = null!;
    [Child("UI/Mark")] CanvasRect mMark = null!;
    [Child("UI/SubGo/btns")] CanvasRect mCommands = null!;
    [Child("UI/SubGo/Card")] CanvasRect mCard = null!;
    [Child("UI/SubGo/Title")] CanvasRect mTitle = null!;
    [Child("UI/SubGo/Tips")] CanvasRect mTipsRect = null!;
    [Child("UI/SubGo/Card/Close")] CButton mBtnClose = null!;
    [Child("UI/SubGo/Card/View/Land")] CRawImage mView = null!;
    [Child("UI/SubGo/Title/pos")] CText mTextPos = null!;
    [Child("UI/SubGo/Title/level")] CText mTextLevel = null!;
    [Child("UI/SubGo/Title/province")] CText mTextProvince = null!;
    [Child("UI/SubGo/Title/durability")] Slider mSliderDuirability = null!;
    [Child("UI/SubGo/Title/durability/value")] CText mTextDurability = null!;
    [Child("UI/SubGo/Tips/RedeployTipsListSubUIR/LoopVerticalScrollRect")] LoopVerticalScrollRect mTips = null!;
    [Child("UI/SubGo/OtherButton")] CButton mBtnOtherLord = null!;
    [Child("UI/SubGo/BtnCollect")] CButton mBtnCollect = null!;
    [Child("UI/SubGo/BtnCollect/Icon")] CImage mImageCollect = null!;
    [Child("UI/SubGo/BtnShare")] CButton mBtnShare = null!;

    OnTile place = null!;
    TileInfo? mTileInfo;
    Tile? mTile;
    WorldBuildInfo? mBuildInfo;
    TileDetailInfo? mTileDetailInfo;

    static WorldMapManager Map => WorldMapManager.Instance;

    public override void OnStart()
    {
        base.OnStart();
        mTips.SetCellClass<RedeployTipsCell>();
        mBtnClose.Clicked.Add(Close);
        mBtnOtherLord.Clicked.Add(() => DispatchEvent(new BubbleEvent(CLICK_OHTER_LORD, VarStores.Of(mBuildInfo?.PlayerName))));
        mBtnCollect.Clicked.Add(OnClickCollect);
        mBtnShare.Clicked.Add(OnClickShare);
        mBtnShare.Owner.SetActive(ShellService.Replaced<SharePosSubPanelService>());
        place = mUIRect.Add<OnTile>();
        StartCommands();
    }

    public override void OnShow(VarStore? varStore)
    {
        Update(varStore);
        base.OnShow(varStore);
    }

    public void Update(VarStore? varStore)
    {
        if (varStore?.GetCount() is not > 1 || varStore.GetObject(1) is not Tile tile || Map.TileMap is not { } map) return;
        var another = mTile is not { } shown || (shown.dataX, shown.dataY) != (tile.dataX, tile.dataY);
        (mTileInfo, mTile) = (varStore.GetObject(0) as TileInfo, tile);
        mBuildInfo = Map.WorldBuild.GetBuildInfo(mTileInfo?.BuildId ?? 0);
        // What was known of the tile before would give its commands a wrong goal.
        mTileDetailInfo = Helper.worldTileCache.GetTileDetailInfo(tile.dataX, tile.dataY, true);
        if (mTileDetailInfo is null) Helper.worldTileCache.RequestTileDedailInfo(tile.dataX, tile.dataY);
        place.Init(map.UIPosToWorldPos(tile.localPostion), Canvas);
        Arrange();
        // Only once: the land may still be moving.
        if (another && SceneSign.StepClear(SceneSign.AreaOf([mCommands.Owner, mCard.Owner], Canvas?.Eye)) is var step && step != default) map.Shift(step);
        ShowTitle(tile);
        ShowCollected();
        ShowTips();
        ShowCommands();
    }

    /// <summary>All close to the ring.</summary>
    void Arrange()
    {
        var ring = mBuildInfo is null ? FieldRing : CityRing;
        mMark.LocalScale = new(ring);
        var half = mMark.Size.X * ring / 2 + Gap;
        mCommands.AnchoredPosition = mCommands.AnchoredPosition with { X = -half - mCommands.Size.X / 2 };
        var shift = half + mCard.Size.X / 2 - mCard.AnchoredPosition.X;
        foreach (var part in (ReadOnlySpan<Component>)[mCard, mTitle, mTipsRect, mBtnOtherLord, mBtnCollect, mBtnShare])
            ((CanvasRect)part.Transform).AnchoredPosition += new Vector2(shift, 0);
    }

    public void UpdateTileDetail(TileDetailInfo detail)
    {
        if (mTile is not { } tile || (detail.ServerX, detail.ServerY) != (tile.dataX, tile.dataY)) return;
        mTileDetailInfo = detail;
        ShowTips();
        ShowCommands();
    }

    public override void OnDestroy()
    {
        if (UIPrefab is not null) mTips.ClearCells(true);
        base.OnDestroy();
    }

    // ---------- what is written about it

    void ShowTitle(Tile tile)
    {
        var (name, level) = mBuildInfo is { } build ? (NameOf(build), build.Level) : (NameOf(tile), tile.resLevel);
        mTextLevel.text = level > 0 ? $"{name}, {API.Text.GetUIString("UI_Level", level)}" : name;
        mTextPos.text = API.Text.GetUIString("UIRedeploy_Info", tile.dataX, tile.dataY);
        mTextProvince.text = API.Text.GetRegionString(WorldMapManager.GetRegionCityName2(tile.dataX, tile.dataY));
        API.UITools.SetRawImage(mView, ResourceDefine.BackgroundPath, mBuildInfo is null ? "TileLand" : "TileCity", "default");
        mBtnOtherLord.Owner.SetActive(mBuildInfo is { PlayerUID.Length: > 0 } city && city.PlayerUID != API.Role.UniqueId);
    }

    static string NameOf(WorldBuildInfo build) => build.Name.Length > 0 ? build.Name : API.UITools.GetBuildName(build.CityType);

    static string NameOf(Tile tile) => API.Text.GetUIString(KeyOf(tile));

    static string KeyOf(Tile tile) => tile.GetTerrainType() switch
    {
        LayerSetting.TypeEnum.Lake => "Lake",
        LayerSetting.TypeEnum.River => "River",
        _ => API.Serial.GetSerializer<ResourcesBlockSerializer>()?.GetBlockName(tile.resId, tile.resLevel) is { Length: > 0 } name ? name : "Redeploy_Tip_ResourceDesc4",
    };

    void ShowTips()
    {
        var detail = mTileDetailInfo;
        mSliderDuirability.Owner.SetActive(detail is { nBuildTotalValue: > 0 });
        if (detail is { nBuildTotalValue: > 0 })
        {
            mSliderDuirability.Value = (float)detail.nBuildCurValue / detail.nBuildTotalValue;
            mTextDurability.text = API.Text.GetUIString("HeroCardInfoPanel_Scale", detail.nBuildCurValue, detail.nBuildTotalValue);
        }
        mTips.SetObjectsToFill(detail is null ? [] : Tips(detail).ToList());
        mTips.RefillCells();
    }

    IEnumerable<RedeployTip> Tips(TileDetailInfo detail)
    {
        var free = detail.strOwnerName.Length == 0;
        yield return new("tip", "RedeployTips23", free ? API.Text.GetUIString("Redeploy_Tip_ResourceDesc7") : detail.strOwnerName);
        if (!free) yield return new("tip1", "RedeployTips2", detail.notFormatAllianceName is { Length: > 0 } alliance ? alliance : API.Text.GetUIString("Redeploy_Tip_ResourceDesc12"));
        if (detail.nOutput > 0) yield return new("tip4", YieldOf(mTile!.resId), API.Text.GetUIString("UIRedeploy19", detail.nOutput));
        if (detail.nDefendersCount > 0) yield return new("tip2", "RedeployTips12", Troops.ToString());
        if (detail.lAvoidWarTime > GameTime.GetServerTimestamp) yield return new("tip3", "RedeployTips7", "", detail.lAvoidWarTime);
    }

    /// <summary>Soldiers who guard the field.</summary>
    int Troops => mTile is not { } tile ? 0
        : (API.Serial.GetSerializer<npc_army_confSerializer>()?.GetNpcArmy(DSerMgr.Ins.GetGridNpcRandConfigId(tile.resId, tile.resLevel))?.Soliders ?? 0)
            * DSerMgr.Ins.GetGridNpcRandCount(tile.resId, tile.resLevel);

    static string YieldOf(int field) => (ResType)field switch
    {
        ResType.RESOURCE_TYPE_WOOD => "RedeployTips10",
        ResType.RESOURCE_TYPE_METAL => "RedeployTips9",
        ResType.RESOURCE_TYPE_STONE => "RedeployTips11",
        _ => "RedeployTips8",
    };
}
