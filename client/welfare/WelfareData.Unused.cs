namespace Ordovan.GameLogic.Service;

// An older name for the page of a menu entry.
public sealed partial record WelfareIndex
{
    public WelfarePanel.SubPanel WelfareType => (WelfarePanel.SubPanel)Page;
}
