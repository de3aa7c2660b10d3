/*
 * Keeps the records of the gathered items and experience while the service runs, and turns the
 * server's answer to a collection into a reward window. Start registers the message handler and
 * both records, but only if the base service has started. The handler takes the amounts from the
 * message, not from the records, and needs the running GeneralInfoService to find the heroes.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>
/// The rewards that the player's heroes earn while the player is away, and the window that shows them when they are
/// collected.
/// </summary>
public sealed class GuaFightDataSvr : BaseService
{
    const int FirstItem = 4;
    const int ValuesOfItem = 2;
    const int ValuesOfHero = 4;

    public BattleFieldGuaHeroExpRecord mExpRecord { get; } = new();
    public BattleFieldGuaItemRecord mitemRecord { get; } = new();

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        Receive(SERVER_CUSTOMMSG_BATTLE_FIELD_Enum.SC_ONLINE_REWARD_GET_REWARD, OnBattleFieldMsgHandler);
        Keep(mExpRecord);
        Keep(mitemRecord);
        return true;
    }

    static void OnBattleFieldMsgHandler(VarStore args)
    {
        if (API.DataService.Running<GeneralInfoService>() is not { } heroes)
            return;
        var items = new List<PropItemCellClass2.ItemData>();
        var grown = new List<FullRewardClass.GeneralExp>();
        var at = FirstItem;
        // The number of items is at 3. Two items fill places 4 to 7, so the number of heroes
        // follows at 8 and the first hero at 9.
        for (; items.Count < args.GetInt(3) && at + ValuesOfItem <= args.GetCount(); at += ValuesOfItem)
            items.Add(new(args.GetString(at), args.GetInt(at + 1)));
        var count = args.GetInt(at++);
        // A hero who isn't found is left out, but the position still moves on by four values, so
        // the next hero is read correctly.
        for (var i = 0; i < count && at + ValuesOfHero <= args.GetCount(); i++, at += ValuesOfHero)
            if (heroes.GetGeneralByUID(args.GetString(at)) is { } hero)
                grown.Add(new(hero, args.GetInt(at + 1), args.GetInt(at + 2), args.GetInt(at + 3)));
        // Nothing was earned: the heroes can't learn any more, and it is too early for items.
        if (items.Count + grown.Count == 0)
            return;
        // Gains gets 0, 1 or 2, the number of cards held.
        var times = PayCards.Gains((API.Role.HasMonthCard ? 1 : 0) + (API.Role.HasQuarterCard ? 1 : 0));
        API.UIService.Open<FullRewardPanelService>(
            VarStores.Of(
                new FullRewardClass(items, grown, null)
                {
                    strItemRewardContent =
                        times == 1
                            ? API.Text.GetUIString("UI_ObtaGuaFighReward")
                            : API.Text.GetUIString("UI_ObtaMulGuaFighAward", times),
                    strGeneralExpContent =
                        times == 1
                            ? API.Text.GetUIString("UI_ObtaGuaFighExp")
                            : API.Text.GetUIString("UI_ObtaMulGuaFighExp", times),
                }
            )
        );
    }
}
