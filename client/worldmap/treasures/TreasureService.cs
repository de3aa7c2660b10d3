namespace Ordovan.GameLogic.Service;

/// <summary>
/// The base of the services for windows about treasures, singularities, and buildings where robbers live. Names and
/// comments here call all of them treasures. The window sends armies there, and closes when the treasure is gone.
/// </summary>
public abstract class TreasureService<TPanel> : WindowService<TPanel>
    where TPanel : FoundTreasurePanel, new()
{
    int x;
    int y;

    protected static WorldMapManager Map => WorldMapManager.Instance;

    /// <summary>Returns whether the treasure is still there.</summary>
    protected virtual bool IsThere(int x, int y) => Map.WorldBuild.GetBuildInfo(x, y) is not null;

    /// <summary>Reads the treasure's tile from the arguments of the window.</summary>
    protected abstract (int X, int Y) GetPlace(VarStore? varStore);

    /// <summary>The purpose of the marches to the treasure.</summary>
    protected virtual MarchType Purpose => MarchType.PURPOSE_TYPE_FIGHT;

    protected override void OnStart(VarStore? varStore)
    {
        (x, y) = GetPlace(varStore);
        Listen(Map.DetailsReceived, UpdateTileDetail);
        ListenToAll(
            () => Shown?.ShowStandingOrder(),
            EventDefine.AutoArmyRecord_Change,
            EventDefine.ArmyInfoDataView_Change
        );
        FollowPlace(x, y, () =>
        {
            if (!IsThere(x, y))
                RequestClose();
        });
    }

    protected override void OnPanel(TPanel panel)
    {
        panel.On(FoundTreasurePanel.SendArmy, () => ChooseArmy(Purpose));
        panel.On(FoundTreasurePanel.ToggleStandingOrder, () =>
        {
            if (panel.WaitingArmies is { Count: > 0 } armies)
                foreach (var army in armies)
                    ArmyInfoService.EndStandingOrder(army.strUID);
            else
                AdvancedOrders.StartStandingOrder(() =>
                    ChooseArmy(
                        Purpose == MarchType.PURPOSE_TYPE_Defend
                            ? MarchType.PURPOSE_TYPE_AUTO_DEFEND
                            : MarchType.PURPOSE_TYPE_AUTO_EXPEDITION
                    )
                );
        });
        panel.On(FoundTreasurePanel.SendArmiesTogether, () =>
        {
            API.UIService.Open<ChooseFortPanelService>(
                new ChooseFortPanelService.Arguments(new(x, y), MarchType.PURPOSE_TYPE_FIGHT, panel.Name)
            );
            API.UIService.Close(this);
        });
    }

    protected override void OnShown(TPanel panel)
    {
        if (Helper.worldTileCache.GetTileDetailInfo(x, y, bRequestDetailInfo: true) is { } detail)
            panel.UpdateTileDetail(detail);
        else
            Helper.worldTileCache.RequestTileDedailInfo(x, y);
    }

    /// <summary>Lets the player choose an army for the march to the treasure.</summary>
    void ChooseArmy(MarchType purpose)
    {
        var plan = new MapMarch(purpose, x, y)
        {
            Troops = Shown?.Soldiers ?? 0,
            Level = Helper.worldTileCache.GetTileDetailInfo(x, y)?.GuardLevel ?? 0,
            Guards = NpcArmies.GetHeroes(Shown?.GuardArmy ?? 0),
        };
        API.UIService.Open<ChooseArmyPanelService>(new ChooseArmyPanelService.Arguments(plan, Shown?.Lesson ?? ""));
        API.UIService.Close(this);
    }

    /// <summary>Shows new details about the treasure's tile. Those of other tiles are ignored.</summary>
    public void UpdateTileDetail(TileDetailInfo detail)
    {
        if ((detail.ServerX, detail.ServerY) == (x, y))
            Shown?.UpdateTileDetail(detail);
    }

    protected override void OnStop() => API.Event.Send(EventDefine.TilePanel_Closed);
}
