/*
 * Calls UpdateSelUI on the shown panel, if there is one, when a capital record or MEDALGIFTCOUNT
 * changes.
 */
namespace Ordovan.GameLogic.Service;

public sealed class GiveCollectionsPanelService : WindowService<GiveCollectionsPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.CapitalRecord_Change, _ => Shown?.UpdateSelUI());
        Follow(RolePropertyManager.MEDALGIFTCOUNT, () => Shown?.UpdateSelUI());
    }
}
