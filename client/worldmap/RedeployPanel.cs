/*
 * Shows one map tile at a time and turns the player's taps into events. OnShow and later calls of
 * Update store the tile, its record and its building, then fill title, tips and buttons from them.
 * Update also asks the server for details, and UpdateTileDetail redraws tips and buttons when they
 * come. A button sends nothing to the server itself: it dispatches a BubbleEvent for whoever
 * listens to the panel. RedeployTipsCell draws one tip line, and KeepsClear shifts the buttons and
 * the card apart from their laid-out place.
 */
using TileInfo = Ordovan.GameLogic.Scene.World.TileInfo;

namespace Ordovan.GameLogic.UI;

/// <summary>Hangs at a tile of the map: what it is, whose it is, who guards it, and what the player can order there.</summary>
[Layout("RedeployPanel")]
public sealed partial class RedeployPanel() : IPanel("RedeployPanel")
{
    public const int CLICK_CHUZHEN = 1001, CLICK_ABANDON_TILE = 1022, CLICK_CANCLE_ABANDON_TILE = 1024;

    /// <summary>
    /// Row ids for RedeployButtonSerializer, which gives a button its icon and text key. They are
    /// separate from the CLICK event ids above.
    /// </summary>
    const int ZhuJun = 3, Battle = 10, SaoDang = 16, Abandon = 23, CancelAbandon = 24;

    [Child("UI")] SceneObject mUIRect = null!;
    [Child("UI/btns")] SceneObject mButtons = null!;
    [Child("UI/btns/Button")] SceneObject mMainButton = null!;
    [Child("UI/btns/Button2")] SceneObject mButtonItem = null!;
    [Child("UI/SubGo")] SceneObject mCard = null!;
    [Child("UI/SubGo/Title/pos")] CText mTextPos = null!;
    [Child("UI/SubGo/Title/level")] CText mTextLevel = null!;
    [Child("UI/SubGo/Title/province")] CText mTextProvince = null!;
    [Child("UI/SubGo/Tips")] LoopVerticalScrollRect mTips = null!;

    /// <summary>
    /// Holds the clones now shown. Its count also picks the template in AddButton, so it must be
    /// emptied whenever they are destroyed.
    /// </summary>
    readonly List<SceneObject> buttons = [];
    LookAtBuild lookAt = null!;
    TileInfo? mTileInfo;
    Tile? mTile;
    WorldBuildInfo? mBuildInfo;

    static WorldMapManager Map => WorldMapManager.Instance;

    public override void OnStart()
    {
        base.OnStart();
        // Both are templates: AddButton clones them and switches the clones on.
        mMainButton.SetActive(false);
        mButtonItem.SetActive(false);
        lookAt = mUIRect.Add<LookAtBuild>();
        foreach (var part in (SceneObject[])[mButtons, mCard]) part.Add<KeepsClear>().Canvas = Canvas;
        mTips.SetCellClass<RedeployTipsCell>();
    }

    public override void OnShow(VarStore? varStore)
    {
        Update(varStore);
        base.OnShow(varStore);
    }

    public void Update(VarStore? varStore)
    {
        // Needs a Tile at index 1 and an open map; otherwise the panel keeps what it showed
        // before. The record at index 0 may be missing, and then mTileInfo is null.
        if (varStore?.GetCount() is not > 1 || varStore.GetObject(1) is not Tile tile || Map.TileMap is not { } map) return;
        (mTileInfo, mTile) = (varStore.GetObject(0) as TileInfo, tile);
        // Must be set before ShowTitle and ShowButtons, which both read it.
        mBuildInfo = Map.WorldBuild.GetBuildInfo(tile.dataX, tile.dataY);
        lookAt.Init(map.UIPosToWorldPos(tile.localPostion), Canvas);
        ShowTitle(tile);
        // What is known of it may be old: the answer shows it once more.
        Helper.worldTileCache.RequestTileDedailInfo(tile.dataX, tile.dataY);
        ShowTips(Helper.worldTileCache.GetTileDetailInfo(tile.dataX, tile.dataY, false));
        ShowButtons();
    }

