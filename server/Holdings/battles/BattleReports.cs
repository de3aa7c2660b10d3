using System.Globalization;
using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// One side of a battle, as a report summarises it. <see cref="ReportSideField"/> explains the values.
/// </summary>
/// <param name="Name">The name of a player, or the text key of an army that the game controls.</param>
public sealed record BattleSide(
    int Formation,
    string Name,
    string Alliance,
    string Leader,
    int LeaderSuit,
    int LeaderLevel,
    int LeaderQuality,
    int LeaderStars,
    int SoldiersAfter,
    int SoldiersBefore,
    int SoldierType
)
{
    /// <summary>Describes a player's army. Call it before the fight, because the fight changes the army.</summary>
    /// <param name="soldiers">Returns the soldiers of each hero, if they aren't the hero's own.</param>
    /// <param name="level">The level that the heroes have in this fight, or 0 for their own.</param>
    /// <param name="hero">The hero to show for the army, if its leader doesn't fight.</param>
    public static BattleSide Of(
        Player player,
        Army army,
        Func<Hero, int>? soldiers = null,
        int level = 0,
        Hero? hero = null
    )
    {
        hero ??= Armies.HeroesOf(player, army).First();
        return new(
            army.Formation,
            player.Name,
            player.Role.GuildName,
            Leader: hero.Config,
            LeaderSuit: hero.CharacterSuitID,
            LeaderLevel: level > 0 ? level : hero.Level,
            LeaderQuality: hero.Color,
            LeaderStars: hero.Stage,
            SoldiersAfter: 0,
            SoldiersBefore: soldiers is null ? army.TotalCount : Armies.HeroesOf(player, army).Sum(soldiers),
            SoldierType: hero.SoldierLvType
        )
        {
            Story = BattleStory.Of(player, army, soldiers, level),
        };
    }

    /// <summary>Describes an army that the game controls.</summary>
    /// <param name="soldierFactor">Factor for the number of the army's soldiers.</param>
    public static BattleSide Of(PlainRow npcArmy, float soldierFactor = 1)
    {
        var chief = npcArmy.Inner[0];
        var card = GameTables.Get<HeroConfig>().Find(chief["Config"])!;
        return new(
            npcArmy.Int("FormationID"),
            Name: chief["Config"],
            Alliance: "",
            Leader: chief["Config"],
            LeaderSuit: card.CharacterSuitID,
            LeaderLevel: chief.Int("Level"),
            LeaderQuality: card.Color,
            LeaderStars: 0,
            SoldiersAfter: 0,
            SoldiersBefore: npcArmy.Inner.Sum(hero => Soldiers.CountOf(hero, soldierFactor)),
            SoldierType: Soldiers.OfGuard(chief)
        )
        {
            IsGuard = true,
            Story = BattleStory.Of(npcArmy, soldierFactor),
        };
    }

    /// <summary>
    /// Returns the same side with a player's name and flag, for example because guards fight for the player who holds
    /// the land.
    /// </summary>
    public BattleSide For(Player holder)
    {
        Story.UseFlagOf(holder);
        return this with
        {
            Name = holder.Name,
            Alliance = holder.Role.GuildName,
            IsGuard = false,
            KeepsLand = IsGuard || KeepsLand,
        };
    }

    /// <summary>A side without an army.</summary>
    public static BattleSide Nobody => new(-1, "", "", "", 0, 0, 0, 0, 0, 0, 0);

    /// <summary>Whether the army belongs to the game and fights for no player. Its name is a text key then.</summary>
    public bool IsGuard { get; init; }

    /// <summary>
    /// Whether only the game's guards or allies fight for the player who holds the land, and no army of that player.
    /// </summary>
    public bool KeepsLand { get; init; }

    /// <summary>The heroes of this side, and what they gain.</summary>
    public BattleStory Story { get; init; } = new([]);

    /// <summary>Returns the fields of this side in <see cref="BattleReportText"/>.</summary>
    internal IEnumerable<object> Write() =>
        BattleReportText.InOrder(
            new Dictionary<ReportSideField, object>
            {
                [ReportSideField.Formation] = Formation,
                [ReportSideField.Name] = Name,
                [ReportSideField.Alliance] = Alliance,
                [ReportSideField.Leader] = Leader,
                [ReportSideField.LeaderSuit] = LeaderSuit,
                [ReportSideField.LeaderLevel] = LeaderLevel,
                [ReportSideField.LeaderQuality] = LeaderQuality,
                [ReportSideField.LeaderStars] = LeaderStars,
                [ReportSideField.SoldiersAfter] = SoldiersAfter,
                [ReportSideField.SoldiersBefore] = SoldiersBefore,
                [ReportSideField.SoldierType] = SoldierType,
            }
        );
}

