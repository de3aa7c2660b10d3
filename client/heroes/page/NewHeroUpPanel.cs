namespace Ordovan.GameLogic.UI;

/// <summary>Makes the hero on the page grow: experience cards bring levels, and before his level cap a seal lifts it.</summary>
[Layout("NewHeroCardInfoPanel", "FF/RightHeroInfo/NewHeroUpPanel")]
public sealed class NewHeroUpPanel(SceneObject go) : ISubUI(go)
{
    [Child("btnClose")] CButton mbtnClose = null!;
    [Child("LevelUp")] SceneObject mNewLevelUpSubUIObj = null!;
    [Child("LevelBreach")] SceneObject mNewHeroLevelBreachUIObj = null!;

    NewLevelUpSubUI mNewLevelUpSubUI = null!;
    NewHeroLevelBreachUI mNewHeroLevelBreachUI = null!;

    public override void OnStart()
    {
        base.OnStart();
        mNewLevelUpSubUI = new(mNewLevelUpSubUIObj);
        mNewHeroLevelBreachUI = new(mNewHeroLevelBreachUIObj);
        mbtnClose.Clicked.Add(Close);
    }

    public void Show(General hero)
    {
        var breach = HeroInfoSubUI.NextCap(hero) > 0;
        (mNewLevelUpSubUI.Active, mNewHeroLevelBreachUI.Active) = (!breach, breach);
        if (breach) mNewHeroLevelBreachUI.Show(hero);
        else mNewLevelUpSubUI.Show(hero);
    }

    public override void OnDestroy()
    {
        mNewLevelUpSubUI.OnDestroy();
        mNewHeroLevelBreachUI.OnDestroy();
        base.OnDestroy();
    }
}
