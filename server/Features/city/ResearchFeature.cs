using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Technologies. The player's academy researches them by itself, one after the other, and begins with the lowest level.
/// Some need a better academy or a later era. The effects are permanent.
/// </summary>
sealed class ResearchFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The percentage by which each technology that the player has speeds up further research in the same branch.
    /// </summary>
    const int SpeedPerTechnology = 5;

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Built, (player, building, _) =>
        {
            if (building != $"{BuildType.BUILD_TYPE_TECHNOLOGY_CENTER:D}")
                return;
            ApplyAcademySpeed(player, server.Clock.Now);
            BeginNext(player, server.Clock.Now);
        });
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
            {
                var end = player.Role.STFinishTime;
                if (end > 0 && end <= now)
                    Finish(player, end);
            }
        });
    }

    /// <summary>Starts research that had to wait for the new era.</summary>
    public void OnEraBegun()
    {
        foreach (var player in server.World.Players)
            BeginNext(player, server.Clock.Now);
    }

    /// <summary>Shortens the rest of the current research when the academy has become better.</summary>
    static void ApplyAcademySpeed(Player player, long now)
    {
        var oldSpeed = player.Role.STAllSpeedAdd;
        var newSpeed = BuildingEffects.AcademyOf(player)?.Int("TechSpeedUp") ?? 0;
        var research = GameTables.Get<ScieTechConfig>().Find("ScieTechID", player.Role.ScieTechID);
        var secondsLeft = player.Role.STFinishTime - now;
        if (research is not null && secondsLeft > 0)
        {
            var speedOfBranch = 100 + player.Role.GetInt(SpeedPropertyOf(research));
            player.Role.STFinishTime = now + secondsLeft * (speedOfBranch + oldSpeed) / (speedOfBranch + newSpeed);
        }
        player.Role.STAllSpeedAdd = newSpeed;
    }

    /// <summary>Begins the next research, unless one is in progress or there is none left.</summary>
    /// <param name="begin">The time at which the research begins. It may be in the past, because research goes on while
    /// the server isn't running.</param>
    void BeginNext(Player player, long begin)
    {
        if (player.Role.ScieTechID > 0)
            return;
        var academy = BuildingEffects.AcademyOf(player);
        var era = Eras.Now(server.World);
        if (academy is null)
            return;
        var academyLevel = academy.Int("Level");
        var next = GameTables
            .Get<ScieTechConfig>()
            .Rows.Where(technology =>
                technology.BuildLevel <= academyLevel
                && technology.EraID <= era
                && !HasTechnology(player, technology.ScieTechID)
            )
            .MinBy(static technology => (technology.Level, technology.Pos));
        if (next is null)
            return;
        player.Role.STAllSpeedAdd = academy.Int("TechSpeedUp");
        player.Role.ScieTechID = next.ScieTechID;
        var speed = player.Role.STAllSpeedAdd + player.Role.GetInt(SpeedPropertyOf(next));
        player.Role.STFinishTime = begin + Research.Seconds(next.Level, speed);
    }

    void Finish(Player player, long end)
    {
        var technology = GameTables.Get<ScieTechConfig>().Find("ScieTechID", player.Role.ScieTechID);
        player.Role.ScieTechID = 0;
        player.Role.STFinishTime = 0;
        if (technology is not null)
        {
            player.Role.FinishedTechnologies.Add(new() { TechnologyId = technology.ScieTechID });
            var speedProperty = SpeedPropertyOf(technology);
            player.Role[speedProperty] = player.Role.GetInt(speedProperty) + SpeedPerTechnology;
            server.Rules.BuffsChanged(player);
            var (bonus, amount) = GameTables.Get<CityPropPackConfig>().Find(technology.Modify)!.PropList.Single();
            News.Tell(
                server,
                player,
                "Tech_Found",
                News.Text(technology.ScieTechName),
                News.Text(Research.EffectKey(bonus, (float)amount))
            );
        }
        BeginNext(player, end);
    }

    /// <summary>Returns the name of the player's property that speeds up research in the technology's branch.</summary>
    static string SpeedPropertyOf(ScieTechConfig technology) => Research.SpeedOfBranches[technology.Type - 1];

    static bool HasTechnology(Player player, int technology) =>
        player.Role.FinishedTechnologies.Exists(finished => finished.TechnologyId == technology);
}
