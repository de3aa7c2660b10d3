using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Service;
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
        Assert.Equal(
            ["5 True", "7 True", "8 False", "1 True"],
            lord.AllBuffList.Select(buff => $"{buff.bufferInfo.BuffID} {buff.showTitle}")
        );
        API.DataService.Close<LordDataService>();
    }

    [Theory]
    [InlineData("1:100,2:50,1:20", "1=120 2=50")]
    [InlineData("3:7,,x:5,9", "3=7 0=5")]
    public void The_upkeep_is_summed_by_kind(string upkeep, string sums) =>
        Assert.Equal(
            sums,
            string.Join(' ', UIKingPanelService.SumConsumption(upkeep).Select(sum => $"{sum.Kind}={sum.Amount}"))
        );

    [Theory]
    [InlineData("elevenchars", "elevenchar")]
    [InlineData("一二三四五六", "一二三四五")]
    [InlineData("ninechars\U0001F600", "ninechars")]
    public void A_name_that_is_too_long_is_cut(string typed, string kept) =>
        Assert.Equal(kept, API.UITools.CutToLength(typed, 10));
}
