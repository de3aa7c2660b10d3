using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The looks of cities, flags, ships and marches. Players can buy, use, upgrade and reset them.
/// </summary>
sealed class LookFeature : IFeature
{
    const long SecondsBetweenResets = ServerDays.Seconds;

    public void Register(Router router)
    {
        router.On<UseLook>(StyleOrders.CS_SUB_MSG_CHANGE_STYLE, static (session, order) =>
            Use(session, order.Kind, order.Look)
        );
        foreach (var (kind, order) in LookRules.Purchases)
            router.On<int>(order, (session, id) => Buy(session, kind, id));
        router.On<ChangeLookLevel>(StyleOrders.CS_SUB_MSG_STYLE_UPDATE, static (session, order) =>
            Upgrade(session, order.Kind, order.Look)
        );
        router.On<ChangeLookLevel>(StyleOrders.CS_SUB_MSG_STYLE_RESET, static (session, order) =>
            Reset(session, order.Kind, order.Look)
        );
    }

    static void Use(Session session, STYLE_TYPE kind, int id)
    {
        if (Looks.Find(id, kind) is not { } look)
            return;
        if (!LookRules.CanUse(look.ObtainMode, isOwned: Looks.OwnedRow(session.Role, look) is not null))
            return;
        Looks.Use(session.Role, kind, id);
        Looks.UpdateMarchLevel(session.Role);
        Looks.ShowOnMarches(session.Me);
        session.Server.Rules.BuffsChanged(session.Me);
    }

    static void Buy(Session session, STYLE_TYPE kind, int id)
    {
        if (Looks.Find(id, kind) is not { } look)
            return;
        if (look.ObtainMode != LookSource.Shop || Looks.OwnedRow(session.Role, look) is not null)
            return;
        if (Pay(session, look, LookRules.Price(look.Price, look.Level), isUpgrade: false))
            session.Role.Looks.Add(new() { StyleId = id, Level = look.Level });
    }

    static void Upgrade(Session session, STYLE_TYPE kind, int id)
    {
        if (Looks.Find(id, kind) is not { } look || Looks.OwnedRow(session.Role, look) is not { } ownedLook)
            return;
        var level = ownedLook.Level;
        if (!HasNextLevel(look, level) || Eras.Now(session.World) < LookRules.EraToUpgrade(level))
            return;
        if (!Pay(session, look, LookRules.UpgradePrice(look.Price, level), isUpgrade: true))
            return;
        ownedLook.Level = level + 1;
        Looks.UpdateMarchLevel(session.Role);
        Looks.ShowOnMarches(session.Me);
        session.Server.Rules.BuffsChanged(session.Me);
    }

    static bool HasNextLevel(StyleConf look, int level) => LookRules.HasNextLevel(look.BeUpgrade, level, look.MaxLevel);

    /// <summary>
    /// Resets a look that isn't in use to its first level, and gives back most of what its levels have cost.
    /// </summary>
    static void Reset(Session session, STYLE_TYPE kind, int id)
    {
        if (Looks.Find(id, kind) is not { } look || Looks.OwnedRow(session.Role, look) is not { } ownedLook)
            return;
        var level = ownedLook.Level;
        var isInUse = Looks.InUse(session.Role, kind) == id;
        if (!LookRules.CanReset(level, isInUse) || session.Role.StyleResetCDTime > session.Clock.Now)
            return;
        Purse.GiveMoney(session.Me, Purse.Silver, LookRules.Refund(look.Price, level));
        session.Role.StyleResetCDTime = session.Clock.Now + SecondsBetweenResets;
        ownedLook.Level = LookRules.FirstLevel;
    }

    /// <summary>
    /// Returns whether there is a look that the player can buy from exactly this era on, or an owned one that they can
    /// upgrade from then on.
    /// </summary>
    public static bool BringsLooks(Player player, int era) =>
        GameTables
            .Get<StyleConf>()
            .Rows.Any(look =>
                Looks.OwnedRow(player.Role, look)?.Level is { } level
                    ? HasNextLevel(look, level) && era == LookRules.EraToUpgrade(level)
                    : look.ObtainMode == LookSource.Shop && era == look.Epoch
            );

    /// <summary>Sets the default looks where a player has none, also for players from versions without looks.</summary>
    public static void OnEntered(Role role)
    {
        foreach (var (kind, firstLook) in Looks.FirstLooks)
            if (Looks.InUse(role, kind) == 0)
                Looks.Use(role, kind, firstLook);
        Looks.UpdateMarchLevel(role);
    }

    /// <summary>
    /// Takes the price of a look in fragments and silver, or tells the player that they have too little.
    /// </summary>
    static bool Pay(Session session, StyleConf look, int price, bool isUpgrade)
    {
        var ownedFragments = Bag.Count(session.Me, ItemIds.LookFragment);
        var era = Eras.Now(session.World);
        var fragments = LookRules.FragmentsToPay(price, ownedFragments, look.Epoch, era, isUpgrade);
        if (!Purse.PayMoney(session.Me, Purse.Silver, price - fragments))
        {
            session.Refuse(LookRules.TooExpensive);
            return false;
        }
        if (fragments > 0)
            Bag.Take(session.Me, ItemIds.LookFragment, fragments);
        return true;
    }
}
