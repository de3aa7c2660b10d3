/*
 * Stands in for the reward window: its calls show nothing, and GetAwardItemCellData leaves the
 * list it is given untouched.
 */
namespace Ordovan.GameLogic.Service;

public sealed class RewardPanelService : ShellService
{
    public void ShowAwardPanel(List<string> strAwardList) { }
    public void ShowAwardPanel(List<AwardItemCellData> list) { }
    public void ShowAwardPanel(Dictionary<string, int> itemDic) { }
    public void GetAwardItemCellData(List<string> strAwardList, List<AwardItemCellData> list) { }
}
