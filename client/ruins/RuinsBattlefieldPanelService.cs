namespace Ordovan.GameLogic.Service;

/// <summary>The service for the window with the list of all ruins.</summary>
public sealed class RuinsBattlefieldPanelService : WindowService<RuinsBattlefieldPanel>
{
    protected override void OnStart(VarStore? varStore) => Listen(EventDefine.OnWorldTrendChange, _ => Fill());

    protected override void OnShown(RuinsBattlefieldPanel panel) => Fill();

    void Fill() => Shown?.Fill(Tables.Get<DEraRegionSer>()?.GetEraRegionInfo() ?? []);
}
