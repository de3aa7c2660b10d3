using Common;
using Server.World;

namespace Server.Features;

/// <summary>The professions of heroes, and the offices of the city, whose holders work for it.</summary>
sealed class OfficerFeature(LocalServer server) : IFeature
{
    /// <summary>How many kinds of work an officer offers to do.</summary>
    const int WorkOffers = 3;

    const int FirstLevel = 1;
    const int OfficerJob = (int)HeroAssistDef.AssistJobType.AJT_OFFICER;

    // The range of the random change of the city's mood or public order after an officer's work. The officer's skill is
    // added to it.
    const int MinChangeOfCity = -2;
    const int MaxChangeOfCity = 5;

    /// <summary>The rules for offices, professions and levels, each in a row of its own.</summary>
    static IReadOnlyList<OfficerExpConfig> Rules => GameTables.Get<OfficerExpConfig>().Rows;

    public void Register(Router router)
    {
        OnOfficer<LearnProfession>(ClientMsgDefine.CLIENT_CUSTOMMSG_SELECT_ASSIST, static (session, hero, order) =>
            OnLearnJob(session, hero, (int)order.Job, ServerMsgDefine.SERVER_CUSTOMMSG_AJ_SEL_JOB_SUCCEED)
        );
        OnOfficer<LearnProfession>(ClientMsgDefine.CLIENT_CUSTOMMSG_CHANGE_JOB, static (session, hero, order) =>
            OnLearnJob(session, hero, (int)order.Job, ServerMsgDefine.SERVER_CUSTOMMSG_CHANGE_JOB_SUCCEED)
        );
        OnOfficer<RelieveOfficer>(ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_RELIEVE, static (session, hero, _) =>
            OnRelieve(session, hero)
        );
        OnOfficer<BeginOfficerWork>(ClientMsgDefine.CLIENT_CUSTOMMSG_PROC_EVENT, static (session, hero, order) =>
            OnBeginWork(session, hero, order.Work)
        );
        OnOfficer<AppointOfficer>(ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_TAKEOFFICE, static (session, hero, order) =>
            OnAppoint(session, hero, order.Office)
        );
        router.On<int>(ClientMsgDefine.CLIENT_CUSTOMMSG_DRAW_AJEVENT_GIFT, static (session, heroIndex) =>
        {
            if (FindHero(session.Me, heroIndex) is { } hero && TakeGift(session.Me, hero) is { Count: > 0 } gift)
                Rewards.Show(session, gift);
        });
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
            foreach (var hero in player.Own<Hero>())
                if (hero.AJState == AJStateEnum.AJS_ACCEPT && hero.EndEventTime <= now)
                    FinishWork(player, hero);
        });
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => OnEntered(player));
        server.Events.Listen(GameEvent.Built, static (player, _, _) => OpenOffices(player));
        server.Events.Listen(GameEvent.Traded, (player, house, _) => TeachMerchants(player, int.Parse(house)));

        void OnOfficer<T>(int message, Action<Session, Hero, T> handler)
            where T : IOfficerOrder => router.On<T>(message, (session, order) =>
            {
                if (FindHero(session.Me, order.HeroIndex) is { } hero)
                    handler(session, hero, order);
            });
    }

    /// <summary>Returns a hero by their index in the player's list. Clients use this index for officers.</summary>
    static Hero? FindHero(Player player, int index) => player.Own<Hero>().FirstOrDefault(hero => hero.Slot == index);

    static void OnEntered(Player player)
    {
        OpenOffices(player);
        foreach (var hero in player.Own<Hero>())
        {
            GiveFirstSkills(hero);
            // In older versions, heroes could hold an office while they belonged to an army. Such heroes leave the
            // office now.
            var hasOffice = hero.SumState == HeroAssistDef.SumState.SS_TAKEOFFICE;
            if (!hasOffice || hero.ArmyUID == "")
                continue;
            TakeGift(player, hero);
            LeaveOffice(player, hero);
        }
    }

    /// <summary>Opens the offices that need no higher castle than the player has.</summary>
    static void OpenOffices(Player player)
    {
        var castleLevel = player.Role.Cities.Select(static city => city.Level).DefaultIfEmpty(FirstLevel).Max();
        foreach (var terms in Rules.SelectMany(static rule => rule.Offices))
        {
            var office = player.Role.Officers.Find(office => office.OfficerType == terms.Id)
                ?? player.Role.Officers.Add(new() { OfficerType = terms.Id });
            // Never close an office again: while a lost city waits for a new place, there is no castle that could be
            // checked.
            if (castleLevel >= terms.CastleLevel)
                office.OpenFlag = true;
        }
    }

    // ---------- professions

    static void OnLearnJob(Session session, Hero hero, int job, int answer)
    {
        if (
            hero.AssistJob == job
            || Rules.SelectMany(static rule => rule.Jobs).FirstOrDefault(terms => terms.Job == job) is not { } terms
            || job == Explorers.Job && Eras.Now(session.World) < Explorers.FirstEra
        )
            return;
        if (Heroes.WhyNotFree(session.Me, hero) is not null)
            session.Refuse(Heroes.Busy);
        else if (hero.Policy < terms.Policy)
            session.Refuse("aj_policy_notfill");
        else if (Costs.Pay(session, ("Copper", terms.Copper)))
        {
            hero.AssistJob = job;
            hero.AssistLevel = FirstLevel;
            hero.AssistExp = 0;
            hero.OfficerSkills.Clear();
            GiveFirstSkills(hero);
            session.Reply(answer, hero.Slot);
        }
    }

    // ---------- skills

    /// <summary>The rules for all skills, which are in the first row of their table.</summary>
    static AJSkillConfig? SkillRules => GameTables.Get<AJSkillConfig>().Find("Base");

    static IEnumerable<AJSkillConfig> SkillsFor(int job) =>
        GameTables.Get<AJSkillConfig>().Rows.Where(skill => skill.AssistJob == job && job > 0);

    /// <summary>Gives a hero who has a profession but no skills their first ones, chosen at random.</summary>
    static void GiveFirstSkills(Hero hero)
    {
        if (hero.OfficerSkills.Count > 0)
            return;
        var skills = SkillsFor(hero.AssistJob)
            .OrderBy(static _ => Random.Shared.Next())
            .Take(SkillRules?.MaxSkillCount ?? 0);
        foreach (var skill in skills)
            hero.OfficerSkills.Add(new() { SkillId = skill.ID, Level = FirstLevel });
    }

    /// <summary>Returns the level of a hero's skill, or 0 if they don't have it.</summary>
    static int LevelOf(Hero hero, int skill) => hero.OfficerSkills.Find(known => known.SkillId == skill)?.Level ?? 0;

    /// <summary>Returns the highest level of a skill among the merchants in a fleet, or 0 if nobody has it.</summary>
    public static int BestMerchant(Player player, Army fleet, int skill) =>
        Armies
            .HeroesOf(player, fleet)
            .Where(static hero => hero.AssistJob == SeaTrade.MerchantJob)
            .Select(hero => LevelOf(hero, skill))
            .DefaultIfEmpty()
            .Max();

    /// <summary>
    /// Returns how strong a hero's skill is, or 0 if they don't have it. It is stronger in the office that it suits.
    /// </summary>
    static int StrengthOf(Hero hero, int skill)
    {
        if (hero.OfficerSkills.Find(known => known.SkillId == skill) is not { } known)
            return 0;
        var office = hero.CurOfficer.ToString();
        var suitableOffices = GameTables.Get<AJSkillConfig>().Find(skill)?.SuitableOfficer ?? [];
        var suitsOffice = suitableOffices.Any(suitable => suitable.Name == office);
        return OfficerSkills.Strength(known.Level, suitsOffice);
    }

    /// <summary>
    /// Raises one of the skills that a hero has in their profession, chosen at random. Called for each level that they
    /// gain.
    /// </summary>
    void RaiseRandomSkill(Player player, Hero hero)
    {
        var highestLevel = int.Parse(SkillRules?.MaxLevel.ElementAtOrDefault(hero.AssistJob - 1) ?? "0");
        var skills = hero.OfficerSkills.Where(skill => skill.Level < highestLevel).ToList();
        if (skills.Count == 0)
            return;
        var raised = skills[Random.Shared.Next(skills.Count)];
        raised.Level += 1;
        server
            .Sessions.GetValueOrDefault(player)
            ?.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_AJ_SKILL_UPDATE,
                new RaisedOfficerSkill
                {
                    HeroIndex = hero.Slot,
                    Skill = raised.SkillId,
                    Level = raised.Level,
                }
            );
    }

    // ---------- offices

    static void OnAppoint(Session session, Hero hero, int officeId)
    {
        if (
            hero.AssistJob != OfficerJob
            || session.Role.Officers.Find(office => office.OfficerType == officeId) is not { } office
            || !office.OpenFlag
            || office.HeroPosition != 0
        )
            return;
        if (Heroes.WhyNotFree(session.Me, hero) is not null)
        {
            session.Refuse(Heroes.Busy);
            return;
        }
        office.HeroPosition = hero.Slot;
        OfferWork(session.Me, hero);
        hero.CurOfficer = officeId;
        hero.SumState = HeroAssistDef.SumState.SS_TAKEOFFICE;
    }

    /// <summary>
    /// Removes a hero from office. Unfinished work is lost, but the reward for finished work must be taken first.
    /// </summary>
    static void OnRelieve(Session session, Hero hero)
    {
        if (hero.AJState == AJStateEnum.AJS_OVER_WAITGIFT)
            session.Refuse("please_obtain_reward");
        else
            LeaveOffice(session.Me, hero);
    }

    static void LeaveOffice(Player player, Hero hero)
    {
        if (player.Role.Officers.Find(office => office.HeroPosition == hero.Slot) is not { } office)
            return;
        office.HeroPosition = 0;
        hero.Events.Clear();
        hero.CurOfficer = 0;
        hero.SumState = HeroAssistDef.SumState.SS_NONE;
        EndWork(hero);
    }

    static void EndWork(Hero hero)
    {
        hero.CurEventID = 0;
        hero.EndEventTime = 0;
        hero.AJState = AJStateEnum.AJS_NONE;
    }

    // ---------- work

    static bool IsReadyFor(Player player, AJEventConfig work) =>
        player.Role.CityStable >= work.NeedStable && player.Role.CityBoom >= work.NeedBoom;

    /// <summary>
    /// Offers an officer new work. Only work that the city is ready for is offered: otherwise the officer could be
    /// unable to do any, and only finished work develops the city.
    /// </summary>
    static void OfferWork(Player player, Hero hero)
    {
        var offers = hero.Events;
        offers.Clear();
        var suitableWork = GameTables
            .Get<AJEventConfig>()
            .Rows.Where(work => IsReadyFor(player, work))
            .OrderBy(static _ => Random.Shared.Next())
            .Take(WorkOffers);
        foreach (var work in suitableWork)
            offers.Add(new() { EventId = work.ID });
    }

    /// <param name="offer">The index of the work among those that the officer offers to do.</param>
    static void OnBeginWork(Session session, Hero hero, int offer)
    {
        if (
            hero.CurOfficer == 0
            || hero.AJState != AJStateEnum.AJS_NONE
            || hero.Events.ElementAtOrDefault(offer) is not { } offeredWork
            || GameTables.Get<AJEventConfig>().Find(offeredWork.EventId) is not { } work
        )
            return;
        var thrift = StrengthOf(hero, OfficerSkills.Thrift);
        var price = work.NeedCapital.Select(part => (part.Name, (long)OfficerSkills.Reduce((int)part.Value, thrift)));
        if (hero.Stamina < work.NeedStamina)
            session.Refuse("UI_Officer_Tired");
        else if (!IsReadyFor(session.Me, work))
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
    /// Ends an officer's work. The hero and the city gain from it immediately, but the reward waits until the player
    /// takes it.
    /// </summary>
    void FinishWork(Player player, Hero hero)
    {
        var work = GameTables.Get<AJEventConfig>().Find(hero.CurEventID);
        var experience = OfficerSkills.Increase(work?.NeedStamina ?? 0, StrengthOf(hero, OfficerSkills.Teacher));
        var moodChange = DrawChange(player.Role.CityBoom, StrengthOf(hero, OfficerSkills.Cheer));
        player.Role.CityBoom += moodChange;
        var orderChange = DrawChange(player.Role.CityStable, StrengthOf(hero, OfficerSkills.FirmHand));
        player.Role.CityStable += orderChange;
        GainJobExperience(player, hero, experience);
        var oldExperience = Heroes.TotalExperience(hero);
        Heroes.GainExperience(player, hero, experience);
        hero.AJAddExp = (int)(Heroes.TotalExperience(hero) - oldExperience);
        hero.AJAddAssistExp = experience;
        hero.AJAddCityBoom = moodChange;
        hero.AJAddCityStable = orderChange;
        hero.AJGiftInfo = string.Join(
            ",",
            Rewards.Of(hero.CurEventID).Select(static drop => $"{drop.Id}:{drop.Count}")
        );
        // The text key of the officer's report. An empty text stands for the usual one.
        hero.AJEndInfo = moodChange + orderChange < 0 ? "UI_OfficerWork_Ill" : "";
        hero.AJState = AJStateEnum.AJS_OVER_WAITGIFT;
    }

    /// <summary>
    /// Returns by how much an officer's work changes the mood or public order of the cities. Neither can fall below 0.
    /// </summary>
    static int DrawChange(int oldValue, int skillStrength)
    {
        var change = Random.Shared.Next(MinChangeOfCity, MaxChangeOfCity + 1) + skillStrength;
        return Math.Max(-oldValue, change);
    }

    /// <summary>Gives the merchants of a fleet experience in their profession after a voyage.</summary>
    /// <param name="tradeHouse">The trade house for which the fleet has sailed.</param>
    void TeachMerchants(Player player, int tradeHouse)
    {
        if (Trades.At(player, tradeHouse) is not { } trade || Armies.Of(player, trade.ArmyUid) is not { } fleet)
            return;
        var merchants = Armies.HeroesOf(player, fleet).Where(static hero => hero.AssistJob == SeaTrade.MerchantJob);
        foreach (var merchant in merchants)
            GainJobExperience(player, merchant, MerchantSkills.Experience(LevelOf(merchant, MerchantSkills.QuickMind)));
    }

    /// <summary>
    /// Gives a hero experience in their profession. Each new level raises one of their skills, chosen at random.
    /// </summary>
    public void GainJobExperience(Player player, Hero hero, int experience)
    {
        for (var newLevels = AddJobExperience(hero, experience); newLevels > 0; newLevels--)
            RaiseRandomSkill(player, hero);
    }

    /// <returns>The number of levels gained.</returns>
    static int AddJobExperience(Hero hero, int experience)
    {
        var experienceOfLevels = Rules.SelectMany(static rule => rule.ExperienceOfLevels).ToList();
        var oldLevel = hero.AssistLevel;
        var level = oldLevel;
        var remaining = hero.AssistExp + experience;
        while (level + 1 < experienceOfLevels.Count && remaining >= experienceOfLevels[level + 1])
        {
            level++;
            remaining -= experienceOfLevels[level];
        }
        hero.AssistLevel = level;
        hero.AssistExp = remaining;
        return level - oldLevel;
    }

    /// <summary>Gives the player the reward of finished work, and lets the officer offer new work.</summary>
    static List<Drop> TakeGift(Player player, Hero hero)
    {
        if (hero.AJState != AJStateEnum.AJS_OVER_WAITGIFT)
            return [];
        var given = Rewards.Give(
            player,
            hero.AJGiftInfo.Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(static part => part.Split(':'))
                .Select(static part => Rewards.One(part[0], int.Parse(part[1])))
        );
        OfferWork(player, hero);
        hero.AJGiftInfo = "";
        EndWork(hero);
        return given;
    }
}
