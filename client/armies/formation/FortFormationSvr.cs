namespace Ordovan.GameLogic.Service;

/// <summary>The editor for armies that live with the alliance.</summary>
public sealed class FortFormationSvr : FormationEditorService<FortFormationPanel>
{
    const int CS_SUB_MSG_QUERY_ARMIES = 4, Away = -1;

    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        var (x, y) = varStore?.GetCount() > 4 && varStore.GetInt(2) == Away ? (varStore.GetInt(3), varStore.GetInt(4)) : (0, 0);
        // The fort below shows its armies too.
        AtEnd(static () =>
        {
            if (API.UIService.StateRunning<AllianceFortMainPanelService>()) API.UIService.Get<AllianceFortMainPanelService>()?.UpdateArmyList();
        });
        Request(() => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_UNION, VarStores.Of(CS_SUB_MSG_QUERY_ARMIES, x, y)));
    }

    /// <summary>Nobody raises an army there, so empty places don't show.</summary>
    protected override List<ArmyInfo> ArmiesOf(string city) => [.. base.ArmiesOf(city).Where(static army => army.generalUID.Length > 0)];
}
