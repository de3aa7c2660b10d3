namespace Ordovan.GameLogic.UI;

/// <summary>
/// Not in use: the list of repairs that players can start themselves, for example if the map shows outdated data about
/// the land. They find the same list in <see cref="SystemSettingPanel"/>.
/// </summary>
[Layout("RepairPanel")]
public sealed class RepairPanel : IPanel
{
    [Child("UIFrame/btnClose")]
    CButton mClose = null!;

    [Child("CondScroll")]
    LoopVerticalScrollRect mScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mScroll.SetCellClass<RepairPanelCell>();
        Forward(mScroll, RepairPanelCell.OnRepair);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mScroll.Fill(Tables.Get<DAutoRepairSer>()?.GetData(API.Role.WorldType) ?? []);
    }
}
