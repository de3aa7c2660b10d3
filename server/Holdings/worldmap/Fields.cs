using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The fields of the map: who holds them and who guards them.</summary>
public static class Fields
{
    const string TableName = RecordNameDefine.RECORDNAME_PLAYER_GRID;
    const int OpenGround = (int)ResType.RESOURCE_TYPE_LEVEL1;

    /// <summary>How long a field is protected after it was taken from another player, in seconds.</summary>
    const long ProtectionSeconds = 120;

    /// <summary>
    /// Returns the row of "ResourcesBlock" for a tile. Open ground has one, too. Returns null for water and rock.
    /// </summary>
    public static ResourcesBlockConfig? At(LocalServer server, int x, int y)
    {
        var (kind, level) = server.Places.ResourceAt(x, y);
        if (kind != OpenGround)
            return FindRow(kind, level);
        return server.Places.IsOpen(x, y) ? GameTables.Get<ResourcesBlockConfig>().Find("ResType", OpenGround) : null;
    }

    internal static ResourcesBlockConfig? FindRow(int kind, int level) =>
        GameTables
            .Get<ResourcesBlockConfig>()
            .Rows.FirstOrDefault(field => field.ResType == kind && field.ResLevel == level);

    /// <summary>Returns the buffs of the rare land that a player holds.</summary>
    public static IEnumerable<string> BuffsOf(Player player) =>
        Of(player)
            .Where(static field => GreatPlaces.IsRareLand(field.ResourceType))
            .Select(static field => FindRow(field.ResourceType, field.Level)?.OccupyBuff)
            .OfType<string>();

    /// <summary>Returns whether a field is open ground without a resource.</summary>
    public static bool IsOpen(ResourcesBlockConfig field) => field.ResType == OpenGround;

    public static IReadOnlyList<PlayerField> Of(Player player) => player.Role.Fields;

    public static LandLimit LimitOf(Player player) => LandLimits.Of(player.Role.GridAmount, player.Role.GridMaxAmount);

    /// <summary>Returns whether a player can't hold any more fields.</summary>
    public static bool HasEnough(Player player) => LimitOf(player) == LandLimit.HasEnoughLand;

    /// <summary>
    /// Returns the player who holds a field, or null if nobody or an alliance holds it: see <see cref="AllianceLand"/>.
    /// </summary>
    public static Player? HolderOf(GameWorld world, int x, int y) =>
        world.Tiles.Row<PlayerField>(TableName, x, y) is { } row ? world.PlayerOf(row) : null;

    public static PlayerField? RowOf(Player player, int x, int y) =>
        player.World.Tiles.Rows<PlayerField>(TableName, x, y).FirstOrDefault(field => field.Table.Owner == player.Role);

    /// <summary>
    /// Returns whether a field is protected because it was just taken from another player. Meanwhile, other players
    /// can't attack it, and the new holder can't give it up.
    /// </summary>
    public static bool IsProtected(LocalServer server, int x, int y) => ProtectedUntil(server, x, y) > server.Clock.Now;

    public static long ProtectedUntil(LocalServer server, int x, int y) =>
        server.World.Tiles.Row<PlayerField>(TableName, x, y)?.DelayedTime ?? 0;

    /// <summary>Returns the army of the game that guards a field, or null.</summary>
    public static NpcArmyConf? GuardOf(ResourcesBlockConfig field)
    {
        var kind = field.ResType;
        var level = field.ResLevel;
        var guard = GameTables
            .Get<GridNpcRandomConfig>()
            .Rows.FirstOrDefault(guards => guards.Type == kind && guards.Level == level);
        return guard is null ? null : GameTables.Get<NpcArmyConf>().Find(guard.Inner[0]["Config"]);
    }

    /// <summary>
    /// Gives a field to a player, or to the player's alliance if only alliances can hold it. The former holder loses
    /// it.
    /// </summary>
    public static void Take(LocalServer server, Player player, int x, int y)
    {
        if (At(server, x, y) is not { } field)
            return;
        if (AllianceLand.IsAllianceLand(field))
        {
            AllianceLand.Take(server, player, x, y, field);
            return;
        }
        var loser = HolderOf(server.World, x, y);
        var protectedUntil = loser is null ? 0 : ProtectionAfterConquest(server, x, y);
        if (loser is not null)
            TakeAway(server, loser, RowOf(loser, x, y)!);
        player.Role.Fields.Add(
            new()
            {
                X = x,
                Y = y,
                CanAttack = true,
                OwnedSince = server.Clock.Now,
                Level = field.ResLevel,
                ResourceType = field.ResType,
                BaseYield = field.Output,
                DelayedTime = protectedUntil,
            }
        );
        UpdateYieldOrBuffs(server, player, field.ResType);
        if (IsOpen(field))
            return;
        server.Events.Tell(player, GameEvent.FieldTaken, field["ResType"], field.ResLevel);
        if (loser is not null && loser != player)
            server.Events.Tell(player, GameEvent.FieldConquered, field["ResType"], field.ResLevel);
    }

    /// <summary>
    /// Returns until when a field is protected if a player takes it from its holder now. If it was protected a short
    /// time ago, the new holder only gets the rest of that protection. Otherwise friends could protect a field for ever
    /// by taking it from each other.
    /// </summary>
    static long ProtectionAfterConquest(LocalServer server, int x, int y)
    {
        var now = server.Clock.Now;
        var lastProtection = ProtectedUntil(server, x, y);
        return now < lastProtection + ProtectionSeconds ? lastProtection : now + ProtectionSeconds;
    }

    /// <summary>Takes a field away from a player, with the building on it.</summary>
    public static void TakeAway(LocalServer server, Player player, PlayerField field)
    {
        player.Role.Fields.Remove(field);
        Estates.RemoveBuilding(server, player, field.X, field.Y);
        UpdateYieldOrBuffs(server, player, field.ResourceType);
    }

    /// <summary>Updates the player's yield, or the buffs if a field of this kind is rare land.</summary>
    static void UpdateYieldOrBuffs(LocalServer server, Player player, int kind)
    {
        if (GreatPlaces.IsRareLand(kind))
            server.Rules.BuffsChanged(player);
        else
            server.Rules.UpdateYieldsAndLimits(player);
    }

    /// <summary>Returns how much of a resource all fields of a player yield in an hour.</summary>
    public static int YieldOf(Player player, int resource) =>
        player
            .Role.Fields.Where(field => field.ResourceType == resource)
            .Sum(static field => field.BaseYield + field.AddedYield);
}
