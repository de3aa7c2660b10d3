using System.Globalization;
using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>One side of a battle, as a report sums it up.</summary>
/// <param name="Name">A player's, or the text key of an army that the game put up.</param>
public sealed record BattleSide(
    int Formation, string Name, string Alliance, string Hero, int Suit, int Level, int Color, int Stage, int Living, int Soldiers, int SoldierLevelType)
{
    /// <summary>To be made before the fight, which changes the army.</summary>
    /// <param name="soldiers">Of each hero, when they aren't his own.</param>
    /// <param name="level">Which its heroes have for this fight; 0 for their own.</param>
    /// <param name="hero">By whom it is known, when its leader doesn't fight.</param>
    public static BattleSide Of(Player player, Thing army, Func<Thing, int>? soldiers = null, int level = 0, Thing? hero = null)
    {
        hero ??= Armies.HeroesOf(player, army).First();
        return new(
            army.Int("Formation"), player.Name, player.Thing.Text("GuildName"), hero.Text("Config"), hero.Int("CharacterSuitID"),
            level > 0 ? level : hero.Int("Level"), hero.Int("Color"),
            hero.Int("Stage"), 0, soldiers is null ? army.Int("TotalCount") : Armies.HeroesOf(player, army).Sum(soldiers), hero.Int("SoldierLvType"))
            { Story = BattleStory.Of(player, army, soldiers, level) };
    }

    /// <param name="more">Its soldiers, times this.</param>
    public static BattleSide Of(PlainRow npcArmy, float more = 1)
    {
        var chief = npcArmy.Inner[0];
        var card = GameTables.Get("Hero").Find("ID", chief["Config"])!;
        return new(
            npcArmy.Int("FormationID"), chief["Config"], "", chief["Config"], card.Int("CharacterSuitID"), chief.Int("Level"), card.Int("Color"),
            0, 0, npcArmy.Inner.Sum(hero => Holdings.Soldiers.CountOf(hero, more)), Holdings.Soldiers.OfGuard(chief)) { IsGuard = true, Story = BattleStory.Of(npcArmy, more) };
    }

    /// <summary>Guards fight in the name of who holds the land, and under his flag.</summary>
    public BattleSide For(Player lord)
    {
        Story.Carry(lord);
        return this with { Name = lord.Name, Alliance = lord.Thing.Text("GuildName"), IsGuard = false, KeepsLand = IsGuard || KeepsLand };
    }

    /// <summary>No army at all.</summary>
    public static BattleSide Nobody => new(-1, "", "", "", 0, 0, 0, 0, 0, 0, 0);

    /// <summary>Its name is a text key.</summary>
    public bool IsGuard { get; init; }
    /// <summary>A guard that fights for a lord. None of his own soldiers are there.</summary>
    public bool KeepsLand { get; init; }

    /// <summary>What its heroes bring, and what they earn.</summary>
    public BattleStory Story { get; init; } = new([]);

    internal object[] Fields => [Formation, Name, Alliance, Hero, Suit, Level, Color, Stage, Living, Soldiers, SoldierLevelType];
}

/// <summary>What was fought for.</summary>
/// <param name="Kind">As clients count the kinds of battles.</param>
/// <param name="Info">What a client must know of this kind besides.</param>
public sealed record BattlePrize(int Kind, int X, int Y, int Type, int Level, string Name, string Info = "")
{
    public const int NotWanted = 2;
    /// <summary>Its lord keeps it, but nothing holds the victor off any more.</summary>
    public const int WallsFell = 3;
    /// <summary>Others still stand in the way, or the same ones after an undecided round.</summary>
    public const int GoesOn = 4;
    internal const int ForNothing = 4;
    const int ForField = 1, ForCity = 2, ForRegion = 3, ForPoints = 5, Land = 255;

    /// <summary>Damage to its walls.</summary>
    public int Walls { get; init; }
    const int BelowWalls = 100, InArena = 101;

    /// <summary>As the table BattleTerrainType calls the field.</summary>
    /// <param name="ground">What covers it.</param>
    public int FieldOn(int ground) => Kind switch
    {
        ForCity or ForRegion when BelowWalls + ground is > InArena and var own && GameTables.Get("BattleTerrainType").Find("Type", own) is not null => own,
        ForCity or ForRegion => BelowWalls,
        ForPoints => InArena,
        ForNothing when Terrain > 0 => Terrain,
        _ => ground,
    };