/// <summary>The place or building that a battle is about, and what the winner gets.</summary>
/// <param name="Level">The level of the place.</param>
/// <param name="Name">The name of the place.</param>
/// <param name="Info">Further information that clients need for this kind of battle.</param>
public sealed record BattlePrize(
    BattleType Battle,
    int X,
    int Y,
    CityType Place,
    int Level,
    string Name,
    string Info = ""
)
{
    /// <summary>The damage that the attacker has done to the walls.</summary>
    public int Walls { get; init; }

    /// <summary>Returns the type of the battlefield in the table "BattleTerrainType".</summary>
    /// <param name="ground">The number of the <see cref="Ground"/>.</param>
    public int BattlefieldOn(int ground) =>
        Battle switch
        {
            BattleType.BT_CITY or BattleType.BT_UNLOCK => BattlefieldBelowWalls(ground),
            BattleType.BT_ARENA => InArena,
            BattleType.BT_YANWU when Terrain > 0 => Terrain,
            _ => ground,
        };

    const int BelowWalls = 100;
    const int InArena = 101;

    /// <summary>
    /// Returns the battlefield in front of a city's walls. Some grounds have one of their own, all others share one.
    /// </summary>
    static int BattlefieldBelowWalls(int ground)
    {
        var battlefield = BelowWalls + ground;
        // The number for the first ground already belongs to the arena.
        var exists =
            battlefield > InArena && GameTables.Get<BattleTerrainTypeConfig>().Find("Type", battlefield) is not null;
        return exists ? battlefield : BelowWalls;
    }

    /// <summary>
    /// The battlefield that a challenge names. It only changes the look, and gives neither side an advantage.
    /// </summary>
    public int Terrain { get; init; }

    /// <summary>The effect of the battle on the place.</summary>
    public AttackResult Taken { get; init; }

    /// <summary>The resources that the winner takes, by kind.</summary>
    public IReadOnlyList<long> Spoils { get; init; } = [];

    /// <summary>
    /// The fate of a building, or of a city that its player keeps after the walls fell, as a text key.
    /// </summary>
    public string Fate { get; init; } = "";

    /// <summary>The goods that the winner found at the place.</summary>
    public IReadOnlyList<Drop> Found { get; init; } = [];

    /// <summary>The lesson that a master has given one of the winner's heroes, as the report writes it.</summary>
    public string Lesson { get; init; } = "";

    /// <summary>The prestige that the winner gained.</summary>
    public int Prestige { get; init; }

    public bool IsCity => Battle == BattleType.BT_CITY;

    /// <summary>
    /// A number that the fights of one march in the formation challenge have in common. Null for other battles, each of
    /// which gets a number of its own.
    /// </summary>
    public uint? Series { get; init; }

    public static BattlePrize Field((int X, int Y) place, ResourcesBlockConfig field) =>
        OnLand(BattleType.BT_GRID, place.X, place.Y, field.ResLevel, PlayerNames.Key(field.Remark));

    public static BattlePrize Treasure(Treasure treasure, int level, string name) =>
        OnLand(BattleType.BT_GRID, treasure.X, treasure.Y, level, name) with
        {
            Taken = AttackResult.BATTLE_REPORT_IGNORE_OCCUPY,
        };

    public static BattlePrize Wild(WildPlace place)
    {
        var name = Estates.KindOf(place.Kind)!.Name;
        return OnLand(BattleType.BT_GRID, place.X, place.Y, place.Level, name);
    }

    public static BattlePrize City(MapCity city) =>
        new(BattleType.BT_CITY, city.X, city.Y, (CityType)city.Kind, city.Level, city.Name);

    public static BattlePrize Fort(Fort fort) =>
        new(BattleType.BT_CITY, fort.X, fort.Y, fort.Kind, fort.Level, fort.Name);

    public static BattlePrize Challenge(Army army, ChallengeFight fight) =>
        AtHome(BattleType.BT_YANWU, army, fight.Write());

    public static readonly BattlePrize Arena = OnLand(BattleType.BT_ARENA, 0, 0, level: 1, name: "");

    public static BattlePrize Region(Army army, int region) => AtHome(BattleType.BT_UNLOCK, army, $"{region}");

    static BattlePrize AtHome(BattleType kind, Army army, string info) =>
        OnLand(kind, army.ReturnX, army.ReturnZ, level: 1, name: "") with
        {
            Info = info,
        };

    static BattlePrize OnLand(BattleType kind, int x, int y, int level, string name) =>
        new(kind, x, y, CityType.CONF_CITY_TYPE_BLOCK, level, name);
}

