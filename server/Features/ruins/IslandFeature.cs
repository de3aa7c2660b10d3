/*
 * Runs the island battle from a check that repeats each second. Turn takes the current phase, ends
 * a battle that is decided or over, and then opens or closes the island for the players. OnEnter
 * moves a city there, and the ways back, through Leave or EndBattle, meet in GoHome. A player's
 * part, kept by Island.SetPart, is the state that these methods share: it decides who may enter,
 * who still stands and who counts as fallen.
 */
using Common;
using Server.World;
using Part = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState;
using Phase = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurviveState;

namespace Server.Features;

/// <summary>
/// The battle on the island. Players sail there with their cities, and are sent home when their walls fall. Those who
/// remain get the prize.
/// </summary>
sealed class IslandFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The key of the day on which the player last sailed. Turn compares it with today to recognise
    /// those left over from an earlier battle.
    /// </summary>
    const string Joined = "IslandDay";

    Phase told;

    public void Register(Router router)
    {
        router.On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE, (session, _) => OnEnter(session));
        router.On(IslandOrders.CS_IS_SUB_MSG_QUERY, (session, _) => Tell(session));
        router.On(IslandOrders.CS_IS_SUB_MSG_GIVE_UP, (session, _) =>
        {
            // Without this check, a player who isn't on the island would be marked as dropped and
            // moved to whatever home was saved last.
            if (Island.IsInside(session.Me))
                Leave(session.Me, "Island_LetterLeft");
        });
        router.EverySecond(_ => Turn(Island.PhaseOf(server, out var _)));
    }

    /// <summary>
    /// The order matters: EndBattle counts the standing and the fallen by their parts, so it must
    /// run before the loop below closes those parts.
    /// </summary>
    void Turn(Phase phase)
    {
        var open = phase is Phase.IS_PREPARE or Phase.IS_ENTER or Phase.IS_BEGIN;
        // No battle ends while players can still enter, or the first to arrive would count as the
        // last one standing.
        if (phase is Phase.IS_BEGIN or Phase.IS_END or Phase.IS_NONE)
            EndBattle(server.World.Players, over: phase != Phase.IS_BEGIN);
        // The server may not have been running since an earlier battle, so end that one for all who are still there.
        var late = server
            .World.Players.Where(player =>
                Island.PartOf(player) is Part.ISP_ENTER or Part.ISP_DROP
                && player.Thing.Long(Joined) != server.Clock.Day
            )
            .ToList();
        // The list is a snapshot that includes the fallen, so they still count as opponents. A
        // lazy query would lose the players whose part EndBattle has just changed, and the next
        // loop would miss them.
        EndBattle(late, over: true);
        foreach (var player in late)
            Island.SetPart(player, Part.ISP_CLOSED);
        // While the island is open, only closed parts are reset. A dropped player therefore stays
        // dropped, and OnEnter keeps refusing them.
        foreach (var player in server.World.Players)
            if (!open && Island.PartOf(player) != Part.ISP_CLOSED)
                Island.SetPart(player, Part.ISP_CLOSED);
            else if (open && Island.PartOf(player) == Part.ISP_CLOSED)
                Island.SetPart(player, Part.ISP_NULL);
        if (phase == told)
            return;
        told = phase;
        foreach (var session in server.Sessions.Values)
            Tell(session);
    }

    void OnEnter(Session session)
    {
        // The first check that fails decides the refusal. CheckCanGo comes last because it tells
        // the player its own reason.
        var player = session.Me;
        if (Away.IsAway(player))
            session.Refuse("Ruins_Inside");
        else if (Island.PhaseOf(server, out _) != Phase.IS_ENTER || Island.PartOf(player) == Part.ISP_DROP)
            session.Refuse("Island_Closed");
        else if (server.Places.Free(IslandHours.Province, Cities.Taken(server.World)) is not { } place)
            session.Refuse("Island_Full");
        else if (Expedition.CheckCanGo(session))
        {
            // The part and the day come before the journey. Expedition.Go needs a player who is
            // marked as away, and Turn would send home anyone inside whose day isn't today's.
            Island.SetPart(player, Part.ISP_ENTER);
            player.Thing[Joined] = server.Clock.Day;
            Fog.RevealProvince(player, IslandHours.Province);
            Expedition.Go(server, player, place);
            Tell(session);
        }
    }

    /// <summary>Sends a player home because their walls have fallen.</summary>
    public void DriveOut(Player loser)
    {
        Leave(loser, "Island_LetterFallen");
        News.TellIfOnline(server, loser, "Island_DrivenOut");
    }

    void Leave(Player player, string letter)
    {
        // Stored before GoHome, because that ends with Tell, which sends the value of this key to
        // the client.
        player.Thing["IslandSurviveGiveUpTime"] = Island.LatestEnd(server);
        GoHome(player, Part.ISP_DROP, letter);
    }

    /// <summary>
    /// Ends the battle when its time is over or only one player is left. A player who had no opponents goes home
    /// without a prize.
    /// </summary>
    void EndBattle(IReadOnlyCollection<Player> players, bool over)
    {
        var standing = players.Where(Island.IsInside).ToList();
        var fallen = players.Count(static player => Island.PartOf(player) == Part.ISP_DROP);
        // With nobody standing there is nothing to end. Before the time is over, two or more fight
        // on.
        if (standing.Count == 0 || !over && standing.Count > 1)
            return;
        // Players who gave up count as fallen too. One standing and one fallen make 2, so the
        // prize is given; one standing and none fallen make 1, so it isn't.
        var met = standing.Count + fallen > 1;
        foreach (var player in standing)
        {
            GoHome(
                player,
                Part.ISP_NULL,
                met ? "Island_LetterHeld" : "Island_LetterAlone",
                met ? Rewards.Of(GameTables.Setting(IslandHours.Prize)) : []
            );
            News.TellIfOnline(server, player, "Island_Over");
        }
    }

    void GoHome(Player player, Part part, string letter, params IReadOnlyCollection<Drop> prize)
    {
        // The part changes first, because Expedition.GoHome needs a player who is no longer marked
        // as away.
        Island.SetPart(player, part);
        Expedition.GoHome(server, player);
        Mails.Send(player, MailKind.System, "Letter_Realm", "Island_Letter", letter, server.Clock.Now, [.. prize]);
        if (server.Sessions.GetValueOrDefault(player) is { } session)
            Tell(session);
    }

    void Tell(Session session)
    {
        const int destroyed = 0;
        // The client gets the moment when the phase ends, not the time left: at 1000 with 600
        // left, it gets 1600.
        var phase = Island.PhaseOf(server, out var left);
        session.Reply(
            IslandAnswers.SC_IS_SUB_MSG_QUERY,
            (int)phase,
            (int)Island.PartOf(session.Me),
            destroyed,
            session.Clock.Now + left,
            session.Role.Long("IslandSurviveGiveUpTime")
        );
    }
}
