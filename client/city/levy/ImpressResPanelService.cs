namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window for free levies. If the player opens it at a building that increases the production of a resource, such
/// as a sawmill, this resource is selected first.
/// </summary>
public sealed class ImpressResPanelService : LevyService<ImpressResPanel>
{
    /// <summary>The kind of building where the player opened the window.</summary>
    public sealed record Arguments(int Building);

    protected override ImpressResPanel? ShowPanel(VarStore? varStore)
    {
        var building = varStore?.Get<Arguments>()?.Building;
        var resource = ResTradeHelper.Kinds.FirstOrDefault(kind => NextLevy.MillOf(kind) == building, ResType.None);
        return Helper.GUI.ShowPanel<ImpressResPanel>(VarStores.Of(resource));
    }

    protected override void OnPanel(ImpressResPanel panel)
    {
        base.OnPanel(panel);
        panel.On(ImpressResPanel.OnImport, resource =>
        {
            API.UIService.Close(this);
            API.UIService.Open<CostImpressResPanelService>(resource);
        });
    }
}
