namespace Ordovan.GameLogic.Service;

// An older name for a member of this class, or of one that it uses.
public sealed partial record WelfareIndex
{
    public WelfarePanel.SubPanel WelfareType => (WelfarePanel.SubPanel)Page;
}
