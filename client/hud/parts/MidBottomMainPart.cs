namespace Ordovan.GameLogic.UI;

/// <summary>The part with a button that explains how to send out an army.</summary>
[Layout("MainPanel", "MidBottomPart")]
public sealed class MidBottomMainPart : BaseMainPart
{
    [Child("worldnode/ArmyButton")]
    CButton mbtnArmy = null!;

    public override void OnStart(Transform? node, Canvas? canvas)
    {
        base.OnStart(node, canvas);
        Click(mbtnArmy, OnClickArmy);
    }

    static void OnClickArmy() => API.CommonUI.ShowMsgBox(API.Text.GetUIString("MainPanel_HowToMarch"));
}
