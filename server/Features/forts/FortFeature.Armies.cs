using Common;
using Server.World;

namespace Server.Features;

// The armies that live in forts.
sealed partial class FortFeature
{
    public void MoveIn(Player player, Army army, Fort fort)
    {
        var formerHome = army.CityUID;
        Forts.MoveIn(player, army, fort);
        OnMovedOut(player, army, formerHome);
        Forts.AddToLog(fort, server.Clock.Now, Fort_Log_TYPE.FORT_LOG_TYPE_TRANSFER, player.Name);
    }

    /// <summary>
    /// Moves an army out of its fort. If it is on a march, it returns to the fort first and goes home from there.
    /// </summary>
    public void SendAway(Player player, Army army)
    {
        var fort = army.CityUID;
        var from = (army.ReturnX, army.ReturnZ);
        var isHome = Armies.IsHome(army) && Armies.IsLed(army);
        Forts.MoveOut(player, army);
        if (isHome)
            server.Rules.Feature<MarchFeature>().SendHomeFrom(player, army, from);
        OnMovedOut(player, army, fort);
        // Tell the player, too: if they have left the alliance, they aren't among the members who were told.
        server.Sessions.GetValueOrDefault(player)?.Reply(SC_SUB_MSG_UNION.SC_SUB_MSG_REMOVE_TRANSFER, army.Uid);
    }

    /// <summary>
    /// Adds to a fort's log that an army has moved out, and tells the members who are online, because they may be
    /// looking at the fort.
    /// </summary>
    /// <param name="formerHome">The uid of the army's former home. If that wasn't a fort, nothing happens.</param>
    public void OnMovedOut(Player player, Army army, string formerHome)
    {
        if (
            server.World.Find<Fort>(formerHome) is not { } fort
            || Forts.AllianceOf(server.World, fort) is not { } alliance
        )
            return;
        Forts.AddToLog(fort, server.Clock.Now, Fort_Log_TYPE.FORT_LOG_TYPE_RETREAT, player.Name);
        foreach (var member in Alliances.OnlineMembersOf(server, alliance))
            member.Reply(SC_SUB_MSG_UNION.SC_SUB_MSG_REMOVE_TRANSFER, army.Uid);
    }

    void SendArmies(Session session, Fort fort)
    {
        session.Reply(
            SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_ARMIES,
            new FortArmyList
            {
                FortName = fort.Name,
                Places = Forts.ArmyCapacity(fort),
                Founder = server.World.PlayerBy(fort.Founder)?.Name ?? "",
                Armies = [.. Forts.ArmiesOf(server.World, fort).Select(static army => ValuesOf(army.Owner, army.Army))],
                Guards = StandingArmies.DefendersAt(server.World, Forts.PlaceOf(fort)).Count,
            }
        );
    }

    static FortArmy ValuesOf(Player player, Army army)
    {
        var leader = Armies.HeroesOf(player, army).First();
        return new()
        {
            Player = player.Name,
            Army = army.Uid,
            Hero = leader.Config,
            Level = leader.Level,
            Stars = leader.Stage,
            Color = leader.Color,
            SoldierType = leader.SoldierType,
            Suit = leader.CharacterSuitID,
            Soldiers = army.TotalCount,
            MostSoldiers = army.SoldierCountMax,
            Home = army.CityUID,
            Group = player.Role.GroupName,
            Status = army.Status,
            March = army.MoveStatus,
            WoundedUntil = army.ArmyHurtTime,
            TiredUntil = army.ArmyTiredToTime,
            Arrival = army.PredictTime,
        };
    }
}