    public void UpdateTileDetail(TileDetailInfo detail)
    {
        // An answer can arrive after the player has tapped another tile, so details for other
        // coordinates are dropped.
        if (mTile is not { } tile || (detail.ServerX, detail.ServerY) != (tile.dataX, tile.dataY)) return;
        // Read again because the owner in this record decides which buttons ShowButtons builds.
        mTileInfo = Map.WorldTile.GetTileInfo(tile.dataX, tile.dataY);
        ShowTips(detail);
        ShowButtons();
    }

    void ShowTitle(Tile tile)
    {
        // A building on the tile goes before the land's resource. Level 0 leaves the name alone,
        // as on a tile whose resId is 0.
        var (name, level) = mBuildInfo is { } build ? (build.Name, build.Level) : (NameOf(tile), tile.resId > 0 ? tile.resLevel : 0);
        mTextLevel.text = level > 0 ? $"{name} {API.Text.GetUIString("UIUnLockRegion007", level)}" : name;
        mTextPos.text = API.Text.GetUIString("UIRedeploy_Info", tile.dataX, tile.dataY);
        mTextProvince.text = API.Text.GetRegionString(WorldMapManager.GetRegionCityName2(tile.dataX, tile.dataY));
    }

    static string NameOf(Tile tile)
    {
        // A missing serializer and an empty block name both end in the same fallback key.
        var resource = API.Serial.GetSerializer<ResourcesBlockSerializer>()?.GetBlockName(tile.resId, tile.resLevel) ?? "";
        return API.Text.GetUIString(resource.Length > 0 ? resource : "Redeploy_Tip_ResourceDesc4");
    }

    /// <summary>
    /// Null details give an empty list, which clears the lines of the tile shown before.
    /// </summary>
    void ShowTips(TileDetailInfo? detail)
    {
        List<(string Key, string Value)> lines = [];
        if (detail is not null)
        {
            lines.Add(detail.strOwnerName.Length > 0 ? ("RedeployTips23", detail.strOwnerName) : ("Redeploy_Tip_ResourceDesc7", ""));
            if (detail.notFormatAllianceName.Length > 0) lines.Add(("RedeployTips2", detail.notFormatAllianceName));
            // The range check keeps the index inside YieldKeys: resId 2 reads entry 1,
            // RedeployTips10.
            if (mTile is { resId: >= 1 and <= 4 } tile && detail.nOutput > 0) lines.Add((YieldKeys[tile.resId - 1], API.Text.GetUIString("UIRedeploy19", detail.nOutput)));
            // The server's count only decides whether the line appears; the number shown is
            // Troops, worked out from the config tables.
            if (detail.nDefendersCount > 0) lines.Add(("RedeployTips12", Troops.ToString()));
        }
        // The cells accept only pairs of two strings, so a change of this element type must be
        // made in RedeployTipsCell.SetData too.
        mTips.SetObjectsToFill(lines);
        mTips.RefillCells();
    }

    /// <summary>Crop, wood, metal, stone.</summary>
    static readonly string[] YieldKeys = ["RedeployTips8", "RedeployTips10", "RedeployTips9", "RedeployTips11"];

    /// <summary>Soldiers who guard the field.</summary>
    int Troops => mTile is { } tile
        ? (API.Serial.GetSerializer<npc_army_confSerializer>()?.GetNpcArmy(DSerMgr.Ins.GetGridNpcRandConfigId(tile.resId, tile.resLevel))?.Soliders ?? 0)
            * DSerMgr.Ins.GetGridNpcRandCount(tile.resId, tile.resLevel)
        : 0;

    // ---------- what can be ordered there

