using Common;
using Server.World;

namespace Server.Features;

/// <summary>Heroes with a profession, who hold the offices of the city and do work there.</summary>
sealed class OfficerFeature(LocalServer server) : IFeature
{
    const int Officer = (int)HeroAssistDef.AssistJobType.AJT_OFFICER;
    const int Idle = (int)HeroAssistDef.SumState.SS_NONE;
    const int InOffice = (int)HeroAssistDef.SumState.SS_TAKEOFFICE;
    const int Free = (int)AJStateEnum.AJS_NONE;
    const int AtWork = (int)AJStateEnum.AJS_ACCEPT;
    const int Done = (int)AJStateEnum.AJS_OVER_WAITGIFT;
    const int Offers = 3;
    const int FirstLevel = 1;
    const int WorstForCity = -2;
    const int BestForCity = 5;

    static IEnumerable<PlainRow> Rules(string column) =>
        GameTables.Get("OfficerExp").Rows.SelectMany(static row => row.Inner).Where(row => row[column] != "");

    public void Register(Router router)
    {
        On(ClientMsgDefine.CLIENT_CUSTOMMSG_SELECT_ASSIST, (session, hero, job) =>
            Learn(session, hero, job, ServerMsgDefine.SERVER_CUSTOMMSG_AJ_SEL_JOB_SUCCEED)
        );
        On(ClientMsgDefine.CLIENT_CUSTOMMSG_CHANGE_JOB, (session, hero, job) =>
            Learn(session, hero, job, ServerMsgDefine.SERVER_CUSTOMMSG_CHANGE_JOB_SUCCEED)
        );
        On(ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_TAKEOFFICE, Appoint);
        On(ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_RELIEVE, static (session, hero, _) => Relieve(session, hero));
        On(ClientMsgDefine.CLIENT_CUSTOMMSG_PROC_EVENT, Begin);
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_DRAW_AJEVENT_GIFT, static (session, args) =>
        {
            if (At(session.Me, args.Int()) is { } hero && TakeGift(session.Me, hero) is { Count: > 0 } gift)
                Rewards.Show(session, gift);
        });
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
            foreach (var hero in player.Own(Schema.HeroOwner))
                if (hero.Int("AJState") == AtWork && hero.Long("EndEventTime") <= now)
                    Finish(player, hero);
        });
        server.Events.Listen(GameEvent.Entered, static (player, _, _) =>
        {
            OpenPosts(player);
            foreach (var hero in player.Own(Schema.HeroOwner))
            {
                Begin(hero);
                // In older versions, heroes could hold an office while they belonged to an army. Such heroes leave the
                // office now.
                if (hero.Int("SumState") != InOffice || hero.Text("ArmyUID") == "")
                    continue;
                TakeGift(player, hero);
                Leave(player, hero);
            }
        });
        server.Events.Listen(GameEvent.Built, static (player, _, _) => OpenPosts(player));
        server.Events.Listen(GameEvent.Traded, (player, house, _) =>
        {
            if (
                Trades.At(player, int.Parse(house)) is { } trade
                && Armies.Of(player, trade.Text("army uid")) is { } fleet
            )
                foreach (
                    var merchant in Armies
                        .HeroesOf(player, fleet)
                        .Where(static hero => hero.Int("AssistJob") == SeaTrade.MerchantJob)
                )
                    Learn(player, merchant, MerchantSkills.Lesson(LevelOf(merchant, MerchantSkills.QuickMind)));
        });

        void On(int command, Action<Session, Thing, int> act) => router.On(command, (session, args) =>
            {
                if (At(session.Me, args.Int()) is { } hero)
                    act(session, hero, args.Int());
            });
    }

    /// <summary>Returns the hero in a slot of the player's list, by which clients name officers.</summary>
    static Thing? At(Player player, int slot) => player.Own(Schema.HeroOwner).FirstOrDefault(hero => hero.Slot == slot);

    static Table Posts(Player player) => player.Thing.Table("OfficerRec");

    /// <summary>Opens the offices that need no higher castle than the player has.</summary>
    static void OpenPosts(Player player)
    {
        var castle = player
            .Thing.Table("city_rec")
            .Rows.Select(static city => city.Int("level"))
            .DefaultIfEmpty(FirstLevel)
            .Max();
        foreach (var rule in Rules("OfficerID"))
        {
            var post = Posts(player).RowBy("officer type", rule.Int("OfficerID"))
                ?? Posts(player).Add(("officer type", rule.Int("OfficerID")));
            // Never close an office again: while a lost city waits for a new place, there is no castle that could be
            // checked.
            if (castle >= rule.Int("NeedCityLevel"))
                post["open flag"] = 1;
        }
    }

    static void Learn(Session session, Thing hero, int job, int answer)
    {
        if (
            hero.Int("AssistJob") == job
            || Rules("NeedCoppre").FirstOrDefault(rule => rule.Int("AssistJob") == job) is not { } price
        )
            return;
        if (job == Explorers.Job && Eras.Now(session.World) < Explorers.FirstEra)
            return;
        if (Heroes.WhyNotFree(session.Me, hero) is not null)
            session.Refuse(Heroes.Busy);
        else if ((float)hero["Policy"] < price.Int("NeedPolicy"))
            session.Refuse("aj_policy_notfill");
        else if (Costs.Pay(session, ("Copper", price.Long("NeedCoppre"))))
        {
            (hero["AssistJob"], hero["AssistLevel"], hero["AssistExp"]) = (job, FirstLevel, 0L);
            Skills(hero).Clear();
            Begin(hero);
            session.Reply(answer, hero.Slot);
        }
    }

    // ---------- skills

    static Table Skills(Thing hero) => hero.Table("AssistSkillRec");

    /// <summary>The rules for all skills, which are in the first row of their table.</summary>
    static PlainRow? SkillRules => GameTables.Get("AJSkill").Find("ID", "Base");

    static IEnumerable<PlainRow> SkillsOf(int job) =>
        GameTables.Get("AJSkill").Rows.Where(row => row.Int("AssistJob") == job && job > 0);

    /// <summary>Gives a hero with a new profession their first skills, chosen at random.</summary>
    static void Begin(Thing hero)
    {
        if (Skills(hero).Rows.Count > 0)
            return;
        foreach (
            var skill in SkillsOf(hero.Int("AssistJob"))
                .OrderBy(static _ => Random.Shared.Next())
                .Take(SkillRules?.Int("MaxSkillCount") ?? 0)
        )
            Skills(hero).Add(("skill id", skill.Int("ID")), ("level", FirstLevel));
    }

    static int LevelOf(Thing hero, int skill) => Skills(hero).RowBy("skill id", skill)?.Int("level") ?? 0;

    /// <summary>Returns the highest level of a skill among the merchants aboard, or 0 if nobody has it.</summary>
    public static int BestMerchant(Player player, Thing fleet, int skill) =>
        Armies
            .HeroesOf(player, fleet)
            .Where(static hero => hero.Int("AssistJob") == SeaTrade.MerchantJob)
            .Select(hero => LevelOf(hero, skill))
            .DefaultIfEmpty()
            .Max();

    /// <summary>Returns how strong a hero's skill is, or 0 if they don't have it.</summary>
    static int StrengthOf(Thing hero, int skill) =>
        Skills(hero).RowBy("skill id", skill) is not { } known
            ? 0
            : OfficerSkills.Strength(
                known.Int("level"),
                GameTables
                    .Get("AJSkill")
                    .Find("ID", skill)
                    ?.Pairs("SuitableOfficer")
                    .Any(post => post.Name == hero.Int("CurOfficer").ToString()) == true
            );

    /// <summary>Raises one of an officer's skills, chosen at random. Called for each level that they gain.</summary>
    void RaiseRandomSkill(Player player, Thing hero)
    {
        var best = int.Parse(SkillRules?.List("MaxLevel").ElementAtOrDefault(hero.Int("AssistJob") - 1) ?? "0");
        var open = Skills(hero).Rows.Where(skill => skill.Int("level") < best).ToList();
        if (open.Count == 0)
            return;
        var better = open[Random.Shared.Next(open.Count)];
        better["level"] = better.Int("level") + 1;
        server
            .Sessions.GetValueOrDefault(player)
            ?.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_AJ_SKILL_UPDATE,
                hero.Slot,
                better.Int("skill id"),
                better.Int("level")
            );
    }

    static void Appoint(Session session, Thing hero, int office)
    {
        if (
            hero.Int("AssistJob") != Officer
            || Posts(session.Me).RowBy("officer type", office) is not { } post
            || post.Int("open flag") == 0
            || post.Int("hero position") != 0
        )
            return;
        if (Heroes.WhyNotFree(session.Me, hero) is not null)
        {
            session.Refuse(Heroes.Busy);
            return;
        }
        post["hero position"] = hero.Slot;
        Offer(session.Me, hero);
        (hero["CurOfficer"], hero["SumState"]) = (office, InOffice);
    }

    /// <summary>
    /// Removes a hero from office. Unfinished work is lost, but the reward for finished work must be taken first.
    /// </summary>
    static void Relieve(Session session, Thing hero)
    {
        if (hero.Int("AJState") == Done)
            session.Refuse("please_obtain_reward");
        else
            Leave(session.Me, hero);
    }

    static void Leave(Player player, Thing hero)
    {
        if (Posts(player).RowBy("hero position", hero.Slot) is not { } post)
            return;
        post["hero position"] = 0;
        hero.Table("EventRec").Clear();
        (hero["CurOfficer"], hero["SumState"], hero["AJState"], hero["CurEventID"], hero["EndEventTime"]) = (
            0,
            Idle,
            Free,
            0,
            0L
        );
    }

    static bool IsReadyFor(Player player, PlainRow work) =>
        player.Thing.Int("CityStable") >= work.Int("NeedStable")
        && player.Thing.Int("CityBoom") >= work.Int("NeedBoom");

    /// <summary>
    /// Offers an officer new work that the city is ready for. Otherwise they could get stuck, because only finished
    /// work develops the city.
    /// </summary>
    static void Offer(Player player, Thing hero)
    {
        var offers = hero.Table("EventRec");
        offers.Clear();
        foreach (
            var work in GameTables
                .Get("AJEvent")
                .Rows.Where(work => IsReadyFor(player, work))
                .OrderBy(static _ => Random.Shared.Next())
                .Take(Offers)
        )
            offers.Add(("event id", work.Int("ID")));
    }

    static void Begin(Session session, Thing hero, int offer)
    {
        if (
            hero.Int("CurOfficer") == 0
            || hero.Int("AJState") != Free
            || hero.Table("EventRec").Rows.ElementAtOrDefault(offer) is not { } row
        )
            return;
        if (GameTables.Get("AJEvent").Find("ID", row.Int("event id")) is not { } work)
            return;
        if ((float)hero["Stamina"] < work.Int("NeedStamina"))
            session.Refuse("UI_Officer_Tired");
        else if (!IsReadyFor(session.Me, work))
            session.Refuse("UI_Officer_City");
        else if (
            Costs.Pay(
                session,
                work.Pairs("NeedCapital")
                    .Select(price =>
                        (price.Name, (long)OfficerSkills.Less((int)price.Value, StrengthOf(hero, OfficerSkills.Thrift)))
                    )
            )
        )
        {
            StaminaFeature.Take(hero, work.Int("NeedStamina"), session.Clock.Now);
            (hero["CurEventID"], hero["EndEventTime"], hero["AJState"]) = (
                work.Int("ID"),
                session.Clock.Now + OfficerSkills.Less(work.Int("NeedTime"), StrengthOf(hero, OfficerSkills.Diligence)),
                AtWork
            );
            session.Server.Events.Tell(session.Me, GameEvent.OfficerSent, hero.Text("Config"));
        }
    }

    /// <summary>
    /// Ends an officer's work. The hero and the city gain from it at once, and the reward waits until the player takes
    /// it.
    /// </summary>
    void Finish(Player player, Thing hero)
    {
        var work = GameTables.Get("AJEvent").Find("ID", hero.Int("CurEventID"));
        var learned = OfficerSkills.More(work?.Int("NeedStamina") ?? 0, StrengthOf(hero, OfficerSkills.Teacher));
        var boom = Change("CityBoom", OfficerSkills.Cheer);
        var order = Change("CityStable", OfficerSkills.FirmHand);
        Learn(player, hero, learned);
        var before = Heroes.Learned(hero);
        Heroes.Gain(player, hero, learned);
        (hero["AJAddExp"], hero["AJAddAssistExp"], hero["AJAddCityBoom"], hero["AJAddCityStable"]) = (
            (int)(Heroes.Learned(hero) - before),
            learned,
            boom,
            order
        );
        hero["AJGiftInfo"] = string.Join(
            ",",
            Rewards.Of(hero.Int("CurEventID")).Select(static drop => $"{drop.Id}:{drop.Count}")
        );
        // What the officer says afterwards. An empty text stands for the usual report.
        hero["AJ_EndInfo"] = boom + order < 0 ? "UI_OfficerWork_Ill" : "";
        hero["AJState"] = Done;

        // Returns the actual change, because the value can't fall below 0.
        int Change(string what, int skill)
        {
            var had = player.Thing.Int(what);
            player.Thing[what] = Math.Max(
                0,
                had + Random.Shared.Next(WorstForCity, BestForCity + 1) + StrengthOf(hero, skill)
            );
            return player.Thing.Int(what) - had;
        }
    }

    /// <summary>Gives a hero experience in their profession, from work or a voyage.</summary>
    public void Learn(Player player, Thing hero, int experience)
    {
        for (var risen = AddExperience(hero, experience); risen > 0; risen--)
            RaiseRandomSkill(player, hero);
    }

    /// <returns>The number of levels gained.</returns>
    static int AddExperience(Thing hero, int experience)
    {
        var bars = Rules("MaxExp").Select(static rule => rule.Long("MaxExp")).ToList();
        var level = hero.Int("AssistLevel");
        var exp = hero.Long("AssistExp") + experience;
        for (; level + 1 < bars.Count && exp >= bars[level + 1]; level++)
            exp -= bars[level + 1];
        var risen = level - hero.Int("AssistLevel");
        (hero["AssistLevel"], hero["AssistExp"]) = (level, exp);
        return risen;
    }

    static List<Drop> TakeGift(Player player, Thing hero)
    {
        if (hero.Int("AJState") != Done)
            return [];
        var given = Rewards.Give(
            player,
            hero.Text("AJGiftInfo")
                .Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(static part => part.Split(':'))
                .Select(static part => Rewards.One(part[0], int.Parse(part[1])))
        );
        Offer(player, hero);
        (hero["AJGiftInfo"], hero["CurEventID"], hero["EndEventTime"], hero["AJState"]) = ("", 0, 0L, Free);
        return given;
    }
}
