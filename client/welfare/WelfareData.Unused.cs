namespace Ordovan.GameLogic.Service;

// An older name.
public sealed partial record WelfareIndex
{
    public WelfarePanel.SubPanel WelfareType => (WelfarePanel.SubPanel)Page;
}
