/*
 * Checks list cells that show heroes and materials against the game's real tables and pooled
 * prefabs. Each test starts the game first, because tables and pools depend on it, then fills a
 * cell and reads the texts and active flags of its child objects. One test leaves the cells aside
 * and compares an army's guard with the hero it is based on.
 */
using ClientTests;
using Engine;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.UI;
using Ordovan.Lanuch.Serializer;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>Tests of the hero card in lists, which also shows materials.</summary>
public class HeroCardTests : GameTest
{
    static HeroItem Card()
    {
        // The global pool must be set up before a card can be taken from it.
        API.GlobalPool.Init();
        return API.CommonUI.PopHeroItem(new SceneObject("Place").Add<CanvasRect>())!;
    }

    [Fact]
    public void Heroes_show_their_level_and_cards_their_amount()
    {
        StartGame();
        var card = Card();
        // ActiveSelf reads only the object's own flag, so a hidden parent does not affect the
        // answer.
        bool IsShown(string path) => card.Transform.Find(path)!.Owner.ActiveSelf;
        var info = Tables.Get<HeroSerializer>()!.GetHeroInfoByHeroId("Hero4001");

        card.SetData(
            new General(info, bHandBook: false, nLevel: 12, soldierLvType: 0) { nStage = 1 },
            showPhotoByGained: false
        );
        Assert.True(IsShown("Hero/Component/lvl") && IsShown("Hero/Component/sodiertype"));
        // Stage 1 lights the third star but not the fourth.
        Assert.True(IsShown("Hero/Component/stars/Image3") && !IsShown("Hero/Component/stars/Image4"));

        // A card that is filled again must not fade in again.
        card.Owner.Get<CanvasGroup>()!.Alpha = 1;
        // Alpha was set to 1 by hand, as if the fade had ended. A fill that restarted the fade
        // would lower it.
        card.SetData(new General(info, bHandBook: false, nLevel: 13, soldierLvType: 0), showPhotoByGained: false);
        Assert.Equal(1, card.Owner.Get<CanvasGroup>()!.Alpha);

        // The same card now gets a material. The level and soldier type that the hero left visible
        // must be hidden again, as pooled cards change between both kinds.
        card.SetData(
            new MaterialCard(
                Tables.Get<HeroSerializer>()!.GetHeroInfoByHeroId("HeroUp4001"),
                amount: 3,
                bHandBook: false,
                nLevel: 1,
                soldierLvType: 0
            ),
            showPhotoByGained: false
        );
        Assert.Equal("3", card.Transform.Find("Hero/Component/Amount")!.Owner.Get<CText>()!.text);
        Assert.False(IsShown("Hero/Component/lvl"));
        Assert.False(IsShown("Hero/Component/sodiertype"));
    }

    [Fact]
    public void A_guard_can_lead_soldiers_that_the_hero_normally_cannot()
    {
        const int otherSoldiers = 606;
        StartGame();
        var guard = NpcArmies.GetHeroes(otherSoldiers)[0];
        // The guard's own list of types must include what he leads, although the hero's entry in
        // the table does not. The list therefore cannot simply be the table's.
        Assert.Contains(guard.nSoldierLvType, guard.nChangeType);
        Assert.DoesNotContain(guard.nSoldierLvType, HeroManager.Instance.GetHeroInfoByHeroId(guard.strID)!.ChangeType);
    }

    [Fact]
    public void Pooled_cells_of_army_lists_show_a_heros_soldiers()
    {
        StartGame();
        API.GlobalPool.Init();
        // The cell comes from the pool by name, so this also checks that the prefab has the child
        // objects that Show fills.
        var place = API.GlobalPool.PopPool("ChooseArmySureItem")!.PopItem()!;
        new ChooseArmySureItem(place).Show(
            new General(
                Tables.Get<HeroSerializer>()!.GetHeroInfoByHeroId("Hero4001"),
                bHandBook: false,
                nLevel: 12,
                soldierLvType: 0
            )
            {
                nCurSoldiers = 40,
                nMaxSoldiers = 100,
            },
            state: ""
        );
        Assert.Equal("40/100", place.Transform.Find("SliderTroops/SliderText")!.Owner.Get<CText>()!.text);
        // Both effects must be available from the city pool under these names.
        Assert.All(["Effect_UI_TaskFinush_1", "Effect_UI_TaskFinush_2"], static light =>
            Assert.NotNull(API.CityPool.PopItem(light))
        );
    }
}
