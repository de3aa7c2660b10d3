namespace Ordovan.GameLogic.Service;

/// <summary>A window about a treasure of the map. It closes when somebody else was faster.</summary>
public abstract class TreasureService<TPanel> : WindowService<TPanel> where TPanel : FoundTreasurePanel, new()
{
    int x, y;

    protected static WorldMapManager Map => WorldMapManager.Instance;

    /// <summary>Whether it still lies there.</summary>
    protected abstract bool IsThere(int x, int y);

    protected override void OnStart(VarStore? varStore) => (x, y) = (varStore?.GetInt(0) ?? 0, varStore?.GetInt(1) ?? 0);

    protected override void OnPanel(TPanel panel)
    {
        panel.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, _ =>
        {
            if (Helper.worldTileCache.GetTileDetailInfo(x, y, true) is { } detail) panel.UpdateTileDetail(detail);
            else Helper.worldTileCache.RequestTileDedailInfo(x, y);
        });
        panel.AddEventListener(FoundTreasurePanel.Attack, _ => March(MarchType.PURPOSE_TYPE_FIGHT));
    }

    void March(MarchType purpose)
    {
        var level = Helper.worldTileCache.GetTileDetailInfo(x, y)?.nDefendersLevel ?? 0;
        API.UIService.Open<ChooseArmyPanelService>(VarStores.Of(new ChooseArmyLogicWorldMap(VarStores.Of((int)purpose, false, true, x, y, Shown?.Soldiers ?? 0, level))));
        API.UIService.Close(this);
    }

    public void UpdateTileDetail(TileDetailInfo detail)
    {
        if ((detail.ServerX, detail.ServerY) != (x, y)) return;
        if (IsThere(x, y)) Shown?.UpdateTileDetail(detail);
        else API.UIService.Close(this);
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        Map.ResetSelectedTileMapAdscrip();
        API.Event.Send(EventDefine.TilePanel_Closed, VarStores.Of(x, y));
        return true;
    }
}
