using Common;
using Server.World;

namespace Server.Features;

/// <summary>Portraits and their frames. Players can use those that they have.</summary>
sealed class PortraitFeature : IFeature
{
    public void Register(Router router)
    {
        router.On<int>(PortraitOrders.CS_SUB_MSG_PLAYER_SET_PHOTO, ChoosePortrait);
        router.On<int>(HeadFrameMsgEnum.Buy, static (session, id) =>
        {
            if (GameTables.Get<HeadFrameConfig>().Find(id) is { } frame)
                BuyFrame(session, frame);
        });
        router.On<int>(HeadFrameMsgEnum.Use, static (session, id) =>
        {
            if (GameTables.Get<HeadFrameConfig>().Find(id) is { } frame)
                WearFrame(session, frame);
        });
    }

    static void ChoosePortrait(Session session, int id)
    {
        var isAllowed =
            GameTables.Get<RoleHeadInfoConfig>().Find("HeadID", id) is { } head && IsAllowed(session.Me, head);
        if (isAllowed)
        {
            session.Role.PhotoID = id;
            Acquaintances.UpdateEverywhere(session.Me);
            Looks.ShowOnMarches(session.Me);
        }
        session.Reply(PortraitAnswers.SC_SUB_MSG_PLAYER_SET_PHOTO, isAllowed);
    }

    static void BuyFrame(Session session, HeadFrameConfig frame)
    {
        if (frame.ObtainType != HeadFrameObainType.Buy || Has(session.Role, frame))
            return;
        if (Costs.Pay(session, (Currencies.IdOf(frame.MoneyType), frame.Price)))
            session.Role.PortraitFrames.Add(new() { FrameId = frame.ID });
    }

    static void WearFrame(Session session, HeadFrameConfig frame)
    {
        if (!Has(session.Role, frame))
            return;
        session.Role.HeadFrameID = frame.ID;
        Looks.ShowOnMarches(session.Me);
        session.Server.Rules.BuffsChanged(session.Me);
    }

    /// <summary>Returns the frame that an item contains, or null for other items.</summary>
    public static HeadFrameConfig? FrameIn(string item) =>
        GameTables.Get<HeadFrameConfig>().Find("Name", item) is { } frame
        && frame.ObtainType == HeadFrameObainType.UseItem
            ? frame
            : null;

    /// <summary>
    /// Returns whether the player has a use for an item. It is false only if the item contains a portrait frame, and
    /// the player already has the frame or the item.
    /// </summary>
    public static bool HasUseFor(Player player, string item) =>
        FrameIn(item) is not { } frame || !Has(player.Role, frame) && Bag.Count(player, item) == 0;

    /// <summary>
    /// Turns an item into its frame. Returns false if the player has the frame already, or no such item.
    /// </summary>
    public static bool TakeFrame(Player player, HeadFrameConfig frame)
    {
        if (Has(player.Role, frame) || !Bag.Take(player, frame.Name, amount: 1))
            return false;
        player.Role.PortraitFrames.Add(new() { FrameId = frame.ID });
        return true;
    }

    /// <summary>
    /// Makes sure that the player keeps the portrait from their first login. It can be that of any hero, even one whom
    /// they never win.
    /// </summary>
    public static void OnEntered(Player player)
    {
        if (
            GameTables.Get<RoleHeadInfoConfig>().Find("HeadID", player.Role.PhotoID) is { } head
            && !IsAllowed(player, head)
        )
            player.Role.Portraits.Add(new() { PortraitId = head.HeadID, Icon = head.IconName });
    }

    static bool IsAllowed(Player player, RoleHeadInfoConfig head)
    {
        var id = head.HeadID;
        return PortraitRules.CanUse(
            head.HeadType,
            isOwned: player.Role.Portraits.Exists(portrait => portrait.PortraitId == id),
            hasHadHero: Heroes.HasEverHad(player, head.IconName)
        );
    }

    static bool Has(Role role, HeadFrameConfig frame)
    {
        var id = frame.ID;
        return PortraitRules.CanUse(
            frame.ObtainType,
            isOwned: role.PortraitFrames.Exists(owned => owned.FrameId == id)
        );
    }
}
