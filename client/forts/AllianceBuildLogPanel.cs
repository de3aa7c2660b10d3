/*
 * Shows the log lines it is given, grouped by day through AllianceLogPanel.GroupByDay. The mask
 * and the close button both close the window.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window with the log of one of the alliance's buildings.</summary>
[Layout("AllianceBuildLogPanel")]
public sealed class AllianceBuildLogPanel : IPanel
{
    [Child("UIFrame/Mask")]
    CButton mMask = null!;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("Log/Scroll")]
    LoopVerticalScrollRect mLog = null!;

    [Child("Log/None")]
    SceneObject mNone = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        mLog.SetCellClass<AlliaLogCell>();
    }

    public void ShowLogList(List<(long Time, string Line)> lines)
    {
        // Set on each call, so the None object disappears again once a later list has lines.
        mNone.SetActive(lines.Count == 0);
        mLog.Fill(AllianceLogPanel.GroupByDay(lines));
    }
}
