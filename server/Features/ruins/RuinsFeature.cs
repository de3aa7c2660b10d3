using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The ruins, which open twice a day. Players move their cities there for up to half an hour and fight each other
/// without getting tired. Those whose walls fall return early. The exploit earned there and the tasks of the ruins
/// begin anew every day.
/// </summary>
sealed class RuinsFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<MapPoint>(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_RUINS, (session, place) =>
            OnEnter(session, (place.X, place.Y))
        );
        router.On(CS_SUB_MSG_RUINS.CS_SUB_MSG_CANCEL_REDPOINT, static (session, _) =>
            Marks.Set(session.Me, RedNoteType.RNT_RUNIS, on: false)
        );
        router.On(CS_SUB_MSG_RUINS.CS_SUB_MSG_OBTAIN_TODAY_TASK_REWARD, static (session, _) => OnCollectPrize(session));
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
                if (
                    Ruins.IsInside(player)
                    && now >= RuinsHours.EndOfStay(player.Role.EnterRuinsTime) + RuinsHours.FarewellSeconds
                )
                    GoHome(player, "Ruins_LetterOver");
        });
        router.EveryDay(BeginDay);
        server.Events.Listen(GameEvent.Entered, (player, _, _) => OpenTasks(player));
    }

    // ---------- entering and leaving

    void OnEnter(Session session, (int X, int Y) place)
    {
        var player = session.Me;
        var role = session.Role;
        var now = session.Clock.Now;
        var phase = RuinsHours.At(
            GameTables.TextSetting(RuinsHours.Setting),
            (long)session.Clock.LocalTime.TimeOfDay.TotalSeconds,
            out var secondsLeft
        );
        if (Away.IsAway(player))
            session.Refuse("Ruins_Inside");
        else if (!Ruins.CanSettle(server, place))
            session.Refuse("Ruins_NotThere");
        else if (phase != RuinsPhase.Open)
            session.Refuse("Ruins_Closed");
        else if (Ruins.HasFought(player, now))
            session.Refuse("Ruins_Again");
        else if (Expedition.CheckCanGo(session))
        {
            OpenTasks(player);
            role.RuinsClose = now + secondsLeft;
            role.EnterRuinsTime = RuinsHours.StartOfStay(now, role.RuinsClose);
            role.IsInRuins = true;
            Expedition.Go(server, player, place);
        }
    }

    /// <summary>Sends a player home because their walls have fallen, which ends the battle for them.</summary>
    public void DriveOut(Player winner, Player loser)
    {
        Deeds.AddExploit(winner, Ruins.Prize.WinScore);
        GoHome(loser, "Ruins_LetterFallen", winner.Name);
        News.TellIfOnline(server, loser, "Ruins_DrivenOut", winner.Name);
    }

    /// <param name="letter">The key of the mail's text. Its arguments are the day's exploit, and the name of the
    /// player who drove this one out.</param>
    void GoHome(Player player, string letter, string winner = "")
    {
        player.Role.IsInRuins = false;
        player.Role.EnterRuinsTime = 0;
        Expedition.GoHome(server, player);
        server.Events.Tell(player, GameEvent.RuinsLeft);
        OpenTasks(player);
        Mails.Send(
            player,
            "Ruins_Letter",
            News.Write(letter, [News.Text(AmountArgument.Of(Ruins.ExploitOf(player))), winner]),
            server.Clock.Now
        );
        if (Ruins.HasPrize(player))
            Marks.Set(player, RedNoteType.RNT_RUNIS);
    }

    // ---------- daily rewards

    static void OnCollectPrize(Session session)
    {
        if (!Ruins.HasPrize(session.Me))
            return;
        Ruins.MarkTaken(session.Me);
        Rewards.Show(session, Rewards.Give(session.Me, Rewards.Of(Ruins.Prize.RewardID)));
    }

    /// <summary>Begins a new day. Rewards that the player earned but never took arrive by mail.</summary>
    void BeginDay(Player player)
    {
        List<Drop> uncollectedRewards = Ruins.HasPrize(player) ? Rewards.Of(Ruins.Prize.RewardID) : [];
        uncollectedRewards.AddRange(TaskFeature.RemoveTasks(player, TaskKind.Ruins));
        if (uncollectedRewards.Count > 0)
            Mails.Send(player, "Ruins_Letter", "Ruins_LetterReward", server.Clock.Now, [.. uncollectedRewards]);
        Ruins.ForgetExploit(player);
        OpenTasks(player);
    }

    /// <summary>Opens the next task of the ruins, if the current era has ruins.</summary>
    public void OpenTasks(Player player)
    {
        if (Eras.Now(server.World) >= RuinsHours.FirstEra)
            server.Rules.Feature<TaskFeature>().OpenNextRuinsTask(player);
    }
}
