using Common;
using Server.World;
using static Common.MarchType;

namespace Server.Features;

/// <summary>
/// The marches of armies with explorers. They study singularities, search land that no player holds for treasures,
/// secrets and further singularities, or remove the fog from a part of the map.
/// </summary>
sealed class ExplorerFeature(LocalServer server) : IFeature
{
    const long SearchSeconds = 600;

    const int MaxChestLevel = 5;

    // Explorers have no orders of their own. MarchFeature calls this feature for their marches.
    public void Register(Router router) => router.AtStart(TeachPathfinders);

    /// <summary>
    /// Corrects worlds from older versions, in which surveyors could also scout the fog. They learn the skill that this
    /// needs now, and so have one more than other heroes. Each world is corrected only once, because new surveyors don't
    /// automatically get this skill.
    /// </summary>
    void TeachPathfinders()
    {
        var calendar = server.World.Only<Calendar>();
        if (calendar.HasPathfinders)
            return;
        calendar.HasPathfinders = true;
        var pathfinding = Explorers.SkillOf(PURPOSE_TYPE_SINGULARITY_PROBE);
        foreach (var player in server.World.Players)
        foreach (var hero in player.Own<Hero>())
        {
            var level = ProfessionFeature.LevelOf(hero, Explorers.SkillOf(PURPOSE_TYPE_SINGULARITY_ADDRESSING));
            if (level > 0 && ProfessionFeature.LevelOf(hero, pathfinding) == 0)
                hero.ProfessionSkills.Add(new() { SkillId = pathfinding, Level = level });
        }
    }

    // ---------- conditions

    /// <summary>Returns the reason why explorers can't search a place, as a text key, or null if they can.</summary>
    public static string? PlaceRefusal(LocalServer server, Player player, MapCity? city, int x, int y)
    {
        if (Eras.Now(server.World) < Explorers.FirstEra)
            return "Singularity_Early";
        if (city is not null || Fields.HolderOf(server.World, x, y) is not null)
            return MarchRefusals.Foreign;
        // Area 0 is outside the map.
        if (server.Places.AreaAt(x, y).Area == 0 || server.Places.GroundAt(x, y) == Ground.DeepSea)
            return "March_NothingHidden";
        // This is checked again when the army arrives, so armies that are on their way don't count here.
        return Explorers.SearchesLeft(player.Role.SingularityCount, searchesUnderway: 0) > 0
            ? null
            : "Singularity_Enough";
    }

    /// <summary>
    /// Returns the reason why an army can't march to study or to search, as a text key, or null if it can. The place
    /// itself has been checked before.
    /// </summary>
    public string? Refusal(Player player, Army army, MarchType purpose, (int X, int Y) place)
    {
        var underway = player.Role.Marches.Count(static march => march.Purpose.IsExplorerSearch());
        if (purpose.IsExplorerSearch() && Explorers.SearchesLeft(player.Role.SingularityCount, underway) == 0)
            return "Singularity_Enough";
        var isQualified =
            purpose == PURPOSE_TYPE_STUDY_SINGULARTIY
                ? CanStudy(player, army, place)
                : SearchLevelOf(player, army, purpose) > 0;
        return isQualified ? null : Explorers.NotQualified;
    }

    bool CanStudy(Player player, Army army, (int X, int Y) place)
    {
        if (server.Rules.Feature<SingularityFeature>().At(place.X, place.Y) is not { } singularity)
            return false;
        var kind = SingularityFeature.KindOf(singularity);
        return Armies
            .HeroesOf(player, army)
            .Any(hero => Explorers.IsQualified(hero.AssistJob, hero.Policy, kind.Policy, HasSkills(hero, kind)));
    }

    /// <summary>
    /// Returns the highest level of the skill for a search among the qualified heroes, or 0 if there is none.
    /// </summary>
    static int SearchLevelOf(Player player, Army army, MarchType purpose)
    {
        return Armies.HeroesOf(player, army).Where(IsQualified).Select(Level).DefaultIfEmpty().Max();

        int Level(Hero hero) => ProfessionFeature.LevelOf(hero, Explorers.SkillOf(purpose));

        bool IsQualified(Hero hero) =>
            Explorers.IsQualified(hero.AssistJob, hero.Policy, Explorers.SearchPolicy, hasSkills: Level(hero) > 0);
    }

    static bool HasSkills(Hero hero, SingularityConfig singularity) =>
        singularity.Skills.All(skill => ProfessionFeature.LevelOf(hero, int.Parse(skill)) >= singularity.SkillLevel);

