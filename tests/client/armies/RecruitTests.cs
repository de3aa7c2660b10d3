/*
 * Opens the recruiting window for two heroes and moves their sliders, to check that one hero's
 * number can't grow at the other's expense. Each hero can lead 300 soldiers, but the reserves are
 * only 400, so the two sliders compete for them.
 */
using ClientTests;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.UI;
using Ordovan.Lanuch.Serializer;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>Tests of the window that fills an army with soldiers.</summary>
public sealed class RecruitTests : GameTest
{
    [Fact]
    public void Raising_the_number_for_a_hero_takes_no_soldiers_from_the_others()
    {
        StartGame();
        API.GlobalPool.Init();
        var panel = Helper.GUI.ShowPanel<RecruitPanel>()!;
        Steps(3);
        const long plenty = 1_000_000;
        const long reserves = 400;
        panel.ShowRecruitInfo(
            new([plenty, plenty, plenty, plenty], [reserves, reserves, reserves], Contribution: 0),
            [CreateHero(1), CreateHero(2)]
        );
        // The first hero is filled up to his maximum of 300, and the second gets the 100 that are
        // left.
        Assert.Equal((300, 100), (SliderOf(1).Value, SliderOf(2).Value));
        SliderOf(2).Value = 300;
        Assert.Equal((300, 100), (SliderOf(1).Value, SliderOf(2).Value));
        // This frees 100 soldiers, so the 300 asked for the second hero are cut to 400 - 200 =
        // 200.
        SliderOf(1).Value = 200;
        SliderOf(2).Value = 300;
        Assert.Equal((200, 200), (SliderOf(1).Value, SliderOf(2).Value));

        Slider SliderOf(int position) =>
            panel.UIPrefab!.Transform.Find($"UI/Items/Item{position}/Amount/Slider")!.Owner.Get<Slider>()!;
    }

    static General CreateHero(int position) =>
        new(
            Tables.Get<HeroSerializer>()!.GetHeroInfoByHeroId("Hero4001"),
            bHandBook: false,
            nLevel: 1,
            soldierLvType: 0
        )
        {
            strUID = $"H{position}",
            nArmyIndex = position,
            nMaxSoldiers = 300,
        };
}
