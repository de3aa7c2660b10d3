/*
 * Drives a battle through its phases, once per second. Each tick reads the phase from
 * Island.PhaseOf, settles battles that are due, opens or closes entry, and sends a status to
 * connected players if the phase has changed. Between ticks, entering, giving up and being driven
 * out change Role.IslandSurviveState. EndBattle reads that state to decide who gets a prize, so it
 * may be cleared only after the battle is settled.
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
    /// Keeps the tick from sending every session a status each second.
    /// </summary>
    Phase lastSentPhase;

    public void Register(Router router)
    {
        router.On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE, (session, _) => OnEnter(session));
        router.On(IslandOrders.CS_IS_SUB_MSG_QUERY, (session, _) => SendStatus(session));
        router.On(IslandOrders.CS_IS_SUB_MSG_GIVE_UP, (session, _) =>
        {
            // Without this check, a player who never entered would become ISP_DROP and count as an
            // opponent in EndBattle.
            if (Island.IsInside(session.Me))
                Leave(session.Me, "Island_LetterLeft");
        });
        router.EverySecond(_ => Update(Island.PhaseOf(server, out _)));
    }

    void Update(Phase phase)
    {
        // This must run before OpenOrClose, which overwrites ISP_DROP when the island closes.
        // EndBattle would then find no dropouts and treat a sole survivor as someone without
        // opponents.
        if (phase is Phase.IS_BEGIN or Phase.IS_END or Phase.IS_NONE)
            EndBattle(server.World.Players, isTimeOver: phase != Phase.IS_BEGIN);
        EndEarlierBattle();
        OpenOrClose(isOpen: phase is Phase.IS_PREPARE or Phase.IS_ENTER or Phase.IS_BEGIN);
        if (phase == lastSentPhase)
            return;
        lastSentPhase = phase;
        foreach (var session in server.Sessions.Values)
            SendStatus(session);
    }

    /// <summary>
    /// Sends home the players of a battle that ended while the server wasn't running. They are still on the island.
    /// </summary>
    void EndEarlierBattle()
    {
        var playersOfEarlierBattle = server
            .World.Players.Where(player =>
                player.Role.IslandSurviveState is Part.ISP_ENTER or Part.ISP_DROP
                && player.Role.IslandDay != server.World.Day
            )
            .ToList();
        EndBattle(playersOfEarlierBattle, isTimeOver: true);
        // Those just sent home are ISP_NULL by now, the dropouts still ISP_DROP. Closing them all
        // lets OpenOrClose, which runs next, admit them to a battle that is open today.
        foreach (var player in playersOfEarlierBattle)
            player.Role.IslandSurviveState = Part.ISP_CLOSED;
    }

    void OpenOrClose(bool isOpen)
    {
        // While the island is open, only ISP_CLOSED changes. ISP_DROP therefore lasts until
        // closing, and OnEnter refuses anyone who has it.
        foreach (var player in server.World.Players)
            if (!isOpen)
                player.Role.IslandSurviveState = Part.ISP_CLOSED;
            else if (player.Role.IslandSurviveState == Part.ISP_CLOSED)
                player.Role.IslandSurviveState = Part.ISP_NULL;
    }

    void OnEnter(Session session)
    {
        var player = session.Me;
        if (Away.IsAway(player))
            session.Refuse("Ruins_Inside");
        else if (Island.PhaseOf(server, out _) != Phase.IS_ENTER || player.Role.IslandSurviveState == Part.ISP_DROP)
            session.Refuse("Island_Closed");
        else if (server.Places.Free(IslandHours.Province, Cities.Taken(server.World)) is not { } place)
            session.Refuse("Island_Full");
        else if (Expedition.CheckCanGo(session))
        {
            player.Role.IslandSurviveState = Part.ISP_ENTER;
            // EndEarlierBattle compares this with the current day to recognise players left from
            // an earlier battle.
            player.Role.IslandDay = server.World.Day;
            Fog.ExploreProvince(player, IslandHours.Province);
            Expedition.Go(server, player, place);
            SendStatus(session);
        }
    }

    /// <summary>Sends a player home because their walls have fallen.</summary>
    public void DriveOut(Player loser)
    {
        // Nothing here checks that the player is on the island, so callers must make sure of it.
        Leave(loser, "Island_LetterFallen");
        News.TellIfOnline(server, loser, "Island_DrivenOut");
    }

    void Leave(Player player, string letter)
    {
        // Set before GoHome, because the status sent there carries this time as BattleEnd.
        player.Role.IslandSurviveGiveUpTime = Island.LatestEnd(server);
        GoHome(player, Part.ISP_DROP, letter);
    }

    /// <summary>
    /// Ends the battle when its time is over or only one player is left. A player who had no opponents goes home
    /// without a prize.
    /// </summary>
    void EndBattle(IReadOnlyCollection<Player> players, bool isTimeOver)
    {
        var remainingPlayers = players.Where(Island.IsInside).ToList();
        var droppedOut = players.Count(static player => player.Role.IslandSurviveState == Part.ISP_DROP);
        // Three players inside fight on until time is over, and then all three stay to the end. A
        // single one ends the battle at once.
        if (remainingPlayers.Count == 0 || remainingPlayers.Count > 1 && !isTimeOver)
            return;
        // One survivor and two dropouts make 3, which earns the prize. One survivor without
        // dropouts makes 1, which doesn't.
        var hadOpponents = remainingPlayers.Count + droppedOut > 1;
        foreach (var player in remainingPlayers)
        {
            if (hadOpponents)
                GoHome(
                    player,
                    Part.ISP_NULL,
                    "Island_LetterHeld",
                    Rewards.Of(GameTables.Setting(IslandHours.RewardSetting))
                );
            else
                GoHome(player, Part.ISP_NULL, "Island_LetterAlone");
            News.TellIfOnline(server, player, "Island_Over");
        }
    }

    void GoHome(Player player, Part part, string letter, params IReadOnlyCollection<Drop> prize)
    {
        // The state changes first so that the status below reports it. Offline players get the
        // mail but no status.
        player.Role.IslandSurviveState = part;
        Expedition.GoHome(server, player);
        Mails.Send(player, "Island_Letter", letter, server.Clock.Now, [.. prize]);
        if (server.Sessions.GetValueOrDefault(player) is { } session)
            SendStatus(session);
    }

    void SendStatus(Session session)
    {
        var phase = Island.PhaseOf(server, out var secondsLeft);
        // PhaseEnd is a point in time, not a duration: at clock 1000 with 90 seconds left, it is
        // 1090.
        session.Reply(
            IslandAnswers.SC_IS_SUB_MSG_QUERY,
            new IslandStatus
            {
                Phase = phase,
                Player = session.Me.Role.IslandSurviveState,
                PhaseEnd = session.Clock.Now + secondsLeft,
                BattleEnd = session.Role.IslandSurviveGiveUpTime,
            }
        );
    }
}