    /// <summary>Own land is kept or given up; all other fields can be fought for.</summary>
    public void ShowButtons()
    {
        // Clearing comes before the early return, so a tile with a building or without a resource
        // ends up with no buttons.
        foreach (var button in buttons) EngineObject.Destroy(button);
        buttons.Clear();
        if (mBuildInfo is not null || mTile is not { resId: > 0 } tile) return;
        // A tile without a record counts as not the player's own, and below it also counts as
        // unowned: it gets both fight and sweep.
        if (mTileInfo?.Adscription != TileAds.GRID_BELONG_SELF)
        {
            AddButton(Battle, () => Send(MarchType.PURPOSE_TYPE_FIGHT));
            if (mTileInfo?.Adscription is null or TileAds.GRID_BELONG_NULL) AddButton(SaoDang, () => Send(MarchType.PURPOSE_TYPE_SWEEP));
            return;
        }
        AddButton(ZhuJun, () => Send(MarchType.PURPOSE_TYPE_Defend));
        AddButton(SaoDang, () => Send(MarchType.PURPOSE_TYPE_SWEEP));
        // True while the abandon time still lies ahead of the server's clock; a missing service or
        // grid record compares as false. The value is fixed when the button is built, so the
        // buttons must be rebuilt once the state changes.
        var leaves = API.DataService.Running<PlayerGridInfoService>()?.GetGridInfoByPos(tile.dataX, tile.dataY)?.mAbandonTime > GameTime.GetServerTimestamp;
        AddButton(leaves ? CancelAbandon : Abandon, () => DispatchEvent(new BubbleEvent(leaves ? CLICK_CANCLE_ABANDON_TILE : CLICK_ABANDON_TILE, VarStores.Of((int)tile.dataX, (int)tile.dataY))));
    }

    void AddButton(int id, Action order)
    {
        // The first button that is really added takes the main template. If its row is missing,
        // the list stays empty and the next one takes it.
        var template = buttons.Count == 0 ? mMainButton : mButtonItem;
        if (API.Serial.GetSerializer<RedeployButtonSerializer>()?.GetButtonInfoById(id) is not { } row) return;
        if (Helper.Asset.Instantiate(template, mButtons.Transform) is not { } item) return;
        item.Name = $"Button_{id}";
        item.SetActive(true);
        item.Get<CButton>()!.Clicked.Add(order);
        item.Transform.Find("Icon")!.Owner.Get<CImage>()!.ChangeSprite(row.Icon);
        item.Transform.Find("Text")!.Owner.Get<CText>()!.text = API.Text.GetUIString(row.Name);
        buttons.Add(item);
    }

    void Send(MarchType purpose)
    {
        if (mTile is not { } tile) return;
        // While the tile's protection time lies ahead, only a message appears and no order goes
        // out. Without a record the comparison is false and the order is sent.
        if (mTileInfo?.AvoidWarTime > GameTime.GetServerTimestamp) API.CommonUI.ShowSystemText(API.Text.GetSysString("UIRedeploy47"));
        else DispatchEvent(new BubbleEvent(CLICK_CHUZHEN, VarStores.Of((int)purpose, false, true, (int)tile.dataX, (int)tile.dataY, Troops, (int)tile.resLevel)));
    }
}

/// <summary>A line about a tile.</summary>
[Layout("RedeployTipsCell")]
public sealed class RedeployTipsCell : ScrollCellBase
{
    [Child("textKey")] CText textKey = null!;
    [Child("textValue")] CText textValue = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is ValueTuple<string, string> line) (textKey.text, textValue.text) = (API.Text.GetUIString(line.Item1), line.Item2);
    }
}

/// <summary>A part of a window that follows a place of the scene, and moves aside where the main screen would cover it.</summary>
sealed class KeepsClear : Component
{
    /// <summary>
    /// The laid-out position, taken on the first pass and kept. Each shift is measured from it, so
    /// shifts do not add up.
    /// </summary>
    Vector2? home;

    public Canvas? Canvas { get; set; }

    protected override void WhenLate()
    {
        if (Canvas is not { } canvas || Transform is not CanvasRect box) return;
        var place = home ??= box.AnchoredPosition;
        var area = SceneSign.AreaOf(box, canvas.Eye);
        // Area units per unit of the box: an area 300 wide for a box 200 wide gives 1.5. The floor
        // of 1 avoids dividing by zero.
        var unit = area.Width / Math.Max(1, box.Rect.Width);
        var moved = (box.AnchoredPosition - place) * unit;
        // The present shift is taken off first, so the step is reckoned from the home place;
        // otherwise a box already moved aside would be judged by its moved position. With unit
        // 1.5, a step of 45 puts the box 30 from home.
        var step = SceneSign.StepClear(area with { X = area.X - moved.X, Y = area.Y - moved.Y });
        box.AnchoredPosition = place + step / Math.Max(0.01f, unit);
    }
}
