/*
 * Keeps running buffs as rows of the player's "buff_rec" table, each with a target, a buff and an
 * end time. Give adds or extends a row, and a check each second removes the rows that are due.
 * Both then go through Changed, which sends the target's remaining buffs to the player, while a
 * client's query gets its answer from the same Tell.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>What works on a player or one of his cities for a while. It ends by itself, and the player hears so.</summary>
sealed class BuffFeature(LocalServer server) : IFeature
{
    const int Query = 1, Update = 2;
    const int All = 0, Buffs = 1, Effects = 2;
    const int OnPlayer = 0, OnCity = 1;

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BUFFER, Query, (session, args) => Tell(session, Query, args.Text(), args.Int(), args.Int()));
        router.EverySecond(now =>
        {
            // The due rows are copied to a list first, so that removing them doesn't disturb the
            // sequence being walked.
            foreach (var player in server.World.Players)
                foreach (var buff in player.Thing.Table("buff_rec").Rows.Where(row => row.Long("end time") <= now).ToList())
                {
                    player.Thing.Table("buff_rec").Remove(buff);
                    Changed(player, buff.Text("target"));
                }
        });
    }

    /// <param name="target">The player's own uid or that of a city.</param>
    /// <param name="buff">A row of the table of buffs. One that works already lasts longer.</param>
    public void Give(Player player, string target, string buff, long seconds)
    {
        var table = player.Thing.Table("buff_rec");
        // A new row starts with the present time as its end, so the next line suits both cases: a
        // new buff of 60 seconds ends in 60, one with 100 left ends in 160.
        var row = table.Rows.FirstOrDefault(known => known.Text("target") == target && known.Text("buff") == buff) ?? table.Add(("target", target), ("buff", buff), ("end time", server.Clock.Now));
        row["end time"] = row.Long("end time") + seconds;
        Changed(player, target);
    }

    void Changed(Player player, string target)
    {
        // A player without a session is skipped; the table has changed all the same.
        if (server.Sessions.TryGetValue(player, out var session)) Tell(session, Update, target, target == player.Uid ? OnPlayer : OnCity, Buffs);
    }

    static void Tell(Session session, int sub, string target, int kind, int form)
    {
        // The target may belong to any player, not just to the one who asks. An unknown target
        // gets an empty list.
        var owner = session.World.Players.FirstOrDefault(player => player.Uid == target || player.City(target) != null);
        var buffs = owner?.Thing.Table("buff_rec").Rows.Where(row => row.Text("target") == target).Select(row => row.Text("buff")).ToList() ?? [];
        var effects = buffs.SelectMany(buff => (GameTables.Get("Buffer").Find("BuffID", buff)?.List("EffectID") ?? []).Select(effect => (Effect: int.Parse(effect), Buff: buff))).ToList();
        // For one buff with the effects 7 and 8, All sends 2, 7, buff, 8, buff; Effects sends 2,
        // 7, 8; any other form sends 1, buff, with the count as a long.
        object[] items = form switch
        {
            All => [effects.Count, .. effects.SelectMany(pair => new object[] { pair.Effect, pair.Buff })],
            Effects => [effects.Count, .. effects.Select(pair => (object)pair.Effect)],
            _ => [(long)buffs.Count, .. buffs],
        };
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER, [sub, target, kind, form, .. items]);
    }
}
