using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The ranked challenge, with a season of one week. Players rank by the number of armies that they have beaten. Each
/// army forbids certain formations or soldiers, and their strength depends on the player's castle and the era. After
/// the season, rewards for the ranks come by mail.
/// </summary>
sealed class RankChallengeFeature(LocalServer server)
    : Drill(server, (int)ChallengeType.CHALLENGE_FORMATION_RANK, States)
{
    const int FirstCastle = 6;
    const int ByArmies = 0;
    const int ByRank = 1;
    const int Listed = 100;
    const int Few = 0;
    const int Many = -10;
    const int ManyArmies = 10;
    const int Taken = 1;
    const string Prizes = RecordNameDefine.RECORDNAME_RANK_CHA_REWARD_REC;
    const string States = RecordNameDefine.RECORDNAME_RANK_CHALLENGE_REC;
    const string Beaten = "RankChallengeVecNum";
    const string Seasons = "ranked season";

    /// <summary>
    /// Returns the difficulty for a player. At the highest castle level it rises with the era, because heroes still
    /// become stronger.
    /// </summary>
    int DifficultyFor(Player player) =>
        !BuildingFeature.IsHighestCastle(player.Thing.Int("MainCityLevel"))
            ? 50
            : Eras.Now(Server.World) switch
            {
                >= 5 => 80,
                >= 3 => 70,
                _ => 60,
            };

    public override void Register(Router router)
    {
        base.Register(router);
        router.EverySecond(_ => EndSeason());
        router.EveryDay(player =>
        {
            if (StateOf(player) is { } state)
                state["count"] = 0;
        });
        Server.Events.Listen(GameEvent.Entered, (player, _, _) => EnterSeason(player));
        Server.Events.Listen(GameEvent.Built, (player, _, _) => EnterSeason(player));
        // Another city may have become the main one, with another level of castle.
        Server.Events.Listen(GameEvent.CityMoved, (player, _, _) => EnterSeason(player));
    }

    long Season => Server.Clock.Week;

    void EnterSeason(Player player)
    {
        if (StateOf(player) is null && player.Thing.Int("MainCityLevel") >= FirstCastle)
            BeginSeason(player, player.Thing.Table(States).Add(("type", ChallengeType.CHALLENGE_FORMATION_RANK)));
    }

    void BeginSeason(Player player, Row state)
    {
        var height = DifficultyFor(player);
        var row = GameTables.Get("FormationChallengeConf").Find("DifficultID", height)!;
        state["difficulty"] = height;
        state["count"] = 0;
        state["total count"] = row.Int("DayNums");
        state["total armies"] = row.Int("ArmyNums");
        player.Thing[Beaten] = 0;
        player.Thing.Table(Prizes).Clear();
        SetOpponent(state, row.Int("ArmyNums"));
    }

    /// <summary>Sets how many opponents are left, and which one is next.</summary>
    static void SetOpponent(Row state, int left)
    {
        state["armies"] = left;
        state["NPC army id"] = state["NPC group"] = GetRound(state)?.Int("NpcGroupID") ?? 0;
    }

    static PlainRow? GetRound(Row state) =>
        GameTables
            .Get($"RankChallenge{state.Int("difficulty")}")
            .Find("RoundID", state.Int("total armies") - state.Int("armies") + 1);

    protected override string? Refusal(Player player, Row state, Thing army)
    {
        if (!HasOpenTry(state))
            return "UIChallenge002";
        var round = GetRound(state);
        if (round is null)
            return "UIChallenge002";
        if (round.List("FormationNo").Contains(Armies.KindOf(army.Int("Formation")).ToString()))
            return "Challenge_Formation";
        return Armies
            .HeroesOf(player, army)
            .Any(hero => round.List("SoldierNo").Contains(Soldiers.SubClassOf(hero.Int("SoldierLvType")).ToString()))
            ? "Challenge_ForbiddenSoldiers"
            : null;
    }

    protected override void OnSetOut(Row state) => state["count"] = state.Int("count") + 1;

    protected override void Fight(Player player, Thing army, Row state)
    {
        if (GameTables.Get("npc_army_conf").Find("ID", state.Int("NPC army id")) is not { } npc)
            return;
        var more = ChallengeRules.Growth(
            GameTables
                .Get("FormationChallengeConf")
                .Find("DifficultID", state.Int("difficulty"))!
                .Int("SoldierAddPercent")
        );
        if (!Fight(player, army, npc, GetRound(state), more).Battle.Won)
            return;
        var beaten = player.Thing.Int(Beaten) + 1;
        player.Thing[Beaten] = beaten;
        SetOpponent(state, state.Int("armies") - 1);
        if (FindReward(state.Int("difficulty"), ByArmies, row => row.Int("ConditionNum") == beaten) is not { } prize)
            return;
        Rewards.Give(player, Rewards.Of(prize));
        player.Thing.Table(Prizes).Add(("wins", beaten), ("difficulty", state.Int("difficulty")), ("state", Taken));
        Server.Sessions.GetValueOrDefault(player)?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID, prize);
    }

    static int? FindReward(int height, int kind, Func<PlainRow, bool> wanted) =>
        GameTables
            .Get("RankChallengeReward")
            .Rows.FirstOrDefault(row =>
                row.Int("DifficultID") == height && row.Int("RewardType") == kind && wanted(row)
            )
            ?.Int("RewardID");

    /// <summary>
    /// Ends a season. All players in the ranking get the reward for their rank before anybody's result is reset.
    /// </summary>
    void EndSeason()
    {
        var calendar = Server.World.Only("calendar");
        var last = calendar.Long(Seasons);
        var now = Season;
        if (last == now)
            return;
        calendar[Seasons] = now;
        if (last == 0)
            return;
        foreach (var (before, (uid, _)) in new Rankings(Server).Best(ChallengeRules.Ranking).Index())
        {
            var player = Server.World.PlayerBy(uid)!;
            var rank = before + 1;
            var many = player.Thing.Int(Beaten) >= ManyArmies ? Many : Few;
            if (
                FindReward(0, ByRank, row =>
                    rank <= Listed ? row.Int("ConditionNum") >= rank : row.Int("ConditionNum") == many
                ) is
                { } prize
            )
                Mails.Send(
                    player,
                    SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM,
                    "Letter_Realm",
                    "Letter_RankChallenge",
                    $"Letter_RankChallengeText#{rank}",
                    Server.Clock.Now,
                    [.. Rewards.Of(prize)]
                );
        }
        foreach (var player in Server.World.Players)
            if (StateOf(player) is { } state)
                BeginSeason(player, state);
    }
}
