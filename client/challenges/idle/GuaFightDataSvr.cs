namespace Ordovan.GameLogic.Service;

/// <summary>
/// The idle rewards, which add up all the time, even while the player is away. The service also shows them when they
/// are collected.
/// </summary>
public sealed class GuaFightDataSvr : BaseService
{
    public BattleFieldGuaHeroExpRecord mExpRecord { get; } = new();
    public BattleFieldGuaItemRecord mitemRecord { get; } = new();

    protected override void OnStart(VarStore? varStore)
    {
        Receive<IdleRewards>(SERVER_CUSTOMMSG_BATTLE_FIELD_Enum.SC_ONLINE_REWARD_GET_REWARD, OnBattleFieldMsgHandler);
        Keep(mExpRecord);
        Keep(mitemRecord);
    }

    /// <summary>Asks the server to add what has accumulated since the last time to the idle rewards.</summary>
    public static void RequestItems() => Helper.Net.Send(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_CAL_ITEM);

    /// <summary>Shows the idle rewards that the player has just collected. Does nothing if there were none.</summary>
    static void OnBattleFieldMsgHandler(IdleRewards rewards)
    {
        if (API.DataService.Running<GeneralInfoService>() is not { } heroes)
            return;
        var items = rewards.Items.ConvertAll(static row => new PropItemCellClass2.ItemData(row.Item, row.Amount));
        var heroGains = new List<FullRewardClass.GeneralExp>();
        foreach (var row in rewards.Heroes)
            if (heroes.GetGeneralByUID(row.Hero) is { } hero)
                heroGains.Add(new(hero, row.Experience, row.LevelBefore, row.LevelNow));
        // The player has earned nothing: the heroes can't learn any more, and it is too early for items.
        if (items.Count + heroGains.Count == 0)
            return;
        var factor = PayCards.RewardFactor(API.Role.CardCount);
        API.UIService.Open<FullRewardPanelService>(
            new FullRewardClass
            {
                items = items,
                generalExpList = heroGains,
                strItemRewardContent =
                    factor == 1
                        ? API.Text.GetUIString("UI_ObtaGuaFighReward")
                        : API.Text.GetUIString("UI_ObtaMulGuaFighAward", factor),
                strGeneralExpContent =
                    factor == 1
                        ? API.Text.GetUIString("UI_ObtaGuaFighExp")
                        : API.Text.GetUIString("UI_ObtaMulGuaFighExp", factor),
            }
        );
    }
}