/// <summary>A battle that was fought, with everything that reports say about it.</summary>
/// <param name="Seed">The seed with which clients can compute the battle again.</param>
public sealed record FoughtBattle(
    string Uid,
    uint Seed,
    BattlePrize Prize,
    BattleSide Attacker,
    BattleSide Defender,
    BattleOutcome Outcome
);

/// <summary>The reports of players' battles, and the data for watching them again.</summary>
public static partial class BattleReports
{
    /// <summary>
    /// The largest number of reports in each list: a player's usual ones, and the kept ones. The client shows no more.
    /// </summary>
    public static int MaxReports => GameTables.Setting("CSReportCountMax");

    const int MaxSeries = short.MaxValue;

    /// <summary>Returns whether a report is about a fight of a challenge, in which no soldiers are lost.</summary>
    public static bool IsOfChallenge(BattleReport report)
    {
        var fields = report.ReportText.Split(BattleReportText.Separator);
        return fields[(int)ReportBattleField.BattleType] == $"{BattleType.BT_YANWU:D}";
    }

    /// <summary>
    /// Adds the report of a fight to a player's list. The player is the attacker, a defender, or the holder of the
    /// place.
    /// </summary>
    /// <param name="before">The id of the march's last fight that the player has a report about, or empty if this is
    /// the first one.</param>
    public static void AddReport(Player player, bool attacked, FoughtBattle battle, long now, string before = "")
    {
        var (uid, seed, prize, attacker, defender, outcome) = battle;
        var reports = player.Role.Reports;
        var earlier = Fold(player, before, uid);
        while (reports.Count >= MaxReports)
        {
            var old = FindReportToDelete(player, reports);
            reports.Remove(old);
            DeleteSavedBattle(player, old.BattleUid);
        }
        var (text, result) = StoreBattle(player, attacked, battle);
        reports.Add(
            new()
            {
                BattleTime = now,
                BattleUid = uid,
                SubType = attacked ? ShowAttack.Attack : ShowAttack.Defend,
                X = prize.X,
                Y = prize.Y,
                Result = result,
                OccupyResult = prize.Taken,
                SubItems = earlier + 1,
                FlowId = (int)((prize.Series ?? seed) % MaxSeries),
                ReportText = text,
            }
        );
        CountUnread(player);
        if (attacked && outcome.Won)
            player.World.Events.Tell(player, GameEvent.FightWon);
        // Count the fights of a march as one battle, and don't count it for a player who was only represented by guards
        // or allies.
        var isLaterFight = before.Length > 0;
        var hadArmy = attacked || !defender.IsGuard && !defender.KeepsLand;
        if (isLaterFight || outcome.Result == FightResultType.NoFight || !hadArmy)
            return;
        if (
            prize.IsCity
            && prize.Taken != AttackResult.BATTLE_REPORT_IGNORE_OCCUPY
            && FamousCities.IsFamousCity((int)prize.Place)
        )
            player.World.Events.Tell(player, GameEvent.FamousCityFought);
        if (attacker.Alliance.Length > 0 && defender.Alliance.Length > 0 && attacker.Alliance != defender.Alliance)
            player.World.Events.Tell(player, GameEvent.AllianceFought);
    }

    /// <summary>
    /// Returns the report to delete when the list is full, which is the oldest one. But if more than half of the
    /// reports are about fights in which the player had no army, it is the oldest of these, so that they don't displace
    /// the fights of the player's own armies.
    /// </summary>
    static BattleReport FindReportToDelete(Player player, Table<BattleReport> reports)
    {
        var ofGuards = reports.Where(report => SavedBattleOf(player, report.BattleUid)?.ByGuards == true).ToList();
        return ofGuards.Count * 2 > reports.Count ? ofGuards[0] : reports[0];
    }

