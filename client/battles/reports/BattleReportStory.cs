/*
 * Builds the text of a battle report as a sequence of finished sentences. CreateLines sets their
 * order and takes most of them from the Describe methods, which yield nothing when there is
 * nothing to tell. The sequences are mostly iterators, so texts and tables are looked up while the
 * caller enumerates, and again if it enumerates twice. No state is kept between calls.
 * DescribeGains and DescribeWallDamage can also be called on their own, and CreateLines doesn't
 * include the latter.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The course of a battle, described in sentences.</summary>
public static class BattleReportStory
{
    const string AttackerKey = "UI_AllianceWar_06"; // "The attacker"
    const string DefenderKey = "UI_AllianceWar_07"; // "The defender"

    /// <summary>
    /// The result comes first and the fate of the place last. The left army supplies the losses,
    /// experience and gains, while the right army adds only its buffs and talents.
    /// </summary>
    public static IEnumerable<string> CreateLines(BattleReport report, BattleReportUnit summary)
    {
        var left = report.LeftArmy;
        var right = report.RightArmy;
        yield return summary.GetResultText();
        foreach (var line in left.paramContent)
            yield return line;
        // The climate losses are read from the left army alone, because its record holds the
        // numbers of both sides. Reading the right army too could list them twice.
        foreach (
            var line in DescribeBonuses(left, AttackerKey, "StaticsFontColorGreen")
                .Concat(DescribeBonuses(right, DefenderKey, "StaticsFontColorYellow"))
                .Concat(DescribeClimateLosses(left))
        )
            yield return line;
        // A guarded battle skips the whole block about the left army: losses, beaten heroes,
        // experience and gains. The last argument is the key of the sentence for a beaten hero,
        // which differs in the arena and when all soldiers recover.
        if (!summary.WasGuarded)
            foreach (
                var line in DescribeOwnArmy(
                    report,
                    summary.Enemy.LeaderLevel,
                    summary.AllRecover || summary.mBattleType == BattleType.BT_ARENA
                        ? "BattleReportDieArena"
                        : "BattleReportDie"
                )
            )
                yield return line;
        if (left.exploitSpec.Length > 0)
            yield return left.exploitSpec;
        foreach (var line in DescribePlace(summary))
            yield return line;
    }

    /// <summary>Lists the buffs and talents that helped one side.</summary>
    static IEnumerable<string> DescribeBonuses(ArmyFrame army, string side, string color)
    {
        // The heading is written once per side and only if there are buff IDs. Below it, an ID
        // without a table row is skipped.
        if (army.buffIds.Count > 0)
            yield return Text("UIBattleReport_Buff", Text(side));
        foreach (var buff in army.buffIds)
            if (Tables.Get<BufferSerializer>()?.GetBufferInfo(buff) is { } row)
                yield return API.Text.GetBuffString(row.BuffDes);
        // The color is a text key too: its text wraps the talent's name, which is a link with the
        // talent's ID as its target.
        foreach (var talent in army.freeTaList)
            yield return Text(
                "UIBattleReport_FreeTalent",
                Text(side),
                HeroName(talent.genID),
                Text(color, $"<a href={talent.talentConfigID}>{API.Text.GetNameString(talent.talentConfigID)}</a>")
            );
    }

    /// <summary>Describes the soldiers that both sides lost to the climate before the battle.</summary>
    static IEnumerable<string> DescribeClimateLosses(ArmyFrame army)
    {
        if (army.preLose is not { } losses)
            yield break;
        // Without a table row the climate's name stays empty, but the losses are still listed.
        var climate = Tables.Get<ClimateBuffSerializer>()?.GetClimateBuff(losses.climateID) is { } row
            ? API.Text.GetBuffString(row.BuffName)
            : "";
        // Each side gets its own sentence, and a side without losses gets none: 120 and 0 give one
        // sentence, about the attacker.
        foreach (var (side, count) in new[] { (AttackerKey, losses.attackLoseNum), (DefenderKey, losses.defenLoseNum) })
            if (count > 0)
                yield return Text(
                    "BattleReportCliLose",
                    climate,
                    Text(losses.layerTypeEnum.ToString()),
                    Text(side),
                    count
                );
    }

    /// <param name="enemyLevel">The level of the enemy's leader.</param>
    static IEnumerable<string> DescribeOwnArmy(BattleReport report, int enemyLevel, string beatenTextKey)
    {
        var army = report.LeftArmy;
        var teams = report.mLeftCampList;
        if (report.Losses is { Length: > 0 } losses)
            yield return losses;
        // A hero without soldiers didn't fight, so don't call them beaten.
        foreach (var team in teams)
            if (team.isDead && report.GetOneHeroInfo(isLeft: true, team.armyPos) is { TeamNumMax: > 0 } hero)
                yield return Text(beatenTextKey, HeroName(hero.HeroId));
        foreach (var hero in army.heroList)
            if (hero.Exp > 0)
            {
                // Level is the hero's level before the gain, so a hero going from 10 to 11 gets
                // the sentence that names the new level.
                var gain =
                    hero.NewLevel > hero.Level
                        ? Text("BattleReportExpLvUp", HeroName(hero.HeroId), hero.Exp, hero.NewLevel)
                        : Text("BattleReportExp", HeroName(hero.HeroId), hero.Exp);
                // The note compares the old level, not the new one, with that of the enemy's
                // leader.
                yield return gain + GetExperienceNote(hero.Level, enemyLevel);
            }
        foreach (var gain in DescribeGains(army))
            yield return gain;
        if (army.heroProp.Length > 0)
            yield return army.heroProp;
    }

    /// <summary>Describes what the army has gained.</summary>
    public static IEnumerable<string> DescribeGains(ArmyFrame army)
    {
        if (army.exploit > 0)
            yield return Text("BattleReportExploit", army.exploit);
        if (army.playerEXP > 0)
            yield return Text("BattleReportPlayerEXP", army.playerEXP);
        if (army.alliaEXP > 0)
        {
            // Contribution is derived from the alliance experience here: 250 experience is shown
            // as 25 contribution.
            const int experiencePerContribution = 10;
            yield return Text("BattleReportAllianceEXP", army.alliaEXP);
            yield return Text("BattleReportContribution", army.alliaEXP / experiencePerContribution);
        }
        foreach (var (item, count) in army.dropDic)
            yield return Text("BattleReportObtain", HeroManager.GetName(item), count);
    }

    /// <summary>
    /// Describes the damage to the walls of the place. It is taken when its walls are down, not when its guards are
    /// beaten.
    /// </summary>
    public static IEnumerable<string> DescribeWallDamage(BattleReportUnit summary) =>
        summary.mConstructDestoryValue > 0 ? [Text("BattleReport_Walls", summary.mConstructDestoryValue)] : [];

    /// <summary>
    /// Returns a note about reduced experience for a hero whose level is far above the enemy's, or an empty text.
    /// </summary>
    static string GetExperienceNote(int level, int enemyLevel)
    {
        var reductions = ExperienceReductions.Read(API.Text.GetGameConfigString(ExperienceReductions.Setting));
        // The pattern covers both a missing reduction and one of zero, so neither adds a note.
        if (ExperienceReductions.Of(reductions, level, enemyLevel) is not { Reduce: > 0 } reduction)
            return "";
        // The text gets the level difference and the share of experience that remains. For levels
        // 25 and 15 with a Reduce of 30, these are 10 and 0.7. The leading space separates the
        // note from the sentence that it is appended to.
        return $" ({Text("BattleReportLevelInterval", level - enemyLevel, (100f - reduction.Reduce) / 100f)})";
    }

    /// <summary>Describes what happened to the place that the battle was about.</summary>
    static IEnumerable<string> DescribePlace(BattleReportUnit summary)
    {
        // Any result other than Win selects the failure texts below.
        var hasWon = summary.mBrrColResult == FightResultType.Win;
        switch (summary.mBattleType)
        {
            case BattleType.BT_UNLOCK:
                // For this battle type the additional info is the region's ID as text.
                var id = Tolerant.Int(summary.mAdditional_info);
                // RegionName is itself a text key, so the fallback for an unknown region has to be
                // a key as well.
                var region = Text(
                    API.Serial.GetCityStyleSerializer<AreaInfoRecSerializer>()?.GetInnercityRegionInfo(id)?.RegionName
                        ?? "UIBattleReport_tudi"
                );
                yield return Text(hasWon ? "UIBattleReport_Occupy_Win" : "UIBattleReport_Occupy_Failure", region);
                break;
            case BattleType.BT_YANWU:
                yield return summary.ChallengeName
                    + Text(hasWon ? "UIBattleReport_Yanwu_Win" : "UIBattleReport_Yanwu_Failure");
                break;
            case BattleType.BT_ARENA:
                // The score is listed whether the battle was won or not.
                yield return Text("BattleReportArenaScore", summary.mBattleArenaScore);
                break;
            default:
                // The damage and the outcome are independent, so a battle can yield both
                // sentences, one or none.
                if (summary.mConstructDestoryValue > 0)
                {
                    // Typed as object because it holds either a coordinate or the text that masks
                    // it. A hidden place must not reveal its position here.
                    object x = summary.IsPlaceHidden ? Text("UI_QuestionMask") : summary.mBrrColPosX;
                    object y = summary.IsPlaceHidden ? Text("UI_QuestionMask") : summary.mBrrColPosY;
                    yield return summary.PlaceName
                        + Text("UIBattleReport_naiJiu", summary.mConstructDestoryValue, x, y);
                }
                if (summary.GetAttackResultStr() is { Length: > 0 } outcome)
                    yield return outcome;
                break;
        }
    }

    /// <summary>
    /// The hero's ID serves directly as the key of the name.
    /// </summary>
    static string HeroName(string hero) => API.Text.GetNameString(hero);

    static string Text(string key, params ReadOnlySpan<object?> args) =>
        args.Length == 0 ? API.Text.GetUIString(key) : API.Text.GetUIString(key, args);
}