    /// <summary>The field that a challenge names. It is for the eye alone: nobody fights better there.</summary>
    public int Terrain { get; init; }
    /// <summary>1 when it has a new holder.</summary>
    public int Taken { get; init; }
    /// <summary>What the victor carries off, by kind of resource.</summary>
    public IReadOnlyList<long> Spoils { get; init; } = [];
    /// <summary>What becomes of a city whose lord keeps it after its walls fell, or of a building, as a text key.</summary>
    public string Fate { get; init; } = "";
    /// <summary>What lay there.</summary>
    public IReadOnlyList<Drop> Found { get; init; } = [];
    /// <summary>What a master taught one of his heroes, as the report tells it.</summary>
    public string Lesson { get; init; } = "";
    /// <summary>What the victor earned by taking it.</summary>
    public int Prestige { get; init; }
    public bool IsCity => Kind == ForCity;
    /// <summary>Shared by the fights of one drill. Other battles have a number of their own.</summary>
    public uint? Series { get; init; }

    public static BattlePrize Field((int X, int Y) place, PlainRow field) =>
        new(ForField, place.X, place.Y, Land, field.Int("ResLevel"), PlayerNames.Key(field["Remark"]));
    public static BattlePrize Treasure(Row treasure, int level, string name) =>
        new(ForField, treasure.Int("x"), treasure.Int("y"), Land, level, name) { Taken = NotWanted };
    public static BattlePrize Wild(Row place) =>
        new(ForField, place.Int("x"), place.Int("y"), Land, place.Int("level"), Estates.KindOf(place.Int("kind"))!["Name"]);
    public static BattlePrize City(MapCity city) => new(ForCity, city.X, city.Y, city.Kind, city.Level, city.Name);
    public static BattlePrize Fort(Thing fort) => new(ForCity, fort.Int("x"), fort.Int("y"), fort.Int("kind"), fort.Int("level"), fort.Text("name"));
    /// <param name="challenge">The kind of challenge.</param>
    public static BattlePrize Drill(Thing army, int guard, int challenge, int stage = 0) =>
        new(ForNothing, army.Int("ReturnX"), army.Int("ReturnZ"), Land, 1, "", $"{guard},{challenge},{stage}");
    public static readonly BattlePrize Arena = new(ForPoints, 0, 0, Land, 1, "");
    public static BattlePrize Region(Thing army, int region) => new(ForRegion, army.Int("ReturnX"), army.Int("ReturnZ"), Land, 1, "", $"{region}");
}

/// <summary>What players read of their battles, and what it takes to watch them again.</summary>
public static partial class BattleReports
{
    public const string Battle = "battle";
    /// <summary>The client shows no more.</summary>
    static int Most => GameTables.Setting("CSReportCountMax");
    const int Fought = 1;
    const int Won = 1, Lost = 2;
    const int FlowNumbers = short.MaxValue;

    /// <summary>Nothing was at stake.</summary>
    public static bool IsDrill(Row report)
    {
        const int kind = 27;
        return report.Text("report text").Split('|')[kind] == $"{BattlePrize.ForNothing}";
    }

    /// <summary>To the attacker, or to who held the place.</summary>
    /// <param name="before">The fight that the same march had just before; empty for its first.</param>
    public static void Tell(
        Player player, bool attacked, string uid, uint seed, long now, BattlePrize prize, BattleSide attacker, BattleSide defender,
            BattleOutcome battle, string before = "")
    {
        var reports = player.Thing.Table(Mine);
        var earlier = Fold(player, before, uid);
        while (reports.Rows.Count >= Most)
        {
            var old = FirstToGo(player, reports);
            reports.Remove(old);
            Forget(player, old.Text("battle uid"));
        }
        var (text, result) = Record(player, attacked, uid, seed, prize, attacker, defender, battle);
        reports.Add(
            ("battle time", now),
            ("battle uid", uid),
            ("sub type", attacked ? 0 : 1),
            ("x", prize.X),
            ("y", prize.Y),
            ("result", result),
            ("occupy result", prize.Taken),
            ("sub items", earlier + Fought),
            ("flow id", (int)((prize.Series ?? seed) % FlowNumbers)),
            ("report text", text));
        CountUnread(player);
        if (attacked && battle.Won) player.World.Events.Tell(player, GameEvent.FightWon);
        // The fights of one march are one battle, and whose guards fought was not there.
        if (before.Length > 0 || battle.Result == BattleOutcome.Unopposed || !attacked && (defender.IsGuard || defender.KeepsLand)) return;
        if (prize.IsCity && prize.Taken != BattlePrize.NotWanted && FamousCities.IsOne(prize.Type))
            player.World.Events.Tell(player, GameEvent.FamousCityFought);
        if (attacker.Alliance.Length > 0 && defender.Alliance.Length > 0 && attacker.Alliance != defender.Alliance)
            player.World.Events.Tell(player, GameEvent.AllianceFought);
    }

