using System.Globalization;
using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>A hero who goes into a battle.</summary>
/// <param name="Mark">The player's hero; null for one whom the game put up.</param>
/// <param name="Exp">All that he had learned by then; null when the reader is not told what he learns.</param>
sealed record Fighter(int Place, string Config, int Stage, int Level, int Soldiers, int SoldierLevelType, Thing? Mark = null, long? Exp = null);

/// <summary>
/// What a report tells besides the fight itself: who came, and what each side earned by it. It is made before the fight, and looks at
/// the heroes again when it is written. Readers know each record by its number.
/// </summary>
public sealed class BattleStory
{
    const int Team = 2, Experience = 26, Exploit = 28, Prestige = 29, Prizes = 30, Lesson = 32, Land = 33, Buffs = 34, Talents = 35, Flags = 37, Sentence = 38;
    const int AttackerSide = 0, DefenderSide = 1, FirstDefender = 5;

    readonly IReadOnlyList<Fighter> fighters;
    readonly Player? player;
    long exploit;
    (int Type, int Level) flag;

    internal BattleStory(IReadOnlyList<Fighter> fighters, Player? player = null)
    {
        (this.fighters, this.player) = (fighters, player);
        Begin();
        if (player is not null) Carry(player);
    }

    /// <summary>The fight begins. What its lord has earned until now is told elsewhere.</summary>
    internal void Begin() => exploit = ExploitNow;

    /// <summary>Soldiers whom the ground has taken before the fight.</summary>
    internal int LostBefore { get; set; }
    /// <summary>Those who fell into the traps of a city.</summary>
    internal int Trapped { get; set; }

    /// <summary>They fight under his flag.</summary>
    internal void Carry(Player lord) => flag = Styles.FlagOf(lord);

    /// <summary>For whom they fought without being his: what they earned is not his either.</summary>
    internal BattleStory WithoutGains() => new([.. fighters.Select(static hero => hero with { Exp = null })]);

    long ExploitNow => player?.Thing.Long("ExploitTotal") ?? 0;

    /// <inheritdoc cref="BattleSide.Of(Player, Thing, Func{Thing, int}, int)"/>
    public static BattleStory Of(Player player, Thing army, Func<Thing, int>? soldiers = null, int level = 0) =>
        new([.. Armies.HeroesOf(player, army).Where(hero => soldiers is null || soldiers(hero) > 0).Select(hero => new Fighter(
            Armies.PlaceOf(hero), hero.Text("Config"), hero.Int("Stage"), level > 0 ? level : hero.Int("Level"),
            soldiers?.Invoke(hero) ?? hero.Int("SoldierCount"),
            hero.Int("SoldierLvType"), hero, Heroes.Learned(hero)))], player);

    /// <inheritdoc cref="BattleSide.Of(PlainRow, float)"/>
    public static BattleStory Of(PlainRow npcArmy, float more = 1) => new([.. npcArmy.Inner.Select(hero => new Fighter(
        hero.Int("FormationPos"), hero["Config"], 0, hero.Int("Level"), Soldiers.CountOf(hero, more), Soldiers.OfGuard(hero)))]);

    /// <summary>A sentence to be added, in the reader's language.</summary>
    public static string Line(string text, string about = "") => $"#{Sentence},{text}^{about}";

    /// <summary>What a master taught one of the victor's heroes.</summary>
    /// <param name="value">Its name is its text key, too.</param>
    public static string Learned(string hero, int more, string value) => $"#{Lesson},{hero},{more},{value}";

    /// <summary>What the victor found there.</summary>
    public static string Found(IEnumerable<Drop> drops) =>
        $"#{Prizes},{string.Join(',', drops.Select(static drop => $"{(int)drop.Kind}:{drop.Id}:{drop.Count}"))}";

    /// <summary>What both sides earned in exploit counts for the war between their alliances.</summary>
    public const string ForTheWar = "#36";

    /// <summary>The victor's prestige; his alliance has none of its own.</summary>
    public static string Earned(int prestige) => $"#{Prestige},{prestige},0";

    public static string Write(BattleStory attacker, BattleStory defender, uint terrain)
    {
        var records = attacker.Records(AttackerSide, 0).Concat(defender.Records(DefenderSide, FirstDefender));
        records = records.Append([Flags, attacker.flag.Type, attacker.flag.Level, defender.flag.Type, defender.flag.Level]);
        if (Battles.LandOf(terrain) is var (climate, ground)) records = records.Append([Land, attacker.LostBefore, defender.LostBefore, ground, climate]);
        if (attacker.Trapped > 0) records = records.Append([Sentence, $"UIBattleReport_Trapped^{attacker.Trapped}"]);
        return string.Join('#',
            records.Select(static record => string.Join(',', record.Select(static value => Convert.ToString(value, CultureInfo.InvariantCulture)))));
    }

    IEnumerable<object[]> Records(int side, int first)
    {
        foreach (var hero in fighters)
            yield return [Team, first + hero.Place, hero.Config, GameTables.Get("Hero").Find("ID", hero.Config)?.Int("Color") ?? 0, hero.Stage, hero.Level,
                hero.Soldiers, hero.SoldierLevelType, hero.Place];
        foreach (var hero in fighters)
            if (hero is { Mark: { } now, Exp: { } before }) yield return [Experience, first + hero.Place, Heroes.Learned(now) - before, now.Int("Level")];
        foreach (var hero in fighters)
        {
            // Those that only help him to build or to govern are no news here.
            string[] books = [.. hero.Mark?.Table("TalentBookRec").Rows.Select(static book => book.Text("talent book id")).Where(HeroValues.Fights) ?? []];
            if (books.Length > 0) yield return [Talents, side, .. books.SelectMany(book => new object[] { hero.Config, book })];
        }
        string[] buffs = [.. fighters.SelectMany(static hero => hero.Mark?.Text("buffs").Split(',', StringSplitOptions.RemoveEmptyEntries) ?? []).Distinct()];
        if (buffs.Length > 0) yield return [Buffs, side, .. buffs];
        if (ExploitNow > exploit) yield return [Exploit, side, ExploitNow - exploit];
    }
}
