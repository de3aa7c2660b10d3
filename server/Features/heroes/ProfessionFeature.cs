using Common;
using Server.World;
using static Common.HeroAssistDef;

namespace Server.Features;

/// <summary>
/// The professions of heroes. A hero can be an officer, a merchant or an explorer, and gains levels and skills in their
/// profession.
/// </summary>
sealed class ProfessionFeature(LocalServer server) : IFeature
{
    const int FirstLevel = 1;

    public void Register(Router router)
    {
        router.OnHeroSlot<LearnProfession>(
            ClientMsgDefine.CLIENT_CUSTOMMSG_SELECT_ASSIST,
            static (session, hero, order) =>
                OnLearn(session, hero, order.Profession, ServerMsgDefine.SERVER_CUSTOMMSG_AJ_SEL_JOB_SUCCEED)
        );
        router.OnHeroSlot<LearnProfession>(ClientMsgDefine.CLIENT_CUSTOMMSG_CHANGE_JOB, static (session, hero, order) =>
            OnLearn(session, hero, order.Profession, ServerMsgDefine.SERVER_CUSTOMMSG_CHANGE_JOB_SUCCEED)
        );
        server.Events.Listen(GameEvent.Entered, static (player, _, _) =>
        {
            // Heroes who learned their profession in an old version have no skills yet.
            foreach (var hero in player.Own<Hero>().Where(static hero => hero.ProfessionSkills.Count == 0))
                GiveFirstSkills(hero);
        });
        server.Events.Listen(GameEvent.Traded, (player, house, _) => TeachMerchants(player, int.Parse(house)));
    }

    /// <param name="answer">The message that tells the client of the new profession.</param>
    static void OnLearn(Session session, Hero hero, AssistJobType profession, int answer)
    {
        if (
            hero.AssistJob == profession
            || OfficerExpConfig.Professions.FirstOrDefault(terms => terms.Profession == profession) is not { } terms
            || Explorers.IsTooEarlyFor(profession, Eras.Now(session.World))
            || Heroes.RefuseIfBusy(session, hero)
        )
            return;
        if (hero.Policy < terms.Politics)
            session.Refuse("aj_policy_notfill");
        else if (Costs.Pay(session, (Currencies.Copper, terms.Copper)))
        {
            hero.AssistJob = profession;
            hero.AssistLevel = FirstLevel;
            hero.AssistExp = 0;
            GiveFirstSkills(hero);
            session.Reply(answer, hero.Slot);
        }
    }

    // ---------- skills

    /// <summary>Replaces a hero's skills by random ones of their profession.</summary>
    static void GiveFirstSkills(Hero hero)
    {
        hero.ProfessionSkills.Clear();
        var skills = AJSkillConfig
            .SkillsOf(hero.AssistJob)
            .OrderBy(static _ => Random.Shared.Next())
            .Take(AJSkillConfig.Rules.MaxSkillCount);
        foreach (var skill in skills)
            hero.ProfessionSkills.Add(new() { SkillId = skill.ID, Level = FirstLevel });
    }

    /// <summary>
    /// Returns the level of a skill that the hero has in their profession, or 0 if they don't have it.
    /// </summary>
    public static int LevelOf(Hero hero, int skill) =>
        hero.ProfessionSkills.Find(known => known.SkillId == skill)?.Level ?? 0;

    /// <summary>Returns the highest level of a skill among the merchants in a fleet, or 0 if nobody has it.</summary>
    public static int BestMerchant(Player player, Army fleet, int skill) =>
        MerchantsOf(player, fleet).Select(hero => LevelOf(hero, skill)).DefaultIfEmpty().Max();

    static IEnumerable<Hero> MerchantsOf(Player player, Army fleet) =>
        Armies.HeroesOf(player, fleet).Where(static hero => hero.AssistJob == AssistJobType.AJT_MERCHANT);

    /// <summary>Raises one of the skills that a hero has in their profession, chosen at random.</summary>
    void RaiseRandomSkill(Player player, Hero hero)
    {
        var highestLevel = AJSkillConfig.Rules.MaxLevelIn(hero.AssistJob);
        var skills = hero.ProfessionSkills.Where(skill => skill.Level < highestLevel).ToList();
        if (skills.Count == 0)
            return;
        var raised = skills[Random.Shared.Next(skills.Count)];
        raised.Level += 1;
        server
            .Sessions.GetValueOrDefault(player)
            ?.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_AJ_SKILL_UPDATE,
                new RaisedProfessionSkill
                {
                    HeroSlot = hero.Slot,
                    Skill = raised.SkillId,
                    Level = raised.Level,
                }
            );
    }

    // ---------- experience

    /// <summary>Gives a hero experience in their profession. Each new level raises one of their skills.</summary>
    public void GainExperience(Player player, Hero hero, int experience)
    {
        var highestLevel = ProfessionLevels.HighestFor(player.Role.Level, OfficerExpConfig.LevelSteps);
        var neededExperience = OfficerExpConfig.ExperienceOfLevels;
        hero.AssistExp += experience;
        while (
            hero.AssistLevel < highestLevel
            && hero.AssistLevel + 1 < neededExperience.Count
            && hero.AssistExp >= neededExperience[hero.AssistLevel + 1]
        )
        {
            hero.AssistLevel += 1;
            hero.AssistExp -= neededExperience[hero.AssistLevel];
            RaiseRandomSkill(player, hero);
        }
    }

    /// <summary>Gives the merchants of a fleet experience in their profession after a voyage.</summary>
    /// <param name="tradeHouse">The trade house for which the fleet has sailed.</param>
    void TeachMerchants(Player player, int tradeHouse)
    {
        if (Trades.At(player, tradeHouse) is not { } trade || Armies.Of(player, trade.ArmyUid) is not { } fleet)
            return;
        foreach (var merchant in MerchantsOf(player, fleet))
            GainExperience(player, merchant, MerchantSkills.Experience(LevelOf(merchant, MerchantSkills.QuickMind)));
    }
}
