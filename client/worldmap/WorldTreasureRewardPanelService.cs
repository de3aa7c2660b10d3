namespace Ordovan.GameLogic.Service;

/// <summary>Who got something from a great treasure; not all are named.</summary>
public sealed record BigTreasureRewardData(int ID, int Type, int RewardCount, int ShownCount, List<string> UserNames);

/// <summary>A shell: answers empty until armies fetch treasures.</summary>
public sealed class WorldTreasureRewardPanelService : ShellService
{
    public bool Start(Dictionary<string, int> itemDic, string content) => Start(null);
    public bool Start(List<AwardItemCellData> list, int posX, int posY, int resType, int resLv, string heroUid, string heroConfig) => Start(null);
    public bool Start(List<AwardItemCellData> list, BigTreasureRewardData? data) => Start(null);
    public void ShowAwardPanel(Dictionary<string, int> itemDic, string content) { }
    public void ShowAwardPanel(List<AwardItemCellData> list, int posX, int posY, int resType, int resLv, string heroUid, string heroConfig) { }
    public void ShowAwardPanel(List<AwardItemCellData> list, BigTreasureRewardData? data) { }
}
