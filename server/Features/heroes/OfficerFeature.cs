using Common;
using Server.World;
using static Common.HeroAssistDef;

namespace Server.Features;

/// <summary>The posts of the city, and the work of the officers who hold them.</summary>
sealed class OfficerFeature(LocalServer server) : IFeature
{
    /// <summary>How many kinds of work an officer offers to do.</summary>
    const int OffersPerOfficer = 3;

    // The range of the random change of the cities' prosperity or public order after an officer's work. The officer's
    // skill is added to it.
    const int MinChangeOfCities = -2;
    const int MaxChangeOfCities = 5;

    public void Register(Router router)
    {
        router.OnHeroSlot<AppointOfficer>(ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_TAKEOFFICE, OnAppoint);
        router.OnHeroSlot<RelieveOfficer>(ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_RELIEVE, OnRelieve);
        router.OnHeroSlot<BeginOfficerWork>(ClientMsgDefine.CLIENT_CUSTOMMSG_PROC_EVENT, OnBeginWork);
        router.OnHeroSlot(ClientMsgDefine.CLIENT_CUSTOMMSG_DRAW_AJEVENT_GIFT, static (session, hero) =>
        {
            if (TakeReward(session.Me, hero) is { Count: > 0 } reward)
                Rewards.Show(session, reward);
        });
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
            foreach (var hero in player.Own<Hero>())
                if (hero.AJState == AJStateEnum.AJS_ACCEPT && hero.EndEventTime <= now)
                    FinishWork(player, hero);
        });
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => OnEntered(player));
        server.Events.Listen(GameEvent.Built, static (player, _, _) => OpenPosts(player));
    }

    static void OnEntered(Player player)
    {
        OpenPosts(player);
        // In older versions, heroes could hold a post while they belonged to an army. Such heroes leave the post now.
        foreach (var hero in player.Own<Hero>())
            if (hero.SumState == SumState.SS_TAKEOFFICE && hero.ArmyUID != "")
            {
                TakeReward(player, hero);
                LeavePost(player, hero);
            }
    }

    // ---------- posts

    /// <summary>Opens the posts that need no higher castle than the player has.</summary>
    static void OpenPosts(Player player)
    {
        var castleLevel = player.Role.Cities.Select(static city => city.Level).DefaultIfEmpty(1).Max();
        foreach (var terms in OfficerExpConfig.Posts)
        {
            var post = player.Role.Posts.Find(post => post.OfficerType == terms.Post)
                ?? player.Role.Posts.Add(new() { OfficerType = terms.Post });
            // Never close a post again: while a lost city waits for a new place, there is no castle that could be
            // checked.
            if (castleLevel >= terms.CastleLevel)
                post.OpenFlag = true;
        }
    }

    static void OnAppoint(Session session, Hero hero, AppointOfficer order)
    {
        if (
            hero.AssistJob != AssistJobType.AJT_OFFICER
            || session.Role.Posts.Find(post => post.OfficerType == order.Post) is not { } post
            || !post.OpenFlag
            || post.HeroPosition != 0
            || Heroes.RefuseIfBusy(session, hero)
        )
            return;
        post.HeroPosition = hero.Slot;
        OfferWork(session.Me, hero);
        hero.CurOfficer = order.Post;
        hero.SumState = SumState.SS_TAKEOFFICE;
    }

    /// <summary>
    /// Takes the post from a hero. Unfinished work is lost, but the player must take the reward of finished work first.
    /// </summary>
    static void OnRelieve(Session session, Hero hero, RelieveOfficer order)
    {
        if (hero.AJState == AJStateEnum.AJS_OVER_WAITGIFT)
            session.Refuse("please_obtain_reward");
        else
            LeavePost(session.Me, hero);
    }

    static void LeavePost(Player player, Hero hero)
    {
        if (player.Role.Posts.Find(post => post.HeroPosition == hero.Slot) is not { } post)
            return;
        post.HeroPosition = 0;
        hero.OfferedWork.Clear();
        hero.CurOfficer = OfficerType.OT_NONE;
        hero.SumState = SumState.SS_NONE;
        EndWork(hero);
    }

    static void EndWork(Hero hero)
    {
        hero.CurEventID = 0;
        hero.EndEventTime = 0;
        hero.AJState = AJStateEnum.AJS_NONE;
    }

    // ---------- work

    static bool AreCitiesReadyFor(Player player, AJEventConfig work) =>
        player.Role.CityStable >= work.NeedStable && player.Role.CityBoom >= work.NeedBoom;

    /// <summary>
    /// Offers the player new work for an officer. Only work that the cities are ready for is offered: otherwise the
    /// officer could be unable to do any, and only finished work develops the cities.
    /// </summary>
    static void OfferWork(Player player, Hero hero)
    {
        hero.OfferedWork.Clear();
        var suitableWork = GameTables
            .Get<AJEventConfig>()
            .Rows.Where(work => AreCitiesReadyFor(player, work))
            .OrderBy(static _ => Random.Shared.Next())
            .Take(OffersPerOfficer);
        foreach (var work in suitableWork)
            hero.OfferedWork.Add(new() { EventId = work.ID });
    }

    static void OnBeginWork(Session session, Hero hero, BeginOfficerWork order)
    {
        if (
            hero.CurOfficer == OfficerType.OT_NONE
            || hero.AJState != AJStateEnum.AJS_NONE
            || hero.OfferedWork.ElementAtOrDefault(order.OfferIndex) is not { } offer
            || GameTables.Get<AJEventConfig>().Find(offer.EventId) is not { } work
        )
            return;
        var thrift = StrengthOf(hero, OfficerSkills.Thrift);
        var price = work.NeedCapital.Select(part => (part.Name, (long)OfficerSkills.Reduce((int)part.Value, thrift)));
        if (hero.Stamina < work.NeedStamina)
            session.Refuse("UI_Officer_Tired");
        else if (!AreCitiesReadyFor(session.Me, work))
            session.Refuse("UI_Officer_City");
        else if (Costs.Pay(session, price))
        {
            var seconds = OfficerSkills.Reduce(work.NeedTime, StrengthOf(hero, OfficerSkills.Diligence));
            StaminaFeature.Take(hero, work.NeedStamina, session.Clock.Now);
            hero.CurEventID = work.ID;
            hero.EndEventTime = session.Clock.Now + seconds;
            hero.AJState = AJStateEnum.AJS_ACCEPT;
            session.Server.Events.Tell(session.Me, GameEvent.OfficerSent, hero.Config);
        }
    }

    /// <summary>
    /// Returns how strong an officer's skill is, or 0 if they don't have it. It is stronger in the posts that it suits.
    /// </summary>
    static int StrengthOf(Hero hero, int skill)
    {
        var suitsPost = GameTables.Get<AJSkillConfig>().Find(skill)?.SuitablePosts.Contains(hero.CurOfficer) == true;
        return OfficerSkills.Strength(ProfessionFeature.LevelOf(hero, skill), suitsPost);
    }

    /// <summary>
    /// Finishes an officer's work. The hero and the cities gain from it immediately, but the reward waits until the
    /// player takes it.
    /// </summary>
    void FinishWork(Player player, Hero hero)
    {
        var work = GameTables.Get<AJEventConfig>().Find(hero.CurEventID);
        var experience = OfficerSkills.Increase(work?.NeedStamina ?? 0, StrengthOf(hero, OfficerSkills.Teacher));
        var prosperityChange = DrawChange(player.Role.CityBoom, StrengthOf(hero, OfficerSkills.Cheer));
        var orderChange = DrawChange(player.Role.CityStable, StrengthOf(hero, OfficerSkills.FirmHand));
        player.Role.CityBoom += prosperityChange;
        player.Role.CityStable += orderChange;
        server.Rules.Feature<ProfessionFeature>().GainExperience(player, hero, experience);
        var oldExperience = Heroes.TotalExperience(hero);
        Heroes.GainExperience(player, hero, experience);
        // The report for the player
        hero.AJAddExp = (int)(Heroes.TotalExperience(hero) - oldExperience);
        hero.AJAddAssistExp = experience;
        hero.AJAddCityBoom = prosperityChange;
        hero.AJAddCityStable = orderChange;
        hero.AJGiftInfo = string.Join(",", RewardFor(hero).Select(static drop => $"{drop.Id}:{drop.Count}"));
        // The text key of the officer's words. An empty text stands for the usual ones.
        hero.AJEndInfo = prosperityChange + orderChange < 0 ? "UI_OfficerWork_Ill" : "";
        hero.AJState = AJStateEnum.AJS_OVER_WAITGIFT;
    }

    /// <summary>
    /// Returns by how much an officer's work changes the prosperity or public order of the cities. Neither can fall
    /// below 0.
    /// </summary>
    static int DrawChange(int oldValue, int skillStrength)
    {
        var change = Random.Shared.Next(MinChangeOfCities, MaxChangeOfCities + 1) + skillStrength;
        return Math.Max(-oldValue, change);
    }

    /// <summary>
    /// Returns the reward for an officer's work. In the table Reward, it has the same ID as the work.
    /// </summary>
    static List<Drop> RewardFor(Hero hero) => Rewards.Of(hero.CurEventID);

    /// <summary>Gives the player the reward of finished work, and offers new work for the officer.</summary>
    static List<Drop> TakeReward(Player player, Hero hero)
    {
        if (hero.AJState != AJStateEnum.AJS_OVER_WAITGIFT)
            return [];
        var given = Rewards.Give(player, RewardFor(hero));
        OfferWork(player, hero);
        hero.AJGiftInfo = "";
        EndWork(hero);
        return given;
    }
}
