using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Technologies. The scholars of the player's academy study them on their own, one after the other, with the easy ones
/// first. Some need a better academy or a later era. The effects are permanent.
/// </summary>
sealed class TechnologyFeature(LocalServer server) : IFeature
{
    const string Studied = "ScieTechID";
    const string Ready = "STFinishTime";
    const string AcademySpeed = "STAllSpeedAdd";

    /// <summary>How much faster each known technology makes research in the same branch, in percent.</summary>
    const int FasterByEach = 5;

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Built, (player, building, _) =>
        {
            if (building != $"{BuildType.BUILD_TYPE_TECHNOLOGY_CENTER:D}")
                return;
            ApplyAcademySpeed(player, server.Clock.Now);
            Study(player, server.Clock.Now);
        });
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
                if (player.Thing.Long(Ready) is > 0 and var end && end <= now)
                    Finish(player, end);
        });
    }

    /// <summary>Starts research that had to wait for the new era.</summary>
    public void EraBegun()
    {
        foreach (var player in server.World.Players)
            Study(player, server.Clock.Now);
    }

    /// <summary>Shortens the rest of the current research when the academy has become better.</summary>
    static void ApplyAcademySpeed(Player player, long now)
    {
        const int whole = 100;
        var before = player.Thing.Int(AcademySpeed);
        var better = BuildingEffects.AcademyOf(player)?.Int("TechSpeedUp") ?? 0;
        if (
            GameTables.Get("ScieTech").Find("ScieTechID", player.Thing.Int(Studied)) is { } studied
            && player.Thing.Long(Ready) - now is > 0 and var left
        )
        {
            var ofBranch = whole + player.Thing.Int(BranchOf(studied));
            player.Thing[Ready] = now + left * (ofBranch + before) / (ofBranch + better);
        }
        player.Thing[AcademySpeed] = better;
    }

    /// <param name="from">When the research begins. This may be in the past, because research goes on while the server
    /// isn't running.</param>
    void Study(Player player, long from)
    {
        if (player.Thing.Int(Studied) > 0)
            return;
        var academy = BuildingEffects.AcademyOf(player);
        var era = Eras.Now(server.World);
        if (
            academy is null
            || GameTables
                .Get("ScieTech")
                .Rows.Where(row =>
                    row.Int("BuildLevel") <= academy.Int("Level")
                    && row.Int("EraID") <= era
                    && !Knows(player, row.Int("ScieTechID"))
                )
                .MinBy(static row => (row.Int("Level"), row.Int("Pos")))
                is not { } next
        )
            return;
        player.Thing[AcademySpeed] = academy.Int("TechSpeedUp");
        player.Thing[Studied] = next.Int("ScieTechID");
        player.Thing[Ready] =
            from
            + Research.Seconds(next.Int("Level"), player.Thing.Int(AcademySpeed) + player.Thing.Int(BranchOf(next)));
    }

    void Finish(Player player, long end)
    {
        var found = GameTables.Get("ScieTech").Find("ScieTechID", player.Thing.Int(Studied));
        player.Thing[Studied] = 0;
        player.Thing[Ready] = 0L;
        if (found is not null)
        {
            player.Thing.Table(Buffs.Researched).Add(("technology id", found.Int("ScieTechID")));
            player.Thing[BranchOf(found)] = player.Thing.Int(BranchOf(found)) + FasterByEach;
            server.Rules.BuffsChanged(player);
            News.Tell(server, player, "Tech_Found", News.Text(found["ScieTechName"]), News.Text(EffectTextOf(found)));
        }
        Study(player, end);
    }

    /// <summary>
    /// Returns the text key for a technology's effect, put together in the same way as in the client's windows.
    /// </summary>
    static string EffectTextOf(PlainRow technology) =>
        GameTables.Get("CityPropPack").Find("ID", technology["Modify"])?["PropList"].Split(':')
            is [var bonus, _, var amount]
            ? $"UIPropName_{bonus}+{amount}"
            : "";

    static string BranchOf(PlainRow technology) => Research.Branches[technology.Int("Type") - 1];

    static bool Knows(Player player, int technology) =>
        player.Thing.Table(Buffs.Researched).RowBy("technology id", technology) is not null;
}
