using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>Fields that only an alliance can hold, such as veins of gold. All members profit from them.</summary>
public static class AllianceLand
{
    internal const string Held = "land";

    public static bool IsAllianceLand(ResourcesBlockConfig field) => field.OccupyType;

    public static IReadOnlyList<SharedField> Of(Alliance alliance) => alliance.Land;

    internal static int VersionOf(Alliance alliance) => alliance.Land.Version;

    public static bool IsAtGoldLimit(Alliance alliance) =>
        Of(alliance).Count(static field => field.Kind == GreatPlaces.Gold) >= GameTables.Setting("AllianceGoldLimit");

    /// <summary>
    /// Returns why an alliance can't take another field of this kind, as a text key, or null if it can. An alliance can
    /// have one yard for teaching each kind of soldiers.
    /// </summary>
    public static string? Refusal(Alliance alliance, ResourcesBlockConfig field)
    {
        if (field.ResType == GreatPlaces.Gold)
            return IsAtGoldLimit(alliance) ? MarchRefusals.AllianceFull : null;
        return Of(alliance).Any(held => held.Kind == field.ResType) ? MarchRefusals.AllianceHasYard : null;
    }

    public static (Alliance Alliance, SharedField Row)? At(GameWorld world, int x, int y) =>
        world.Tiles.Row<SharedField>(Held, x, y) is { } row ? ((Alliance)row.Table.Owner, row) : null;

    public static bool IsOurs(Player player, int x, int y) =>
        At(player.World, x, y) is var (alliance, _) && Alliances.MemberRow(alliance, player) is not null;

    /// <summary>Gives a field to the winner's alliance, and takes it from its former holder.</summary>
    public static void Take(LocalServer server, Player victor, int x, int y, ResourcesBlockConfig field)
    {
        if (Alliances.Of(victor) is not { } alliance)
            return;
        if (At(server.World, x, y) is var (loser, held))
        {
            loser.Land.Remove(held);
            Alliances.AddToLog(
                loser,
                server.Clock.Now,
                AllianceLogEvent.LandLost,
                alliance.Name,
                $"{field.ResType}",
                $"{x}",
                $"{y}"
            );
        }
        alliance.Land.Add(
            new()
            {
                X = x,
                Y = y,
                Kind = field.ResType,
                Level = field.ResLevel,
            }
        );
        Alliances.AddToLog(
            alliance,
            server.Clock.Now,
            AllianceLogEvent.LandTaken,
            victor.Name,
            $"{field.ResType}",
            $"{x}",
            $"{y}"
        );
    }

    public static IEnumerable<string> BuffsOf(Alliance alliance) =>
        RowsOf(alliance).Select(static row => row.OccupyBuff).Where(static buff => buff.Length > 0);

    /// <summary>Returns the items that each member receives every day.</summary>
    public static IEnumerable<string> CardsOf(Alliance alliance) =>
        RowsOf(alliance).Select(static row => row["OccupyCard"]).Where(static item => item.Length > 0);

    /// <summary>Returns the configuration of each of the alliance's fields.</summary>
    static IEnumerable<ResourcesBlockConfig> RowsOf(Alliance alliance) =>
        Of(alliance).Select(static field => Fields.FindRow(field.Kind, field.Level)).OfType<ResourcesBlockConfig>();
}