    /// <summary>
    /// Returns the points that an army studies in a minute. Every hero with the right skills contributes.
    /// </summary>
    public static float RateOf(Player player, Army army, SingularityConfig singularity)
    {
        return Armies
            .HeroesOf(player, army)
            .Where(hero => Explorers.CanHelpToStudy(hero.AssistJob, HasSkills(hero, singularity)))
            .Sum(PointsPerMinute);

        static float PointsPerMinute(Hero hero)
        {
            var level = ProfessionFeature.LevelOf(hero, Explorers.StudySkill);
            var bonus = GameTables.Get<SkillFocusConfig>().Find("Level", level)?.Add ?? 0;
            return Explorers.StudyPerMinute(hero.Policy, bonus);
        }
    }

    // ---------- searching

    /// <summary>Begins the work of an army that has arrived. A study has no fixed end.</summary>
    public void Begin(Player player, Army army, MarchType purpose, (int X, int Y) place)
    {
        var end = purpose == PURPOSE_TYPE_STUDY_SINGULARTIY ? 0 : server.Clock.Now + SearchSeconds;
        StandingArmies.Add(player, army, place, purpose, end);
        // While explorers are at work, the state of their army has the same number as the purpose of its march.
        army.MoveStatus = (ARMY_DYNAMIC_STATUS)purpose;
        army.PredictTime = end;
        if (purpose == PURPOSE_TYPE_STUDY_SINGULARTIY)
            server.Rules.Feature<SingularityFeature>().OnArrived(place);
        else
            player.Role.SingularityCount += 1;
    }

    /// <summary>Ends a search and gives the player what it has found.</summary>
    public void Finish(Player player, Army army, MarchType purpose, (int X, int Y) place)
    {
        if (GameTables.Get<SkillMarchConfig>().Find("Skillid", Explorers.SkillOf(purpose)) is not { } search)
            return;
        // The explorers were qualified when they set out, but can have taken off equipment that gave them politics.
        var level = Math.Max(1, SearchLevelOf(player, army, purpose));
        var explorers = Armies
            .HeroesOf(player, army)
            .Where(static hero => hero.AssistJob == HeroAssistDef.AssistJobType.AJT_EXPLORER);
        foreach (var explorer in explorers)
            server.Rules.Feature<ProfessionFeature>().GainExperience(player, explorer, Explorers.SearchExperience);
        var range = int.Parse(search.Range[level - 1]);
        switch (purpose)
        {
            case PURPOSE_TYPE_SINGULARITY_PROBE:
                Fog.ExploreAround(server, player, place, range);
                News.Tell(server, player, "Singularity_Explored", place.X, place.Y);
                break;
            case PURPOSE_TYPE_SINGULARITY_SECRETS:
                // For this search, the range is the number of secrets instead of a distance.
                var secrets = Enumerable.Range(0, range).SelectMany(_ => Rewards.Draw(search.Article));
                News.Tell(server, player, Rewards.Give(player, secrets), "Singularity_Brought");
                break;
            case PURPOSE_TYPE_SINGULARITY_HUNT:
                FinishHunt(player, level, place, range);
                break;
            case PURPOSE_TYPE_SINGULARITY_ADDRESSING:
                FinishSurvey(player, place, range);
                break;
        }
    }

    void FinishHunt(Player player, int level, (int X, int Y) place, int range)
    {
        var chestLevel = Math.Min(level, MaxChestLevel);
        if (
            server.Rules.Feature<TreasureFeature>().PlaceOnce(player, TreasureFeature.Chest, chestLevel, place, range)
            is not var (x, y)
        )
        {
            News.Tell(server, player, "Singularity_Nothing", range);
            return;
        }
        News.TellIfOnline(server, player, "Singularity_Chest", x, y);
        // Send a letter too, so that the player can look up the place later.
        Mails.Send(player, "UIAlliance_Treasure", News.Write("Singularity_Chest", [x, y]), server.Clock.Now);
    }

    void FinishSurvey(Player player, (int X, int Y) place, int range)
    {
        // Players who are online need no letter about a singularity, because the activity window lists it.
        if (server.Rules.Feature<SingularityFeature>().Find(player, place, range) is { } found)
            News.Tell(server, player, "Singularity_Found", found.X, found.Y);
        else
            News.Tell(server, player, "Singularity_Nothing", range);
        if (server.Sessions.GetValueOrDefault(player) is { } session)
            server.Rules.Feature<SingularityFeature>().SendRumour(session);
    }
}