    /// <summary>The oldest. But however often his guards fight for a lord, half of the reports are left for what he fought himself.</summary>
    static Row FirstToGo(Player player, Table reports)
    {
        var ofGuards = reports.Rows.Where(report => StoryOf(player, report.Text("battle uid"))?.Int("by guards") == 1).ToList();
        return ofGuards.Count * 2 > reports.Rows.Count ? ofGuards[0] : reports.Rows[0];
    }

    /// <summary>Keeps what it takes to watch a battle again.</summary>
    /// <returns>The battle in one line, and how it ended for this player.</returns>
    public static (string Text, int Result) Record(
        Player player, bool attacked, string uid, uint seed, BattlePrize prize, BattleSide attacker, BattleSide defender, BattleOutcome battle)
    {
        if (!attacked) defender = defender.For(player);
        var unopposed = battle.Result == BattleOutcome.Unopposed;
        (attacker, defender) = (attacker with { Living = unopposed ? attacker.Soldiers : battle.LivingAttackers },
            defender with { Living = battle.LivingDefenders });
        object[] summary =
        [
            .. attacker.Fields, .. defender.Fields,
            prize.Walls, prize.Type, prize.Level, prize.Name, battle.Terrain, prize.Kind, seed, uid, Battles.StepTime, prize.Info, "",
            (attacked ? defender.IsGuard : defender.KeepsLand) ? 1 : 0, prize.FieldOn(Battles.LandOf(battle.Terrain)?.Ground ?? 0),
        ];
        player.World.Give(player, Battle, story =>
        {
            (story["uid"], story["by guards"]) = (uid, !attacked && defender.KeepsLand ? 1 : 0);
            (story["attacker"], story["defender"], story["result"]) = (battle.Attacker, battle.Defender, battle.Text);
            story["actions"] = BattleStory.Write(attacker.Story, defender.Story, battle.Terrain) + (prize.Spoils.Any(static amount => amount > 0)
                    ? BattleStory.Line("UIBattleReport_CarriedOff", News.Goods(prize.Spoils.Cast<object>())) : "")
                + (prize.Fate.Length > 0 ? BattleStory.Line(prize.Fate) : "")
                + (attacked && prize.Found.Count > 0 ? BattleStory.Found(prize.Found) : "")
                + (!unopposed && prize != BattlePrize.Arena && AreAtWar(player.World, attacker, defender) ? BattleStory.ForTheWar : "")
                + (attacked && prize.Prestige > 0 ? BattleStory.Earned(prize.Prestige) : "") + (attacked ? prize.Lesson : "");
        });
        return (string.Join('|', summary.Select(static value => Convert.ToString(value, CultureInfo.InvariantCulture))),
            attacked || battle.Result is not (Won or Lost) ? battle.Result : Won + Lost - battle.Result);
    }

    static bool AreAtWar(GameWorld world, BattleSide one, BattleSide other) => one.Alliance.Length > 0 && other.Alliance.Length > 0
        && Alliances.Named(world, one.Alliance) is { } own && Alliances.Named(world, other.Alliance) is { } enemy
        && Wars.Between(world, own, enemy) is not null;

    /// <summary>The battle of one of a player's reports.</summary>
    public static Thing? StoryOf(Player player, string uid) => player.Own(Battle).FirstOrDefault(story => story.Text("uid") == uid);
}
