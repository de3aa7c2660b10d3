namespace Ordovan.GameLogic.Service;

/// <summary>Has smiths make equipment.</summary>
public sealed class EquipCompoundPanelService : WindowService<EquipCompoundPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.Refresh());
        Listen(EventDefine.CapitalRecord_Change, _ => Shown?.Refresh());
    }
}
