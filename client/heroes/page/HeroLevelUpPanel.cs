namespace Ordovan.GameLogic.UI;

/// <summary>Experience for one hero, without the rest of his page. It is done when he has risen.</summary>
[Layout("HeroLevelUpPanel")]
public sealed class HeroLevelUpPanel() : HeroGrowthPanel("HeroLevelUpPanel")
{
    protected override bool OnlyLevels => true;

    protected override void OnRisen() => Close();
}

/// <summary>What makes a hero grow, over the classic page.</summary>
[Layout("HeroUpPanel")]
public sealed class HeroUpPanel() : HeroGrowthPanel("HeroUpPanel");

public abstract class HeroGrowthPanel(string layout) : IPanel(layout), IFollowsPurse
{
    [Child("Mask")] CButton mBtnMask = null!;
    [Child("UI/Growth")] SceneObject mGrowth = null!;

    protected virtual bool OnlyLevels => false;
    protected virtual void OnRisen() { }

    NewHeroUpPanel mLevelUp = null!;
    General? mGeneral;

    public override void OnStart()
    {
        base.OnStart();
        mLevelUp = new(mGrowth) { OnlyLevels = OnlyLevels };
        mLevelUp.AddEventListener(DispatchEventDefine.UIEVENT_CLOSE, _ => Close());
        mBtnMask.Clicked.Add(Close);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mGeneral = varStore?.GetObject(0) as General;
        mLevelUp.Open(null);
        Refresh();
    }

    public void Refresh()
    {
        // A hero who changed is a new object.
        var before = mGeneral?.nLevel;
        mGeneral = API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(mGeneral?.strUID) ?? mGeneral;
        if (mGeneral is not null) mLevelUp.Show(mGeneral);
        if (mGeneral?.nLevel != before) OnRisen();
    }

    public override void OnDestroy()
    {
        mLevelUp.OnDestroy();
        base.OnDestroy();
    }
}