    /// <summary>Stores what is needed to watch a battle again.</summary>
    /// <returns>The battle in one line, and its result for this player.</returns>
    public static (string Text, FightResultType Result) StoreBattle(Player player, bool attacked, FoughtBattle battle)
    {
        var (uid, seed, prize, attacker, defender, outcome) = battle;
        if (!attacked)
            defender = defender.For(player);
        var isUnopposed = outcome.Result == FightResultType.NoFight;
        attacker = attacker with { SoldiersAfter = isUnopposed ? attacker.SoldiersBefore : outcome.LivingAttackers };
        defender = defender with { SoldiersAfter = outcome.LivingDefenders };
        var isAgainstGuard = attacked ? defender.IsGuard : defender.KeepsLand;
        var battleFields = new Dictionary<ReportBattleField, object>
        {
            [ReportBattleField.WallDamage] = prize.Walls,
            [ReportBattleField.PlaceType] = (int)prize.Place,
            [ReportBattleField.PlaceLevel] = prize.Level,
            [ReportBattleField.PlaceName] = prize.Name,
            [ReportBattleField.Terrain] = outcome.Terrain,
            [ReportBattleField.BattleType] = (int)prize.Battle,
            [ReportBattleField.RandomSeed] = seed,
            [ReportBattleField.BattleId] = uid,
            [ReportBattleField.StepMilliseconds] = Battles.StepTime,
            [ReportBattleField.AdditionalInfo] = prize.Info,
            [ReportBattleField.PreparingPlayer] = "",
            [ReportBattleField.IsNpc] = isAgainstGuard ? 1 : 0,
            [ReportBattleField.Battlefield] = prize.BattlefieldOn(Battles.LandOf(outcome.Terrain)?.Ground ?? 0),
        };
        object[] fields = [.. attacker.Write(), .. defender.Write(), .. BattleReportText.InOrder(battleFields)];
        var text = string.Join(
            BattleReportText.Separator,
            fields.Select(static value => Convert.ToString(value, CultureInfo.InvariantCulture))
        );
        var isForWar = !isUnopposed && prize != BattlePrize.Arena && AreAtWar(player.World, attacker, defender);
        player.World.Give<SavedBattle>(player, saved =>
        {
            saved.SavedBattleUid = uid;
            saved.ByGuards = !attacked && defender.KeepsLand;
            saved.Attacker = outcome.Attacker;
            saved.Defender = outcome.Defender;
            saved.Result = outcome.Text;
            saved.Actions =
                BattleStory.Write(attacker.Story, defender.Story, outcome.Terrain)
                + string.Concat(GainsFrom(prize, attacked))
                + (isForWar ? BattleStory.ForTheWar : "")
                + (attacked && prize.Prestige > 0 ? BattleStory.WritePrestige(prize.Prestige) : "")
                + (attacked ? prize.Lesson : "");
        });
        return (text, attacked ? outcome.Result : ResultForDefender(outcome));
    }

    /// <summary>
    /// Returns the parts of the story about what happened to the place, and what the winner got there.
    /// </summary>
    static IEnumerable<string> GainsFrom(BattlePrize prize, bool attacked)
    {
        if (prize.Spoils.Any(static amount => amount > 0))
            yield return BattleStory.Line("UIBattleReport_CarriedOff", News.Goods(prize.Spoils.Cast<object>()));
        if (prize.Fate.Length > 0)
            yield return BattleStory.Line(prize.Fate);
        if (attacked && prize.Found.Count > 0)
            yield return BattleStory.Found(prize.Found);
    }

    static FightResultType ResultForDefender(BattleOutcome battle)
    {
        if (battle.Won)
            return FightResultType.Failure;
        return battle.Lost ? FightResultType.Win : battle.Result;
    }

    static bool AreAtWar(GameWorld world, BattleSide one, BattleSide other) =>
        one.Alliance.Length > 0
        && other.Alliance.Length > 0
        && Alliances.Named(world, one.Alliance) is { } own
        && Alliances.Named(world, other.Alliance) is { } enemy
        && Wars.Between(world, own, enemy) is not null;

    /// <summary>Returns the stored battle of a report.</summary>
    public static SavedBattle? SavedBattleOf(Player player, string uid) =>
        player.Own<SavedBattle>().FirstOrDefault(saved => saved.SavedBattleUid == uid);
}
