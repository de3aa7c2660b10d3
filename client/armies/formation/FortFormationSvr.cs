namespace Ordovan.GameLogic.Service;

/// <summary>The editor for armies that live with the alliance.</summary>
public sealed class FortFormationSvr : FormationEditorService<FortFormationPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        // The fort below shows its armies too.
        AtEnd(static () =>
        {
            if (API.UIService.StateRunning<AllianceFortMainPanelService>()) API.UIService.Get<AllianceFortMainPanelService>()?.UpdateArmyList();
        });
    }

    /// <summary>Nobody raises an army there, so empty places don't show.</summary>
    protected override List<ArmyInfo> ArmiesOf(string city) => [.. base.ArmiesOf(city).Where(static army => army.generalUID.Length > 0)];
}
