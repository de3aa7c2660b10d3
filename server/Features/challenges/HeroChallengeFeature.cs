using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The hero challenge: a ladder of stages, each held by a stronger army than the one before. Whoever wins goes on to the next; the
/// castle says how far the ladder is open.
/// </summary>
sealed class HeroChallengeFeature(LocalServer server) : Drill(server, HeroKind, "challenge_rec")
{
    const int HeroKind = 2, ChallengeFight = 4, InView = 1, FightInfo = 1, GetReward = 1, VideoInfo = 2;
    /// <summary>With the first castle, and with each level of it.</summary>
    const int FirstStages = 5, StagesOfLevel = 5;

    public override void Register(Router router)
    {
        base.Register(router);
        router.EveryDay(Open);
        Server.Events.Listen(GameEvent.Entered, (player, _, _) => Open(player));
        Server.Events.Listen(GameEvent.Built, (player, _, _) => Open(player));
        // What the player makes of the news of a fight changes nothing here, and he has his reward already.
        foreach (var news in (int[])[GetReward, VideoInfo]) router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_DELAY_BT_REWARD, news, static (_, _) => { });
    }

    void Open(Player player)
    {
        if (StateOf(player) is null) player.Thing.Table("challenge_rec").Add(("type", HeroKind), ("current index", 1));
        player.Thing["GeneralFinalRound"] = FirstStages + StagesOfLevel * Math.Max(0, player.Thing.Int("MainCityLevel") - 1);
    }

    static PlainRow? Stage(int stage) => GameTables.Get("GeneralChallenge").Find("RoundID", stage);

    /// <summary>The client reckons it from the level of its heroes.</summary>
    protected override bool Invites(Row state) => false;

    protected override string? Refusal(Player player, Row state, Thing army) =>
        state.Int("current index") > player.Thing.Int("GeneralFinalRound") ? "UIChallenge001" : Stage(state.Int("current index")) is null ? "UIChallenge_Done" : null;

    protected override void Fight(Player player, Thing army, Row state)
    {
        var stage = state.Int("current index");
        if (Stage(stage) is not { } row || GameTables.Get("npc_army_conf").Find("ID", row.Int("NpcID")) is not { } npc) return;
        var (battle, report) = Fight(player, army, npc, stage: stage);
        if (battle.Won)
        {
            state["current index"] = stage + 1;
            player.Thing["GernalChallengLevel"] = stage;
            Rewards.Give(player, Rewards.Of(row.Int("Reward")));
            ChallengeRewardFeature.ShowWaiting(player);
        }
        Server.Sessions.GetValueOrDefault(player)?.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_INNER_FIGHT, FightInfo, report, ChallengeFight, InView, new Wire.WideText($"{npc.Int("ID")},{HeroKind},{stage}"));
    }
}
