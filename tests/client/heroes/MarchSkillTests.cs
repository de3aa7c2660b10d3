/*
 * Pins down three rules about armies: what makes FleetCrew refuse a trade fleet, when an Explorer
 * qualifies for a place, and which heroes NpcArmies creates from a configured army. Each test
 * calls StartGame first, and the first two then build their heroes with Hero, which looks them up
 * in the HeroSerializer table. The third hands over a configuration and reads the finished army
 * back.
 */
using ClientTests;
using Common;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.UI;
using Ordovan.Lanuch.Serializer;
using Xunit;

/// <summary>Tests of the skills that heroes need for peaceful marches, and of the game's own armies.</summary>
public class MarchSkillTests : GameTest
{
    /// <summary>
    /// Level and soldier type are fixed, so the results can differ only through the id, the job and
    /// the policy.
    /// </summary>
    static General Hero(string id, HeroAssistDef.AssistJobType job, float policy) =>
        new(Tables.Get<HeroSerializer>()!.GetHeroInfoByHeroId(id), bHandBook: false, nLevel: 12, soldierLvType: 0)
        {
            AssistJob = job,
            Policy = policy,
        };

    [Theory]
    [InlineData(99.5f, 5, "ArmyDynamicStatus_IncongruentAssistSkill")]
    [InlineData(100, 5, null)] // one wise merchant is enough
    [InlineData(100, 4, "ArmyDynamicStatus_IncongruentHeroAmount")] // but the army must be full
    public void Trade_fleets_need_a_full_army_and_a_merchant_with_enough_policy(
        float policy,
        int heroes,
        string? obstacle
    )
    {
        StartGame();
        string[] ids = ["Hero3001", "Hero3002", "Hero3003", "Hero3004", "Hero4001"];
        // Only the first hero gets the policy under test and the others stay at 50. The step from
        // 99.5 to 100 in a single hero therefore decides the result.
        var army = ids.Take(heroes)
            .Select((id, place) => Hero(id, HeroAssistDef.AssistJobType.AJT_MERCHANT, place == 0 ? policy : 50))
            .ToList();
        Assert.Equal(obstacle, FleetCrew.GetObstacle(army));
    }

    [Fact]
    public void Only_explorers_study_a_place_and_only_with_its_skills()
    {
        StartGame();
        // The place asks for policy 80 and the hero has exactly 80, so reaching the limit is
        // enough. No skills are demanded yet.
        SingularityDataService.SingularityInfo place = new() { policy = 80 };
        Assert.True(
            new Explorer(Hero("Hero3001", HeroAssistDef.AssistJobType.AJT_EXPLORER, policy: 80), place).IsQualified
        );
        Assert.False(
            new Explorer(Hero("Hero3001", HeroAssistDef.AssistJobType.AJT_OFFICER, policy: 80), place).IsQualified
        );
        // Skill 12 is now needed at level 3. The hero doesn't have it, which counts as level 0 and
        // gives the entry (12, 0, 3).
        place.skillIDList[12] = 3;
        var lacking = new Explorer(Hero("Hero3001", HeroAssistDef.AssistJobType.AJT_EXPLORER, policy: 80), place);
        Assert.Equal([(12, 0, 3)], lacking.MissingSkills);
        Assert.False(lacking.IsQualified);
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
        // "Nobody" yields no hero, but its place stays empty instead of being closed up: the
        // others keep the indexes 1 and 3. The soldiers add up to 60 + 40 = 100.
        var shown = NpcArmies.Create(army);
        Assert.Equal(
            [(1, 4, 60), (3, 4, 40)],
            shown.Heroes.Select(static hero => (hero.nArmyIndex, hero.nLevel, hero.nCurSoldiers))
        );
        Assert.Equal((1, 100), (shown.Formation!.ID, shown.Soldiers));
    }
}
