using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Armies with explorers. They study singularities, search land that nobody holds for treasures, secrets and further
/// singularities, or lift the fog from a part of the map.
/// </summary>
sealed class ExplorerFeature(LocalServer server) : IFeature
{
    const long WorkSeconds = 600;

    /// <summary>Added to the purpose of a march, this is the army's state on the tile.</summary>
    const int OnTile = -11;
    const int Chest = 139;
    const int Deepest = 5;

    public void Register(Router router) { }

    public static bool IsExplorerMarch(int purpose) => purpose is >= March.Study and <= March.Probe;

    // ---------- conditions

    /// <summary>Returns the reason why explorers can't search a place, as a text key, or null if they can.</summary>
    public static string? PlaceRefusal(LocalServer server, Player player, MapCity? city, int x, int y)
    {
        if (Eras.Now(server.World) < Explorers.FirstEra)
            return "Singularity_Early";
        if (city is not null || Fields.HolderOf(server.World, x, y) is not null)
            return "March_Foreign";
        // Area 0 is outside the map.
        if (server.Places.AreaAt(x, y).Area == 0 || server.Places.GroundAt(x, y) == Ground.DeepSea)
            return "March_NothingHidden";
        return player.Thing.Int("SingularityCount") >= Explorers.ADay ? "Singularity_Enough" : null;
    }

    public string? Refusal(Player player, Thing army, int purpose, (int X, int Y) place)
    {
        // Searches whose army is still on its way already count towards today's limit.
        var underway = player
            .Thing.Table("march_rec")
            .Rows.Count(static march => march.Int("purpose") is >= March.Hunt and <= March.Probe);
        if (purpose != March.Study && player.Thing.Int("SingularityCount") + underway >= Explorers.ADay)
            return "Singularity_Enough";
        var able =
            purpose == March.Study
                ? server.Rules.Feature<SingularityFeature>().At(place.X, place.Y) is { } found
                    && Armies
                        .HeroesOf(player, army)
                        .Any(hero => Knows(hero, SingularityFeature.KindOf(found), (float)hero["Policy"]))
                : SkillOf(player, army, purpose) > 0;
        return able ? null : "Singularity_Unfit";
    }

    static int LevelOf(Thing hero, int skill) =>
        hero.Int("AssistJob") == Explorers.Job
            ? hero.Table("AssistSkillRec").RowBy("skill id", skill)?.Int("level") ?? 0
            : 0;

    /// <summary>
    /// Returns the highest level of the skill for a search among the heroes with enough policy, or 0 if there is none.
    /// </summary>
    static int SkillOf(Player player, Thing army, int purpose) =>
        Armies
            .HeroesOf(player, army)
            .Where(static hero => (float)hero["Policy"] >= Explorers.Policy)
            .Select(hero => LevelOf(hero, Explorers.SkillOf(purpose)))
            .DefaultIfEmpty()
            .Max();

    static bool Knows(Thing hero, PlainRow place, float policy) =>
        hero.Int("AssistJob") == Explorers.Job
        && policy >= place.Float("Policy")
        && place.List("Skills").All(skill => LevelOf(hero, int.Parse(skill)) >= place.Int("SkillLevel"));

    /// <summary>
    /// Returns how much an army learns about a singularity in a minute. Every hero with the right skills contributes,
    /// even without the policy that at least one of them needs.
    /// </summary>
    public static float RateOf(Player player, Thing army, PlainRow place) =>
        Armies
            .HeroesOf(player, army)
            .Where(hero => Knows(hero, place, float.MaxValue))
            .Sum(static hero =>
                Explorers.Rate(
                    (float)hero["Policy"],
                    GameTables.Get("skill_focus").Find("Level", LevelOf(hero, Explorers.Focus))?.Float("Add") ?? 0
                )
            );

    // ---------- searching

    public void Begin(Player player, Thing army, int purpose, (int X, int Y) place)
    {
        var end = purpose == March.Study ? 0 : server.Clock.Now + WorkSeconds;
        Garrisons.Add(player, army, place, purpose + OnTile, purpose, end);
        army["MoveStatus"] = purpose;
        army["PredictTime"] = end;
        if (purpose == March.Study)
            server.Rules.Feature<SingularityFeature>().OnArrived(place);
        else
            player.Thing["SingularityCount"] = player.Thing.Int("SingularityCount") + 1;
    }

    /// <summary>Ends a search and gives the player what it has found.</summary>
    public void Finish(Player player, Thing army, int purpose, (int X, int Y) place)
    {
        var level = SkillOf(player, army, purpose);
        if (level == 0 || GameTables.Get("skill_march").Find("Skillid", Explorers.SkillOf(purpose)) is not { } row)
            return;
        foreach (
            var explorer in Armies.HeroesOf(player, army).Where(static hero => hero.Int("AssistJob") == Explorers.Job)
        )
            server.Rules.Feature<OfficerFeature>().GainJobExperience(player, explorer, Explorers.Lesson);
        var range = int.Parse(row.List("Range")[level - 1]);
        if (purpose == March.Probe)
        {
            Fog.Explore(server, player, place, range);
            News.Tell(server, player, "Singularity_Explored", place.X, place.Y);
            return;
        }
        if (purpose == March.Secrets)
        {
            News.Tell(
                server,
                player,
                Rewards.Give(player, Enumerable.Range(0, range).SelectMany(_ => Rewards.Draw(row.Int("Article")))),
                "Singularity_Brought"
            );
            return;
        }
        if (purpose == March.Hunt)
        {
            if (
                server.Rules.Feature<TreasureFeature>().PlaceOnce(player, Chest, Math.Min(level, Deepest), place, range)
                is var (x, y)
            )
            {
                News.TellIfOnline(server, player, "Singularity_Chest", x, y);
                // Send a letter too, so that the player can look up the place later.
                Mails.Send(
                    player,
                    MailKind.System,
                    "Letter_Realm",
                    "UIAlliance_Treasure",
                    News.Write("Singularity_Chest", [x, y]),
                    server.Clock.Now
                );
            }
            else
                News.Tell(server, player, "Singularity_Nothing", range);
            return;
        }
        // No letter is needed for a singularity, because the events list it.
        if (server.Rules.Feature<SingularityFeature>().Find(player, place, range) is { } found)
            News.Tell(server, player, "Singularity_Found", found.Int("x"), found.Int("y"));
        else
            News.Tell(server, player, "Singularity_Nothing", range);
        if (server.Sessions.GetValueOrDefault(player) is { } session)
            server.Rules.Feature<SingularityFeature>().TellSeed(session);
    }
}
