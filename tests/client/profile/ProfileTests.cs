/*
 * Checks player-profile logic at two levels. The buff test drives a live service: it opens
 * LordDataService, steps a few frames, hands it a reply by calling the callback directly, and
 * closes it at the end. The upkeep and name tests call functions with plain strings and compare
 * the results. The portrait test builds a layout, opens a cell on it and reads the scene objects,
 * so it checks what would be drawn.
 */
using Engine;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.UI;
using VexaEngine.UI.Extends;
using Xunit;

public class ProfileTests : UiTest
{
    [Fact]
    public void The_first_buff_of_each_group_has_a_title()
    {
        API.DataService.Open<LordDataService>(VarStores.Of("P1"));
        var lord = API.DataService.Running<LordDataService>()!;
        Steps(3);
        // Buffs for battle, help and the economy, one that is in no table, and another one for battle.
        lord.RoleBuffInfoCallBack("P1", new BuffObject("P1") { mBuffList = ["7", "5", "1", "no", "8"] });
        // The reply 7, 5, 1, no, 8 comes back grouped, with the unknown "no" dropped. 8 joins 7 in
        // the battle group and so has no title of its own.
        Assert.Equal(
            ["5 True", "7 True", "8 False", "1 True"],
            lord.AllBuffList.Select(buff => $"{buff.bufferInfo.BuffID} {buff.showTitle}")
        );
        API.DataService.Close<LordDataService>();
    }

    /// <summary>
    /// Kinds keep the order of their first appearance: 1 gets 100 + 20 = 120. An empty entry is
    /// skipped, a kind that is no number counts as 0, and "9" without a colon adds no sum.
    /// </summary>
    [Theory]
    [InlineData("1:100,2:50,1:20", "1=120 2=50")]
    [InlineData("3:7,,x:5,9", "3=7 0=5")]
    public void The_upkeep_is_summed_by_kind(string upkeep, string sums) =>
        Assert.Equal(
            sums,
            string.Join(' ', UIKingPanelService.SumConsumption(upkeep).Select(sum => $"{sum.Kind}={sum.Amount}"))
        );

    /// <summary>
    /// Chinese characters count double, so five of them fill the limit of 10. The emoji does not
    /// fit after nine letters and is dropped whole, not split into half a surrogate pair.
    /// </summary>
    [Theory]
    [InlineData("elevenchars", "elevenchar")]
    [InlineData("一二三四五六", "一二三四五")]
    [InlineData("ninechars\U0001F600", "ninechars")]
    public void A_name_that_is_too_long_is_cut(string typed, string kept) =>
        Assert.Equal(kept, API.UITools.CutToLength(typed, maxLength: 10));

    [Theory]
    [InlineData(3, 2, false, "rrw", "Bert")]
    [InlineData(5, 5, false, "wwwww", "Bert")]
    [InlineData(1, 0, true, "w", null)]
    public void A_portrait_shows_the_heros_stars_and_owner(
        int stars,
        int redStars,
        bool isOwn,
        string shown,
        string? owner
    )
    {
        var root = Layouts.Build("PortraitCell", NewCanvas().Transform);
        new PortraitCell(root).Open(
            VarStores.Of(
                new PortraitFrame(
                    "Hero4001",
                    Level: 9,
                    stars,
                    redStars,
                    TeamNum: 2,
                    "SoldierType_1",
                    "Bert",
                    mAlianceName: "",
                    isOwn
                )
            )
        );
        var all = root.Transform.Find("stars")!;
        Assert.Equal(
            shown,
            string.Concat(
                Enumerable
                    .Range(0, all.Count)
                    .Select(i => all[i].Owner)
                    .Where(star => star.ActiveSelf)
                    .Select(star => star.Get<CImage>()!.Color.G < 1 ? 'r' : 'w')
            )
        );
        Assert.Equal(
            owner,
            root.Transform.Find("namenode")!.Owner.ActiveSelf
                ? root.Transform.Find("namenode/roleName")!.Owner.Get<CText>()!.text
                : null
        );
    }
}
