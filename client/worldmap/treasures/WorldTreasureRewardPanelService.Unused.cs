namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class WorldTreasureRewardPanelService
{
    // These overloads ignore the rewards and only start the service. ShowAwardPanel shows rewards.

    public bool Start(Dictionary<string, int> itemDic, string content) => Start(null);

    public bool Start(
        List<AwardItemCellData> list,
        int posX,
        int posY,
        int resType,
        int resLv,
        string heroUid,
        string heroConfig
    ) => Start(null);

    public bool Start(List<AwardItemCellData> list, BigTreasureRewardData? data) => Start(null);
}
