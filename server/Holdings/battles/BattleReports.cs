using System.Globalization;
using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The reports of players' battles, and the data for watching them again.</summary>
public static partial class BattleReports
{
    /// <summary>
    /// The largest number of reports in each list: a player's usual ones, and the kept ones. The client shows no more.
    /// </summary>
    public static int MaxReports => GameTables.Setting(ReportLists.MaxReportsSetting);

    const int MaxSeries = short.MaxValue;

    /// <summary>Returns whether a report is about a fight of a challenge, in which no soldiers are lost.</summary>
    public static bool IsOfChallenge(ReportRow report)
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
    public static void AddReport(Player player, bool isAttacker, FoughtBattle battle, long now, string before = "")
    {
        var (uid, seed, prize, _, _, _) = battle;
        var reports = player.Role.Reports;
        var earlier = Fold(player, before, uid);
        while (reports.Count >= MaxReports)
        {
            var old = FindReportToDelete(player, reports);
            reports.Remove(old);
            DeleteSavedBattle(player, old.BattleUid);
        }
        var (text, result) = StoreBattle(player, isAttacker, battle);
        reports.Add(
            new()
            {
                BattleTime = now,
                BattleUid = uid,
                SubType = isAttacker ? ShowAttack.Attack : ShowAttack.Defend,
                X = prize.X,
                Y = prize.Y,
                Result = result,
                OccupyResult = prize.AttackResult,
                SubItems = earlier + 1,
                FlowId = (int)((prize.Series ?? seed) % MaxSeries),
                ReportText = text,
            }
        );
        CountUnread(player);
        TellEvents(player, isAttacker, battle, isLaterFight: before.Length > 0);
    }

    /// <summary>Tells other features, such as the tasks, what the player has achieved with a fight.</summary>
    /// <param name="isLaterFight">Whether the player already has a report about a fight of the same march.</param>
    static void TellEvents(Player player, bool isAttacker, FoughtBattle battle, bool isLaterFight)
    {
        var (_, _, prize, attacker, defender, outcome) = battle;
        if (isAttacker && outcome.Won)
            player.World.Events.Tell(player, GameEvent.FightWon);
        // Count the fights of a march as one battle, and don't count it for a player who was only represented by guards
        // or allies.
        var hadArmy = isAttacker || !defender.IsGuard && !defender.KeepsLand;
        if (isLaterFight || outcome.Result == FightResultType.NoFight || !hadArmy)
            return;
        if (
            prize.IsCity
            && prize.AttackResult != AttackResult.BATTLE_REPORT_IGNORE_OCCUPY
            && prize.PlaceType == CityType.CONF_CITY_TYPE_S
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
    static ReportRow FindReportToDelete(Player player, Table<ReportRow> reports)
    {
        var ofGuards = reports.Where(report => SavedBattleOf(player, report.BattleUid)?.ByGuards == true).ToList();
        return ofGuards.Count * 2 > reports.Count ? ofGuards[0] : reports[0];
    }

    /// <summary>Stores what is needed to watch a battle again.</summary>
    /// <returns>The battle in one line, and its result for this player.</returns>
    public static (string Text, FightResultType Result) StoreBattle(Player player, bool isAttacker, FoughtBattle battle)
    {
        var (uid, seed, prize, attacker, defender, outcome) = battle;
        if (!isAttacker)
            defender = defender.For(player);
        var isUnopposed = outcome.Result == FightResultType.NoFight;
        attacker = attacker with { SoldiersAfter = isUnopposed ? attacker.SoldiersBefore : outcome.LivingAttackers };
        defender = defender with { SoldiersAfter = outcome.LivingDefenders };
        var isAgainstGuard = isAttacker ? defender.IsGuard : defender.KeepsLand;
        var battleFields = new Dictionary<ReportBattleField, object>
        {
            [ReportBattleField.WallDamage] = prize.WallDamage,
            [ReportBattleField.PlaceType] = (int)prize.PlaceType,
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
            saved.ByGuards = !isAttacker && defender.KeepsLand;
            saved.Attacker = outcome.Attacker;
            saved.Defender = outcome.Defender;
            saved.Result = outcome.Text;
            saved.Actions =
                BattleStory.Write(attacker.Story, defender.Story, outcome.Terrain)
                + string.Concat(GainsFrom(prize, isAttacker))
                + (isForWar ? BattleStory.ForTheWar : "")
                + (isAttacker && prize.Prestige > 0 ? BattleStory.WritePrestige(prize.Prestige) : "")
                + (isAttacker ? prize.Lesson : "");
        });
        return (text, isAttacker ? outcome.Result : ResultForDefender(outcome));
    }

    /// <summary>
    /// Returns the parts of the story about what happened to the place, and what the winner got there.
    /// </summary>
    static IEnumerable<string> GainsFrom(BattlePrize prize, bool isAttacker)
    {
        if (prize.Spoils.Any(static amount => amount > 0))
            yield return BattleStory.Line("UIBattleReport_CarriedOff", News.Goods(prize.Spoils.Cast<object>()));
        if (prize.Fate.Length > 0)
            yield return BattleStory.Line(prize.Fate);
        if (isAttacker && prize.Found.Count > 0)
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

    /// <summary>Returns a stored battle as it is sent to clients.</summary>
    public static BattleRecording RecordingOf(SavedBattle saved) =>
        new()
        {
            Actions = saved.Actions,
            Attacker = saved.Attacker,
            Defender = saved.Defender,
            Result = saved.Result,
        };
}
