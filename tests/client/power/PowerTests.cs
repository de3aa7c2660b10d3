/*
 * Compares the parts of the power score with values worked out from the game's own score table.
 * One hero with known attributes shows how each part is calculated, and sixty heroes show that
 * just the best ones count. Expected results are multiples of table entries, so they follow
 * changes of the table.
 */
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Service;
using Ordovan.Lanuch.Serializer;
using Xunit;
using static Ordovan.GameLogic.Service.ForceIncreaseDataService;

namespace ClientTests.Power;

public class PowerTests : GameTest
{
    const int SoldierType = 1102;

    /// <summary>
    /// The three attack values together give the 40 attack that the test of additional attributes
    /// relies on, as DefAdd does for defence. The two attributes left out stay 0.
    /// </summary>
    static General Hero(int color, int level, string id = "Hero3001") =>
        new()
        {
            strID = id,
            InGeneralData = true,
            nColor = color,
            nLevel = level,
            skillLevel = 2,
            AllTalentPoint = 7,
            TalentPoint = 3,
            nSoldierLvType = SoldierType,
            nGrowthAddID = 13001,
            AtkAdd = 30.6f,
            AtkInit = 100,
            AtkMul = 1000,
            DefAdd = 40,
        };

    [Fact]
    public void Each_part_of_the_power_score_counts_the_best_heroes()
    {
        StartGame();
        var table = Tables.Get<HeroScoreSerializer>()!;
        // The six numbers count free talent books from the best colour down: the first belongs to
        // grade 6, the last to grade 1.
        HeroScores ScoresOf(IEnumerable<General> heroes) =>
            new(table, new WorldTrendDataService(), [.. heroes], [1, 0, 0, 0, 0, 2]);
        var scoresOfOne = ScoresOf([Hero(color: 3, level: 11)]);
        float Worth(ScoreEnum part, int grade) => table.GetScore((int)part, grade);

        Assert.Equal(11 * Worth(ScoreEnum.Level, grade: 3), scoresOfOne.GetTotalScore(ScoreEnum.Level));
        // Spent points count: 7 in all less 3 still free.
        Assert.Equal(4 * Worth(ScoreEnum.TalentPoints, grade: 3), scoresOfOne.GetTotalScore(ScoreEnum.TalentPoints));
        Assert.Equal(2 * Worth(ScoreEnum.SkillLv, grade: 3), scoresOfOne.GetTotalScore(ScoreEnum.SkillLv));
        // Soldiers count with their own colour and level.
        var soldiers = Tables.Get<SoldierSubTypeLvSerializer>()!.GetSoldierInfoByType(SoldierType)!;
        Assert.Equal(
            soldiers.Level * Worth(ScoreEnum.SoldierLv, soldiers.Color),
            scoresOfOne.GetTotalScore(ScoreEnum.SoldierLv)
        );
        // Ten levels of growth give attack 25 and defence 28, so 40 each is 15 and 12 above it. The other two
        // attributes are 0, and 16 and 10 below it.
        Assert.Equal(
            (15 + 12 - 16 - 10) * Worth(ScoreEnum.AdditionalProps, grade: 3),
            scoresOfOne.GetTotalScore(ScoreEnum.AdditionalProps),
            3
        );
        // The scores were created with one free talent book of the best colour, and two of the plainest.
        Assert.Equal(
            Worth(ScoreEnum.FreeTalentPoints, grade: 6) + 2 * Worth(ScoreEnum.FreeTalentPoints, grade: 1),
            scoresOfOne.GetTotalScore(ScoreEnum.FreeTalentPoints)
        );

        var scoresOfMany = ScoresOf(Enumerable.Range(1, 60).Select(level => Hero(color: 3, level)));
        // The levels run from 1 to 60, so the best n heroes have the levels 61 - n to 60. With n =
        // 10 that would be 51 to 60.
        Assert.Equal(
            Enumerable.Range(60 - scoresOfMany.CAL_HERO_COUNT + 1, scoresOfMany.CAL_HERO_COUNT).Sum()
                * Worth(ScoreEnum.Level, grade: 3),
            scoresOfMany.GetTotalScore(ScoreEnum.Level)
        );
    }
}
