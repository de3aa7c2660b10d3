using Common;
using Server.World;

namespace Server.Features;

/// <summary>What players write about themselves, and what they can see of each other.</summary>
sealed class ProfileFeature : IFeature
{
    const int LongestName = 32;

    public void Register(Router router)
    {
        router.On(CS_SUBMSG_PLAYER.C_S_NOTICE_CHANGE, OnPublish);
        router.On(CS_SUBMSG_PLAYER.C_S_NOTICE_QUERY, OnQuery);
        router.On<Complaint>(ComplaintOrders.GMCC_ACCUSE, OnAccuse);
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
        if (Find(session.World, args.Text()) is { } player)
            session.Reply(SC_SUBMSG_PLAYER.S_C_NOTICE_QUERY, ProfileOf(player));
        else
            session.Refuse("UIFunc_Nobody");
    }

    /// <summary>
    /// Finds a player by their name or former name, because old messages still contain the former one.
    /// </summary>
    static Player? Find(GameWorld world, string name) =>
        world.PlayerNamed(name)
        ?? world.Players.FirstOrDefault(other =>
            name.Length > 0 && TypedText.AreEqual(other.Thing.Text("OldName"), name)
        );

    static PlayerProfile ProfileOf(Player player)
    {
        var role = player.Thing;
        var home = Cities.MainOf(player);
        var armies = Armies.Led(player).ToList();
        var oldNation = role.Int("AncientID");
        var medals = role.Table(RecordNameDefine.RECORDNAME_MEDALS)
            .Rows.Where(static medal => medal.Int("shown") == 1)
            .Select(static medal => medal.Text("config id"))
            .ToList();
        return new()
        {
            Alliance = role.Text("GuildName"),
            Name = player.Name,
            Nobility = role.Int("PlayerNobility"),
            Prestige = role.Int("Prestige"),
            Fields = role.Int("GridAmount"),
            MostFields = role.Int("GridMaxAmount"),
            BranchCities = role.Int("SubCityCount"),
            MostBranchCities = role.Int("PartCityMaxCounts"),
            Outposts = role.Int("ExtraCityCount"),
            MostOutposts = role.Int("ExtraCityMaxCounts"),
            Contribution = role.Int("ContributionTotal"),
            Exploit = (int)Math.Min(role.Long("ExploitTotal"), int.MaxValue),
            Notice = role.Text("PlayerNotice"),
            Portrait = role.Int("PhotoID"),
            Level = role.Int("Level"),
            Armies = armies.Count,
            MostArmies = role.Int("CreateArmyMaxCounts"),
            Soldiers = armies.Sum(static army => army.Int("TotalCount")),
            MostSoldiers = armies.Sum(static army => army.Int("SoldierCountMax")),
            Heroes = player.Own(Schema.HeroOwner).Count(),
            X = home?.Int("x") ?? 0,
            Y = home?.Int("y") ?? 0,
            Honour = role.Int("HonourNobility"),
            Frame = role.Int("HeadFrameID"),
            OldName = role.Text("OldName"),
            OldNation = oldNation > 0 ? oldNation : -1,
            MedalCount = medals.Count,
            Medals = medals,
        };
    }

    /// <summary>Writes a complaint about another player to the server's log.</summary>
    static void OnAccuse(Session session, Complaint complaint)
    {
        var player = OneLine(complaint.Player, LongestName);
        var explanation = OneLine(complaint.Explanation, ChatText.LongestReport);
        var written = OneLine(complaint.Written, ChatText.LongestReport);
        session.Server.Note(
            $"{session.Me.Name} reports {player} for reason {complaint.Reason}: \"{explanation}\", about \"{written}\""
        );

        static string OneLine(string text, int maxLength) =>
            string.Concat(text.Take(maxLength).Select(static letter => char.IsControl(letter) ? ' ' : letter));
    }
}
