namespace Ordovan.GameLogic.Service;

/// <summary>The player's medals. An argument names the one to begin with.</summary>
public sealed class CollectionsPanelService : WindowService<CollectionsPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.Refresh());
        foreach (var count in (string[])[RolePropertyManager.MEDALCUR, RolePropertyManager.MEDALMAX]) Follow(count, () => Shown?.Refresh());
        Keep(new PlayerMedalRecord(), () => Shown?.Refresh());
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        // What is shown now works for the lord.
        API.DataService.Running<LordDataService>()?.RequeryRoleBuff();
        return true;
    }
}
