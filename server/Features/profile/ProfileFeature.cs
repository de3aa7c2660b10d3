using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>What players write about themselves, and what they can see of each other.</summary>
sealed class ProfileFeature : IFeature
{
    const int LongestName = 32;
    const int NoCamp = -1;

    public void Register(Router router)
    {
        router.On(CS_SUBMSG_PLAYER.C_S_NOTICE_CHANGE, OnPublish);
        router.On(CS_SUBMSG_PLAYER.C_S_NOTICE_QUERY, OnQuery);
        router.On(ComplaintOrders.GMCC_ACCUSE, OnAccuse);
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_ASK_DEL_REDNOTE, static (session, args) =>
            Marks.Set(session.Me, args.Int(), on: false)
        );
    }

    static void OnPublish(Session session, Args args)
    {
        var notice = ChatText.Letter(args.Text());
        if (notice.Length > ChatText.LongestAboutLord)
        {
            session.Refuse("UILordPanel035");
            return;
        }
        session.Role["PlayerNotice"] = notice;
        session.Reply(SC_SUBMSG_PLAYER.S_C_NOTICE_CHANGE);
    }

    static void OnQuery(Session session, Args args)
    {
        var name = args.Text();
        // Old messages contain the name that the player had then.
        var player = session.World.PlayerNamed(name)
            ?? session.World.Players.FirstOrDefault(other =>
                name.Length > 0 && Typed.Same(other.Thing.Text("OldName"), name)
            );
        if (player is null)
        {
            session.Refuse("UIFunc_Nobody");
            return;
        }
        var role = player.Thing;
        var home = Cities.MainOf(player);
        var armies = Armies.Led(player).ToList();
        var medals = role.Table("player_medal_rec")
            .Rows.Where(medal => medal.Int("shown") == 1)
            .Select(medal => (object)medal.Text("config id"))
            .ToList();
        session.Reply(
            SC_SUBMSG_PLAYER.S_C_NOTICE_QUERY,
            [
                new WideText(role.Text("GuildName")),
                new WideText(player.Name),
                role.Int("PlayerNobility"),
                role.Int("Prestige"),
                role.Int("GridAmount"),
                role.Int("GridMaxAmount"),
                role.Int("SubCityCount"),
                role.Int("PartCityMaxCounts"),
                role.Int("ExtraCityCount"),
                role.Int("ExtraCityMaxCounts"),
                role.Int("ContributionTotal"),
                (int)Math.Min(role.Long("ExploitTotal"), int.MaxValue),
                new WideText(role.Text("PlayerNotice")),
                role.Int("PhotoID"),
                role.Int("Level"),
                armies.Count,
                role.Int("CreateArmyMaxCounts"),
                armies.Sum(army => army.Int("TotalCount")),
                armies.Sum(army => army.Int("SoldierCountMax")),
                player.Own(Schema.HeroOwner).Count(),
                home?.Int("x") ?? 0,
                home?.Int("y") ?? 0,
                role.Int("HonourNobility"),
                role.Int("HeadFrameID"),
                new WideText(role.Text("OldName")),
                role.Int("AncientID") is > 0 and var camp ? camp : NoCamp,
                (long)medals.Count,
                .. medals,
            ]
        );
    }

    /// <summary>Writes a complaint about another player to the log, for whoever runs this server.</summary>
    static void OnAccuse(Session session, Args args)
    {
        var name = Line(args.Text(), LongestName);
        var reason = args.Int();
        var text = Line(args.Text(), ChatText.LongestReport);
        var content = Line(args.Text(), ChatText.LongestReport);
        session.Server.Note($"{session.Me.Name} reports {name} for reason {reason}: \"{text}\", about \"{content}\"");

        static string Line(string text, int most) =>
            string.Concat(text.Take(most).Select(letter => char.IsControl(letter) ? ' ' : letter));
    }
}
