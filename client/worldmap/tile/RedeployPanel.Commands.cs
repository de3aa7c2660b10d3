namespace Ordovan.GameLogic.UI;

// What the player can order on a tile. A command joins the table together with the feature behind it.
public sealed partial class RedeployPanel
{
    public const int CLICK_CHUZHEN = 1001, CLICK_MAINCITY = 1003, CLICK_OHTER_LORD = 1017, CLICK_ABANDON_TILE = 1022, CLICK_CANCLE_ABANDON_TILE = 1024, CLICK_AVOID = 1027, CLICK_CANCLE_AVOID = 1028;

    /// <param name="Id">Its row in "RedeployButton".</param>
    sealed record Command(int Id, Func<RedeployPanel, bool> Offered, int Order, Func<RedeployPanel, VarStore> About);

    static readonly Command[] commands =
    [
        new(10, static panel => panel.mTileDetailInfo?.EnableTileFun(TileState.GRID_STATUS_BATTLE) == true,
            CLICK_CHUZHEN, To(MarchType.PURPOSE_TYPE_FIGHT)),
        new(16, static panel => panel.Held is not null || panel is { mBuildInfo: null, mTile.resId: > 0, mTileInfo.Adscription: TileAds.GRID_BELONG_NULL },
            CLICK_CHUZHEN, To(MarchType.PURPOSE_TYPE_SWEEP)),
        new(3, static panel => panel.mTileDetailInfo?.EnableTileFun(TileState.GRID_STATUS_DEFEND) == true, CLICK_CHUZHEN, To(MarchType.PURPOSE_TYPE_Defend)),
        new(13, static panel => panel.mBuildInfo is { } city && city.PlayerUID == API.Role.UniqueId, CLICK_MAINCITY, static _ => VarStores.Of()),
        new(25, static panel => panel.Home?.CanManualOpenProtect() == true, CLICK_AVOID, At),
        new(26, static panel => panel.Home is { AvoidState: WorldBuildInfo.AvoidWarState.AVOID_WAR_MANUAL }, CLICK_CANCLE_AVOID, At),
        new(23, static panel => panel.Held is { mAbandonTime: <= 0 }, CLICK_ABANDON_TILE, static panel => VarStores.Of(panel.mTile!.dataX, panel.mTile.dataY)),
        new(24, static panel => panel.Held is { mAbandonTime: > 0 }, CLICK_CANCLE_ABANDON_TILE, static panel => VarStores.Of(panel.mTile!.dataX, panel.mTile.dataY)),
    ];

    /// <summary>Armies gather at the gate of a city, wherever its walls were touched.</summary>
    static Func<RedeployPanel, VarStore> To(MarchType purpose) => panel => panel.mBuildInfo is { } city
        ? VarStores.Of((int)purpose, false, true, city.ServerX, city.ServerY, panel.Troops, city.Level)
        : VarStores.Of((int)purpose, false, true, panel.mTile!.dataX, panel.mTile.dataY, panel.Troops, panel.mTile.resLevel);

    static VarStore At(RedeployPanel panel) => VarStores.Of(panel.mBuildInfo!.ServerX, panel.mBuildInfo.ServerY);

    [Child("UI/SubGo/btns/Button")] CButton mFirst = null!;
    [Child("UI/SubGo/btns/Button2")] CButton mButtonItem = null!;

    readonly List<CButton> buttons = [];
    List<Command> offered = [];
    List<PlayerGridInfo> land = [];

    PlayerGridInfo? Held => mTile is { } tile ? land.Find(held => held.EqualCoord(tile.dataX, tile.dataY)) : null;

    /// <summary>A city of the player's.</summary>
    WorldBuildInfo? Home => mBuildInfo is { } city && city.PlayerUID == API.Role.UniqueId ? city : null;

    public void ShowLand(List<PlayerGridInfo> land)
    {
        this.land = land;
        // Whoever took it reads his own name there.
        if (mTile is { } tile && mTileDetailInfo is { } detail && Held is not null != (detail.strOwnerName == API.Role.Name)) Helper.worldTileCache.RequestTileDedailInfo(tile.dataX, tile.dataY);
        ShowCommands();
    }

    void StartCommands()
    {
        buttons.AddRange(mFirst, mButtonItem);
        for (var i = 0; i < buttons.Count; i++) Answer(i);
    }

    void Answer(int place) => buttons[place].Clicked.Add(() =>
    {
        // What the player has read there.
        if (mTile is not null && offered.ElementAtOrDefault(place) is { } command) DispatchEvent(new BubbleEvent(command.Order, command.About(this)));
    });

    void ShowCommands()
    {
        offered = mTile is null ? [] : commands.Where(command => command.Offered(this)).ToList();
        while (buttons.Count < offered.Count)
        {
            buttons.Add(EngineObject.Copy(mButtonItem.Owner, mButtonItem.Transform.Parent).Get<CButton>()!);
            Answer(buttons.Count - 1);
        }
        for (var i = 0; i < buttons.Count; i++)
        {
            buttons[i].Owner.SetActive(i < offered.Count);
            if (i >= offered.Count || API.Serial.GetSerializer<RedeployButtonSerializer>()?.GetButtonInfoById(offered[i].Id) is not { } row) continue;
            buttons[i].Owner.Name = $"Button_{row.ID}";
            buttons[i].Transform.Find("Icon")!.Owner.Get<CImage>()!.ChangeSprite(row.Icon);
            buttons[i].Transform.Find("Text")!.Owner.Get<CText>()!.text = API.Text.GetUIString(row.Name);
        }
    }
}
