namespace Ordovan.GameLogic.UI;

/// <summary>
/// Not in use, because <see cref="NewHeroUpPanel"/> on the hero's page offers the same: the window for levelling up one
/// hero. It closes after a new level.
/// </summary>
[Layout("HeroLevelUpPanel")]
public sealed class HeroLevelUpPanel : HeroLevelUpPanelBase
{
    protected override bool HidesSeals => true;

    protected override void OnLevelUp() => Close();
}

/// <summary>
/// Not in use, like the classic <see cref="HeroCardInfoPanel"/> that opens it: the window for levelling up a hero. It
/// also has the seals that raise the level cap.
/// </summary>
[Layout("HeroUpPanel")]
public sealed class HeroUpPanel : HeroLevelUpPanelBase;

/// <summary>The base of both windows for levelling up a hero.</summary>
public abstract class HeroLevelUpPanelBase : IPanel, IFollowsPurse
{
    [Child("Mask")]
    CButton mBtnMask = null!;

    [Child("UI/Growth")]
    SceneObject mGrowth = null!;

    protected virtual bool HidesSeals => false;

    protected virtual void OnLevelUp() { }

    NewHeroUpPanel mLevelUp = null!;
    General? mGeneral;

    public override void OnStart()
    {
        base.OnStart();
        mLevelUp = new(mGrowth) { HidesSeals = HidesSeals };
        mLevelUp.On(DispatchEventDefine.UIEVENT_CLOSE, Close);
        mBtnMask.Clicked.Add(Close);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mGeneral = varStore?.Get<General>();
        mLevelUp.Open(null);
        Refresh();
    }

    public void Refresh()
    {
        // Get the hero's current object, because a new one replaces it whenever the hero changes.
        var previousLevel = mGeneral?.nLevel;
        mGeneral = API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(mGeneral?.strUID) ?? mGeneral;
        if (mGeneral is not null)
            mLevelUp.Show(mGeneral);
        if (mGeneral?.nLevel != previousLevel)
            OnLevelUp();
    }

    public override void OnDestroy()
    {
        mLevelUp.OnDestroy();
        base.OnDestroy();
    }
}
