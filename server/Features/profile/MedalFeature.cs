/*
 * Handles putting medals on display, taking them off and giving them to friends. Display changes
 * go through SetShown, which keeps the flag, the player's count and the bonuses in step. A gift
 * passes all checks before money and medals move, and both players get news of it. The count of
 * given medals starts again at 0 every day.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Medals. Those on display give their player bonuses. For a price, medals can be given to friends. <see
/// cref="DonationFeature"/> has the donations to alliances.
/// </summary>
sealed class MedalFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => player.Role.MedalMax = Medals.MaxShown);
        router.On<string>(PlayerMedalC2S.CS_SUB_MSG_MEDAL_SHOW, (session, id) =>
        {
            // A medal already on display is skipped before the limit is checked, so repeating the
            // order with a full display brings no refusal.
            if (Medals.RowOf(session.Me, id) is not { } medal || medal.Shown)
                return;
            if (Medals.Shown(session.Me) >= Medals.MaxShown)
                session.Refuse("UI_CollectionsFull");
            else
                SetShown(session.Me, medal, isShown: true);
        });
        router.On<string>(PlayerMedalC2S.CS_SUB_MSG_MEDAL_CANCEL, (session, id) =>
        {
            if (Medals.RowOf(session.Me, id) is { } medal && medal.Shown)
                SetShown(session.Me, medal, isShown: false);
        });
        router.On<MedalGift>(PlayerMedalC2S.CS_SUB_MSG_MEDAL_GIVE, OnGive);
        router.EveryDay(static player => player.Role.MedalGiftCount = 0);
    }

    /// <summary>
    /// Requests that don't fit the rules end without an answer. A lost friendship or too little
    /// money is answered with a refusal, since the player can run into these normally.
    /// </summary>
    void OnGive(Session session, MedalGift gift)
    {
        var medal = gift.Medal;
        if (
            gift.Amount != MedalRules.CopiesPerGift
            || GameTables.Get<HeroConfig>().Find(medal) is not { } card
            || !card.CanBeGive
            || Medals.RowOf(session.Me, medal) is null
            || session.World.PlayerBy(gift.Friend) is not { } receiver
            || GameTables.Get<MedalGiftCostConfig>().Find("Color", card.Color) is not { } price
        )
            return;
        // The other player may have ended the friendship in the meantime.
        if (!Acquaintances.Has(session.Role.Friends, receiver))
        {
            session.Refuse("UIFunc_NoFriend", new WideText(receiver.Name));
            return;
        }
        // Payment is the last condition because it takes the money, so a gift refused earlier
        // costs nothing.
        if (!Purse.PayMoney(session.Me, MedalRules.MoneyOf(price.GiftCostTYPE), price.GiftCost))
        {
            session.Refuse(MedalRules.TooExpensive);
            return;
        }
        Bag.Take(session.Me, medal, gift.Amount);
        Bag.Add(receiver, medal, gift.Amount);
        // Counts copies, not gifts.
        session.Role.MedalGiftCount += gift.Amount;
        News.Tell(server, receiver, "UI_CollectionsGiven", session.Me.Name, News.Text(medal));
        News.Tell(server, session.Me, "UI_CollectionsGave", receiver.Name, News.Text(medal));
        // If this was the last copy of a medal on display, its bonuses end.
        server.Rules.BuffsChanged(session.Me);
    }

    void SetShown(Player player, Medal medal, bool isShown)
    {
        // The flag has to change first, because the count on the next line and the bonuses are
        // worked out from it.
        medal.Shown = isShown;
        player.Role.MedalCur = Medals.Shown(player);
        server.Rules.BuffsChanged(player);
    }
}
