namespace Ordovan.GameLogic.Service;

public sealed class RuinsBattlefieldPanelService : WindowService<RuinsBattlefieldPanel>
{
    protected override void OnStart(VarStore? varStore) => Listen(EventDefine.OnWorldTrendChange, _ => Fill());

    protected override void OnShown(RuinsBattlefieldPanel panel) => Fill();

    void Fill() => Shown?.Fill(Tables.Get<DEraRegionSer>()?.GetEraRegionInfo() ?? []);
}
