using ClientTests;
using Common;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Service;
using Ordovan.Lanuch.Serializer;
using Xunit;

/// <summary>Tests of the skills that heroes need for peaceful marches, and of the game's own armies.</summary>
public class MarchSkillTests : GameTest
{
    static General Hero(string id, HeroAssistDef.AssistJobType job, float policy) =>
        new(Tables.Get<HeroSerializer>()!.GetHeroInfoByHeroId(id), bHandBook: false, 12, 0)
        {
            AssistJob = job,
            Policy = policy,
        };

    [Theory]
    [InlineData(99.5f, 5, false)]
    [InlineData(100, 5, true)] // one wise merchant is enough
    [InlineData(100, 4, false)] // but the army must be full
    public void Trade_fleets_need_a_full_army_and_a_merchant_with_enough_policy(float policy, int heroes, bool ready)
    {
        StartGame();
        string[] ids = ["Hero3001", "Hero3002", "Hero3003", "Hero3004", "Hero4001"];
        var army = ids.Take(heroes)
            .Select((id, place) => Hero(id, HeroAssistDef.AssistJobType.AJT_MERCHANT, place == 0 ? policy : 50))
            .ToList();
        Assert.Equal(
            ready,
            HeroManager.Instance.CalculateTradeSkillCond(
                army,
                MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC,
                out _,
                out var full
            )
        );
        Assert.Equal(heroes == 5, full);
    }

    [Fact]
    public void Only_explorers_study_a_place_and_only_with_its_skills()
    {
        StartGame();
        SingularityDataService.SingularityInfo place = new() { policy = 80 };
        Assert.True(
            new HeroManager.SingularitySkillCond(
                Hero("Hero3001", HeroAssistDef.AssistJobType.AJT_EXPLORER, 80),
                place
            ).ExecuteCond
        );
        Assert.False(
            new HeroManager.SingularitySkillCond(
                Hero("Hero3001", HeroAssistDef.AssistJobType.AJT_OFFICER, 80),
                place
            ).ExecuteCond
        );
        place.skillIDList[12] = 3;
        var lacking = new HeroManager.SingularitySkillCond(
            Hero("Hero3001", HeroAssistDef.AssistJobType.AJT_EXPLORER, 80),
            place
        );
        Assert.Equal(
            (0, 3, false),
            (lacking.mUnqualifyDic[12].HeroAssistLv, lacking.mUnqualifyDic[12].CondAssistLv, lacking.ExecuteCond)
        );
    }

    [Fact]
    public void Armies_of_the_game_show_their_heroes()
    {
        StartGame();
        npc_army_confInfo army = new()
        {
            FormationID = 1,
            Arrays =
            [
                new()
                {
                    Config = "Hero3001",
                    Level = 4,
                    Soliders = 60,
                },
                new() { Config = "Nobody" },
                new()
                {
                    Config = "Hero3002",
                    Level = 4,
                    Soliders = 40,
                },
            ],
        };
        var shown = HeroManager.Instance.GetGeneralsByNPCArmyConfInfo(army);
        Assert.Equal(
            [(1, 4, 60), (3, 4, 40)],
            shown.generals!.Select(static hero => (hero.nArmyIndex, hero.nLevel, hero.nCurSoldiers))
        );
        Assert.Equal((1, 100), (shown.formation!.ID, shown.soldierCount));
    }
}
